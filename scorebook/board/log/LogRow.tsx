import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { useFontScale } from '@/packages/ui/font-scale';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { Press } from '@/packages/ui/Press';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { Text } from '@/packages/ui/text-views';
import { shownLine } from '@/scorebook/board/shown-line';
import { describeRound } from '@/scorebook/engine/lines/describe-round';
import { renderDeltas } from '@/scorebook/engine/lines/render-line';
import { plainName } from '@/scorebook/engine/lines/roster';
import { isScored, type SheetRound } from '@/scorebook/engine/round';
import { roundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoringContext } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';

type LogRowProps = ScoringContext & {
  lang: Locale;
  row: SheetRound;
  /** Null for a redeal, which is not counted. */
  number: number | null;
  onOpen: (roundId: string | null) => void;
  /** The round's details, while the row is open. */
  children: ReactNode;
};

/**
 * One round of the log. It gets only the parts of the sheet that it needs: each change makes a new
 * sheet, which would draw all the rows again.
 */
export const LogRow = memo(function LogRow(props: LogRowProps) {
  const { lang, row, number, onOpen, children, ...table } = props;
  const open = Boolean(children);
  const description = describeRound(table, row);
  const line = shownLine(table, description, lang, { header: false });
  const points = pointsOf(table, row);
  // Large letters need the whole line, so the points of three players or more stand below it.
  const isLarge = useFontScale() > FIXED_TEXT_SCALE;
  const isStrip = points.length > (isLarge ? 2 : 4);
  const column = isLarge ? '50%' : columnOf(points);

  return (
    <View style={[styles.frame, open && { borderColor: INK.mint }]}>
      <Press
        aria-expanded={open}
        aria-label={[number, line, renderDeltas(table, description, lang)]
          .filter((part) => part !== null && part !== '')
          .join(' ')}
        onPress={() => onOpen(open ? null : row.id)}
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
              <View key={name} style={[styles.stripPoint, { width: column }]}>
                <Text numberOfLines={1} style={[font.text, styles.stripName]}>
                  {name}
                </Text>
                <Score signed size={14} value={delta} />
              </View>
            ))}
          </View>
        )}
      </Press>
      {open && <ScrollIntoView>{children}</ScrollIntoView>}
    </View>
  );
});

/** The width of one player's points: up to five players share one line, six or more share two. */
const columnOf = ({ length }: RowPoints[]): `${number}%` =>
  `${100 / (length > 5 ? Math.ceil(length / 2) : length)}%`;

type RowPoints = { name: string; delta: number; ink?: string; face?: number };

/**
 * The points that a round gave each team, or each player where there are no teams; none for a
 * redeal.
 */
function pointsOf(table: ScoringContext, row: SheetRound): RowPoints[] {
  if (!isScored(row)) return [];
  const { seat, team } = roundPoints(table, row);
  if (team) {
    return team.map((delta, index) => ({ name: String(index), delta, ink: teamInk(index) }));
  }
  return (seat ?? []).map((delta, index) => ({
    name: plainName(table, index),
    delta,
    face: table.players[index]?.face,
  }));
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
});
