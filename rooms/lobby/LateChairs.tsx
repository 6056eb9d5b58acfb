/*
 * Lists the chairs that a newcomer may ask for, each as one wide button with the face and name of
 * whoever holds it now. A text above them says when the newcomer would be seated, which depends on
 * the game. A tap only reports the seat number through `onAsk`; the request and its answer are
 * handled by the parent.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TakeableChair } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import { alignOf, font, INK, rowOf } from '@/games/kit/ink';
import { SheetCard, SheetFace, SheetText, SheetTitle } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { fill } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { lobbyCopy } from '@/words/lobby';

import { BotGlyph } from './glyphs';
import { whenSeatedText } from './late';

type LateChairsProps = {
  lang: Locale;
  game: RoomGame;
  /**
   * Each `seat` must occur once, as it is the React key, part of the test id and the value sent to
   * `onAsk`.
   */
  chairs: readonly TakeableChair[];
  /**
   * Blocks and dims all chairs together, so that no second chair can be asked for meanwhile.
   */
  busy: boolean;
  onAsk: (seat: number) => void;
};

/** Lets a newcomer to a running game ask for a chair, usually that of a computer player. */
export function LateChairs({ lang, game, chairs, busy, onAsk }: LateChairsProps) {
  const { lateTitle, lateBody, lateChair } = lobbyCopy[lang];
  return (
    <SheetCard edge={INK.gold} testID="late-chairs">
      <SheetTitle lang={lang} size={19}>
        {lateTitle}
      </SheetTitle>
      <SheetText lang={lang}>{fill(lateBody, { when: whenSeatedText(game, lang) })}</SheetText>
      {chairs.map(({ seat, name, avatarId }) => (
        <Press
          disabled={busy}
          key={seat}
          onPress={() => onAsk(seat)}
          role="button"
          style={[styles.chair, rowOf(lang), busy && styles.busy]}
          testID={`late-chair-${seat}`}
        >
          <SheetFace id={avatarId} label="" size={38} />
          <Text style={[font.title, alignOf(lang), styles.name]}>{fill(lateChair, { name })}</Text>
          <BotGlyph dark size={20} />
        </Press>
      ))}
    </SheetCard>
  );
}

/**
 * `name` takes the space left between the face and the glyph, so the glyphs line up at the far
 * edge whatever the length of the names.
 */
const styles = StyleSheet.create({
  chair: {
    minHeight: 52,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    borderRadius: 16,
    backgroundColor: INK.gold,
  },
  busy: { opacity: 0.5 },
  name: { flex: 1, fontSize: 15, lineHeight: 25, color: INK.navy },
});
