/*
 * Lets the player mark cards in a panel and reports the answer through `onDouble` as one number.
 * `doublingState` reads from the room whether there is a question and about which cards, and
 * `keepPicks` brings the stored marks in line with it at every render. The marks are the only
 * state. If there is just one card, they are bypassed and that card counts as chosen.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixDouble } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { CardFace } from '@/table/cards/CardFace';
import { cardName } from '@/table/cards/names';
import { NIGHT, TABLE } from '@/table/look';

import { trixCopy } from './copy';
import { doubleChoice, doublingState, keepPicks, togglePick } from './doubling';
import { isolateSigned } from './signed-numbers';

type TrixDoublingProps = {
  room: RoomView;
  lang: Locale;
  busy: boolean;
  /** Called with the choice to send, as `doubleChoice` returns it. */
  onDouble: (choice: number) => void;
};

/** Asks a player who holds the king of hearts or any queens whether to double these cards. */
export function TrixDoubling({ room, lang, busy, onDouble }: TrixDoublingProps) {
  // Holds ids rather than cards, so that a mark can be matched against the cards of a later room
  // view.
  const [chosen, setPicks] = useState<readonly string[]>([]);
  const state = doublingState(room);
  const picks = keepPicks(chosen, state);
  // Sets state during the render, which makes React render again at once, before anything outdated
  // is shown. This ends only because `keepPicks` returns the very same array when there is nothing
  // to change; a fresh copy each time would loop.
  if (picks !== chosen) setPicks(picks);
  // Has to come after the marks are brought in line, so that this also happens while no question
  // is open.
  if (state.kind !== 'decide') return null;

  const { cards } = state;
  const words = trixCopy[lang];
  const rtl = isRtl(lang);
  const single = cards.length === 1;
  // Contains the same objects as `cards`, which the check with `includes` for each card below
  // relies on. With the queens of spades and clubs and only the second ticked, it holds just the
  // queen of clubs.
  const doubled = single ? cards : cards.filter(({ id }) => picks.includes(id));
  // The king of hearts among the cards is enough to explain the doubling of the king instead of
  // that of the queens.
  const king = cards.some(({ suit, rank }) => suit === 'hearts' && rank === 13);
  // Without `as const` the value would widen to `string`, which the style type doesn't accept.
  const direction = { writingDirection: rtl ? 'rtl' : 'ltr' } as const;

  // Doubling is disabled until a card is picked, so a yes without cards can't be sent. Declining
  // sends 0 whatever is picked, and both answers are blocked while a move is being sent.
  return (
    <View style={styles.panel}>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} role="heading" style={styles.title}>
        {words.doubleAsk}
      </Text>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.text, direction]}>
        {isolateSigned(king ? words.doubleKing : words.doubleQueens)}
      </Text>
      <View style={[styles.cards, lineStyle(rtl)]}>
        {cards.map((card) => (
          <Pick
            card={card}
            checked={doubled.includes(card)}
            key={card.id}
            label={cardName(lang, card.suit, card.rank)}
            onToggle={single ? undefined : () => setPicks(togglePick(picks, card.id))}
          />
        ))}
      </View>
      <View style={[styles.buttons, lineStyle(rtl)]}>
        <Answer
          disabled={busy || doubled.length === 0}
          gold
          label={words.doubleYes}
          onPress={() => onDouble(doubleChoice(doubled))}
        />
        <Answer disabled={busy} label={words.doubleNo} onPress={() => onDouble(0)} />
      </View>
    </View>
  );
}

type PickProps = {
  card: TrixDouble['mine'][number];
  checked: boolean;
  label: string;
  /** Missing if the player has only one card to double, which is then always picked. */
  onToggle?: () => void;
};

function Pick({ card: { suit, rank }, checked, label, onToggle }: PickProps) {
  // A picked card is raised and ringed in gold, and one that isn't picked is dimmed, so the choice
  // doesn't depend on colour alone.
  const face = (
    <View style={checked && styles.lifted}>
      <CardFace
        dim={!checked}
        rank={rank}
        ring={checked ? TABLE.gold : undefined}
        size="table"
        suit={suit}
      />
    </View>
  );
  // Without `onToggle` the card is presented as an image, since a checkbox that can't be changed
  // would mislead users of a screen reader. `accessible` makes the face a single element that is
  // read by its label.
  return onToggle ? (
    <Press aria-checked={checked} aria-label={label} onPress={onToggle} role="checkbox">
      {face}
    </Press>
  ) : (
    <View accessible aria-label={label} role="img">
      {face}
    </View>
  );
}

type AnswerProps = { label: string; onPress: () => void; disabled: boolean; gold?: boolean };

/**
 * Later styles win in the list, so a disabled gold button keeps its gold and only becomes fainter.
 */
function Answer({ label, onPress, disabled, gold = false }: AnswerProps) {
  return (
    <Press
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={[styles.button, gold && styles.gold, disabled && styles.disabled]}
    >
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        style={[styles.buttonText, gold && styles.goldText]}
      >
        {label}
      </Text>
    </Press>
  );
}

/**
 * `lifted` moves a card with a transform, which leaves the layout alone, so the other cards stay
 * where they are when one is picked. `flex: 1` makes the two answers equally wide.
 */
const styles = StyleSheet.create({
  panel: {
    gap: 6,
    padding: 10,
    borderWidth: 1.5,
    borderColor: TABLE.gold,
    borderRadius: 18,
    backgroundColor: `${hues.midnight}F5`,
  },
  title: {
    fontFamily: fonts.bold,
    fontSize: 18,
    lineHeight: 26,
    color: TABLE.cream,
    textAlign: 'center',
  },
  text: {
    fontFamily: fonts.text,
    fontSize: 13,
    lineHeight: 20,
    color: TABLE.muted,
    textAlign: 'center',
  },
  cards: { justifyContent: 'center', gap: 10, paddingVertical: 4 },
  lifted: { transform: [{ translateY: -4 }] },
  buttons: { gap: 8 },
  button: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#FFFFFF33',
    borderRadius: 14,
    backgroundColor: '#FFFFFF14',
  },
  gold: { borderColor: TABLE.gold, backgroundColor: TABLE.gold },
  disabled: { opacity: 0.45 },
  buttonText: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: TABLE.cream },
  goldText: { color: NIGHT },
});
