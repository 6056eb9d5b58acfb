import { Pressable, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetButton, SheetFace, SheetText } from '@/games/kit/notebook';
import { ComesIntoView } from '@/packages/ui/ComesIntoView';
import { Text } from '@/packages/ui/ink';
import { describeRound } from '@/scorebook/engine/lines/describe-round';
import { renderDeltas } from '@/scorebook/engine/lines/render-line';
import { plainName } from '@/scorebook/engine/lines/roster';
import { isScored, type SheetRound, turnOf } from '@/scorebook/engine/round';
import { roundPoints } from '@/scorebook/engine/scoring/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';
import { clockTime } from '@/scorebook/sheets/times';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { shownLine } from '../shown-line';

type LogRowProps = {
  lang: Locale;
  sheet: ScoreSheet;
  row: SheetRound;
  /** Null for a redeal, which is not counted. */
  number: number | null;
  open: boolean;
  onToggle: () => void;
  /** The last row, while it can be taken back. */
  deletable: boolean;
  onEdit: () => void;
  onDelete: () => void;
  busy: boolean;
};

/** One round on a line, with its details under it when it is open. */
export function LogRow(props: LogRowProps) {
  const { lang, sheet, row, number, open, onToggle } = props;
  const description = describeRound(sheet, row);
  const line = shownLine(sheet, description, lang, { header: false });
  const points = pointsOf(sheet, row);
  const isStrip = points.length > 4;

  return (
    <View style={[styles.frame, open && { borderColor: INK.mint }]}>
      <Pressable
        aria-expanded={open}
        aria-label={[number, line, renderDeltas(sheet, description, lang)]
          .filter((part) => part !== null && part !== '')
          .join(' ')}
        onPress={onToggle}
        role="button"
        testID={`log-row-${row.id}`}
      >
        <View style={[styles.row, rowOf(lang)]}>
          <Text style={[font.number, styles.number]}>{number ?? '·'}</Text>
          <Text
            numberOfLines={open ? undefined : 3}
            style={[font.text, alignOf(lang), styles.line, number !== null && { color: INK.cream }]}
            testID={`log-line-${row.id}`}
          >
            {line}
          </Text>
          {!isStrip && (
            <View style={[styles.points, rowOf(lang)]}>
              {points.map(({ name, delta, ink, face }) => (
                <View key={name} style={styles.point}>
                  <Score signed size={13} value={delta} />
                  {ink !== undefined && <View style={[styles.bar, { backgroundColor: ink }]} />}
                  {face !== undefined && <SheetFace face={face} label="" size={22} />}
                </View>
              ))}
            </View>
          )}
        </View>
        {isStrip && (
          <View style={[styles.strip, rowOf(lang)]}>
            {points.map(({ name, delta }) => (
              <View key={name} style={[styles.stripPoint, { width: columnOf(points) }]}>
                <Text numberOfLines={1} style={[font.text, styles.stripName]}>
                  {name}
                </Text>
                <Score signed size={14} value={delta} />
              </View>
            ))}
          </View>
        )}
      </Pressable>
      {open && (
        <ComesIntoView>
          <LogDetail {...props} />
        </ComesIntoView>
      )}
    </View>
  );
}

/** Five stand on one line, more on two lines of the same length. */
const columnOf = ({ length }: RowPoints[]): `${number}%` =>
  `${100 / (length > 5 ? Math.ceil(length / 2) : length)}%`;

type RowPoints = { name: string; delta: number; ink?: string; face?: number };

/** The changes of a row, by team where there are teams. */
function pointsOf(sheet: ScoreSheet, row: SheetRound): RowPoints[] {
  if (!isScored(row)) return [];
  const { seat, team } = roundPoints(sheet, row);
  if (team) {
    return team.map((delta, index) => ({ name: String(index), delta, ink: teamInk(index) }));
  }
  return (seat ?? []).map((delta, index) => ({
    name: plainName(sheet, index),
    delta,
    face: sheet.players[index]?.face,
  }));
}

function LogDetail({ lang, sheet, row, deletable, onEdit, onDelete, busy }: LogRowProps) {
  const copy = scoreCopy[lang];
  const description = describeRound(sheet, row);
  const isKept = sheet.status === 'confirmed';
  const mayEdit = !isKept && isScored(row);
  const mayDelete = !isKept && deletable;
  const button = { compact: true, disabled: busy, lang } as const;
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
          {renderDeltas(sheet, description, lang)}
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

/** Whose round it was, and when it was written down. */
function history(sheet: ScoreSheet, row: SheetRound, lang: Locale): string {
  const copy = scoreCopy[lang];
  const seat = turnOf(row);
  const turn = sheet.game === 'trix' ? copy.detailKing : copy.detailDealer;
  return [
    ...(seat === null ? [] : [fill(turn, { name: plainName(sheet, seat) })]),
    fill(copy.detailTime, { time: clockTime(row.at, lang) }),
    ...(row.editedAt === undefined ? [] : [copy.edited]),
  ].join(' · ');
}

const styles = StyleSheet.create({
  frame: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FFFFFF1F',
    backgroundColor: INK.panel,
  },
  row: { minHeight: 52, alignItems: 'center', gap: 8, paddingHorizontal: 10, paddingVertical: 6 },
  number: { minWidth: 16, fontSize: 14, lineHeight: 22, textAlign: 'center', color: INK.faint },
  line: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 21, color: INK.faint },
  points: { gap: 2 },
  point: { minWidth: 34, alignItems: 'center', gap: 2 },
  bar: { width: 22, height: 3, borderRadius: 2 },
  strip: { flexWrap: 'wrap', rowGap: 6, paddingHorizontal: 10, paddingBottom: 8 },
  stripPoint: { alignItems: 'center', paddingHorizontal: 2 },
  stripName: { maxWidth: '100%', fontSize: 11, lineHeight: 18 },
  detail: {
    gap: 8,
    padding: 12,
    borderTopWidth: 1,
    borderColor: '#FFFFFF1F',
  },
  seat: { justifyContent: 'space-between', gap: 8 },
  buttons: { flexWrap: 'wrap', gap: 8 },
});
