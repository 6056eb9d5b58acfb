/*
 * Draws what an opened log row shows below its line. One description from describeRound feeds the
 * full line and the points by seat or by team, and history builds the faint line under them. Which
 * buttons appear depends on the sheet's status, the kind of round and the caller's deletable flag.
 * The component keeps no state and changes nothing itself: presses go to onEdit and onDelete.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rowOf } from '@/games/kit/ink';
import { SheetButton, SheetText } from '@/games/kit/notebook';
import { shownDeltas, shownLine } from '@/scorebook/board/shown-line';
import { describeRound } from '@/scorebook/engine/lines/describe-round';
import { plainName } from '@/scorebook/engine/lines/roster';
import { isScored, type SheetRound, turnOf } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';
import { clockTime } from '@/scorebook/sheets/times';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

type LogDetailProps = {
  lang: Locale;
  sheet: ScoreSheet;
  row: SheetRound;
  /** Whether this is the last round and can still be undone. */
  deletable: boolean;
  /**
   * Neither callback takes an id. SheetLog binds onEdit to this round, but its onDelete removes
   * the last round, so deletable must be true for that round alone.
   */
  onEdit: () => void;
  onDelete: () => void;
  busy: boolean;
};

/** The details of a round, with buttons to correct or delete it where that is possible. */
export function LogDetail({ lang, sheet, row, deletable, onEdit, onDelete, busy }: LogDetailProps) {
  const copy = scoreCopy[lang];
  const description = describeRound(sheet, row);
  // A confirmed sheet locks both actions, whatever the round is.
  const isKept = sheet.status === 'confirmed';
  // A redeal has no score to correct, so as the last round it offers delete without edit. An
  // earlier scored round offers edit without delete.
  const mayEdit = !isKept && isScored(row);
  const mayDelete = !isKept && deletable;
  const button = { compact: true, disabled: busy, lang } as const;
  // Seat and team points are tested separately because the description may lack either; a redeal
  // shows neither.
  return (
    <View style={styles.detail} testID={`log-detail-${row.id}`}>
      <SheetText lang={lang} size={14} tone="cream">
        {shownLine(sheet, description, lang)}
      </SheetText>
      {isScored(row) &&
        description.seat?.map((delta, seat) => (
          <View key={seat} style={[styles.seat, rowOf(lang)]}>
            <SheetText lang={lang} size={14}>
              {plainName(sheet, seat)}
            </SheetText>
            <Score signed size={16} value={delta} />
          </View>
        ))}
      {isScored(row) && description.team && (
        <SheetText lang={lang} size={14}>
          {shownDeltas(sheet, description, lang)}
        </SheetText>
      )}
      <SheetText lang={lang} size={12} tone="faint">
        {history(sheet, row, lang)}
      </SheetText>
      {(mayEdit || mayDelete) && (
        <View style={[styles.buttons, rowOf(lang)]}>
          {mayEdit && (
            <SheetButton
              {...button}
              kind="secondary"
              label={copy.edit}
              onPress={onEdit}
              testID={`log-edit-${row.id}`}
            />
          )}
          {mayDelete && (
            <SheetButton
              {...button}
              kind="danger"
              label={copy.eraseRow}
              onPress={onDelete}
              testID={`log-delete-${row.id}`}
            />
          )}
        </View>
      )}
    </View>
  );
}

/**
 * Says when a round was recorded and whether it was corrected later. Also names its king or dealer,
 * if the round has one.
 */
function history(sheet: ScoreSheet, row: SheetRound, lang: Locale): string {
  const copy = scoreCopy[lang];
  // Seat 0 is a real seat, so the test below compares with null; a plain truth test would lose the
  // first player's name.
  const seat = turnOf(row);
  // The same seat is worded as the king in trix and as the dealer in the other games.
  const turn = sheet.game === 'trix' ? copy.detailKing : copy.detailDealer;
  // An absent part is spread as an empty array, so join leaves no stray dot: a corrected round
  // without a seat reads as the time, a dot and the edited mark.
  return [
    ...(seat === null ? [] : [fill(turn, { name: plainName(sheet, seat) })]),
    fill(copy.detailTime, { time: clockTime(row.at, lang) }),
    ...(row.editedAt === undefined ? [] : [copy.edited]),
  ].join(' · ');
}

const styles = StyleSheet.create({
  detail: {
    gap: 8,
    padding: 12,
    borderTopWidth: 1,
    borderColor: '#FFFFFF1F',
  },
  seat: { justifyContent: 'space-between', gap: 8 },
  buttons: { flexWrap: 'wrap', gap: 8 },
});
