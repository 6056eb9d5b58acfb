/*
 * Draws the strip of seat prompts for a game in progress or just ended. The rows come in a fixed
 * order: the viewer's own way back to a seat, then requests the host must answer, then newcomers
 * already approved. Nothing is stored here: rows are derived from `room` on each render, and
 * presses go out through `onReturn` and `onAnswer`. `hasSeatPrompts` is the shared test for
 * whether there is anything to show; the component applies it to itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { alignOf, font, INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Press } from '@/packages/ui/Press';
import { fill, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { colorCardsCopy } from '@/rooms/colors/copy';
import { gameWaits } from '@/rooms/copy/waiting';
import { isHost } from '@/rooms/room-view/is-host';
import { lobbyCopy } from '@/words/lobby';

import { BotGlyph } from './glyphs';
import { canReturnToSeat, whenSeatedText } from './late';

type TableSeatPromptsProps = {
  room: RoomView;
  lang: Locale;
  busy: boolean;
  onReturn: () => void;
  /**
   * `playerId` receives the `id` of the request, and `approve` is false for the decline button.
   */
  onAnswer: (playerId: string, approve: boolean) => void;
};

/**
 * Prompts about chairs that change hands during a game: a player can come back, and the host can
 * admit newcomers.
 */
export function TableSeatPrompts(props: TableSeatPromptsProps) {
  const { room, lang, busy, onReturn, onAnswer } = props;
  const words = lobbyCopy[lang];
  // A room without `tableSeats` counts as having no requests.
  const requests = room.tableSeats?.requests ?? [];
  // Only the host gets rows with buttons; for everyone else this list is empty even while requests
  // are pending.
  const waiting = isHost(room) ? requests.filter(({ status }) => status === 'pending') : [];
  const coming = requests.filter(({ status }) => status === 'approved');
  // Reads `players` by seat index, so the order of that list must match the seats. An index with
  // no player gives an empty name instead of an error.
  const botAt = (seat: number) => room.players[seat]?.name ?? '';
  if (!hasSeatPrompts(room)) return null;

  // Pending rows are keyed by request id and skipped when there is none, since an answer could not
  // name its player. Approved rows are keyed by seat, so they rely on at most one approved request
  // per seat.
  return (
    <View style={styles.strip} testID="table-seat-prompts">
      {canReturnToSeat(room) && (
        <Row edge={INK.gold} lang={lang} testID="stand-in-self">
          {room.phase !== 'finished' && !room.waiting && <BotGlyph />}
          <Line lang={lang}>{reasonToReturn(room, lang)}</Line>
          <Answer
            busy={busy}
            label={words.standInBack}
            onPress={onReturn}
            testID="stand-in-return"
          />
        </Row>
      )}
      {waiting.map(
        ({ id, seat, name, avatarId }) =>
          id && (
            <Row edge={INK.gold} key={id} lang={lang} testID={`seat-request-${seat}`}>
              <SheetFace id={avatarId} label="" ring={INK.gold} size={28} />
              <Line lang={lang}>{fill(words.requestAsk, { name, bot: botAt(seat) })}</Line>
              <Answer
                busy={busy}
                label={words.requestApprove}
                onPress={() => onAnswer(id, true)}
                testID={`seat-request-${seat}-approve`}
              />
              <Answer
                busy={busy}
                decline
                label={words.requestDecline}
                onPress={() => onAnswer(id, false)}
                testID={`seat-request-${seat}-decline`}
              />
            </Row>
          ),
      )}
      {coming.map(({ seat, name, avatarId }) => (
        <Row edge={INK.mint} key={seat} lang={lang} low testID={`seat-coming-${seat}`}>
          <SheetFace id={avatarId} label="" ring={INK.mint} size={24} />
          <Line lang={lang}>
            {fill(words.requestComing, {
              name,
              bot: botAt(seat),
              when: whenSeatedText(room.game, lang),
            })}
          </Line>
        </Row>
      ))}
    </View>
  );
}

/**
 * The finished phase is tested first, so it wins even if `waiting` is set as well.
 */
function reasonToReturn({ phase, waiting }: RoomView, lang: Locale): string {
  // Only colour cards show these prompts after the end, when the host can begin another game.
  if (phase === 'finished') return colorCardsCopy[lang].again;
  return waiting ? gameWaits[lang] : lobbyCopy[lang].standInSelf;
}

/**
 * Approved requests count for every viewer. The others count only for the host and only with an
 * id, in line with the rows above, which draw nothing for a pending request that lacks one.
 */
export function hasSeatPrompts(room: RoomView): boolean {
  const requests = room.tableSeats?.requests ?? [];
  return (
    canReturnToSeat(room) ||
    requests.some(({ status, id }) => status === 'approved' || (isHost(room) && id !== undefined))
  );
}

type RowProps = {
  lang: Locale;
  edge: string;
  low?: boolean;
  testID: string;
  children: ReactNode;
};

/**
 * `styles.low` comes last so that its minimum height of 34 replaces the 52 of `styles.row`.
 */
function Row({ lang, edge, low = false, testID, children }: RowProps) {
  return (
    <LiveRegion
      arriving
      style={[styles.row, rowOf(lang), { borderColor: edge }, low && styles.low]}
      testID={testID}
    >
      {children}
    </LiveRegion>
  );
}

/**
 * `numberOfLines` follows the spread, so two lines apply whatever `nameLineFit` sets. `flex: 1`
 * gives the text the width that the face and the buttons leave over.
 */
function Line({ lang, children }: { lang: Locale; children: string }) {
  return (
    <Text {...nameLineFit} numberOfLines={2} style={[font.strong, alignOf(lang), styles.line]}>
      {children}
    </Text>
  );
}

type AnswerProps = {
  label: string;
  busy: boolean;
  decline?: boolean;
  onPress: () => void;
  testID: string;
};

/**
 * Later styles override earlier ones: `decline` swaps the mint fill for a coral outline, and its
 * text must then leave navy for a lighter colour to stay readable on the navy row.
 */
function Answer({ label, busy, decline = false, onPress, testID }: AnswerProps) {
  return (
    <Press
      disabled={busy}
      onPress={onPress}
      role="button"
      style={[styles.answer, decline && styles.decline, busy && styles.busy]}
      testID={testID}
    >
      <Text style={[font.title, styles.answerText, decline && { color: INK.coralSoft }]}>
        {label}
      </Text>
    </Press>
  );
}

/**
 * Answer buttons are at least 44 high, so they fit in the 52 of a normal row. The low row can go
 * down to 34 because it holds no button.
 */
const styles = StyleSheet.create({
  strip: { gap: 6 },
  row: {
    minHeight: 52,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 16,
    backgroundColor: INK.navy,
  },
  low: { minHeight: 34 },
  line: { flex: 1, fontSize: 12, lineHeight: 19 },
  answer: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: INK.mint,
    borderRadius: 14,
    backgroundColor: INK.mint,
  },
  decline: { borderColor: INK.coral, backgroundColor: 'transparent' },
  busy: { opacity: 0.5 },
  answerText: { fontSize: 11, lineHeight: 20, color: INK.navy },
});
