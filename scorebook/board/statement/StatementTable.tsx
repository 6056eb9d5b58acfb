/*
 * Lays out rows of figures in one column for each player, with partners side by side. The seats
 * are first grouped into sides, and the header and every row walk through the same groups, which
 * keeps names and numbers in the same columns. Rows hold their values by seat and are looked up by
 * seat number, so callers need not know the order on screen. Direction follows the language,
 * including the side on which the line between the teams is drawn.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { MAX_NAME } from '@/contracts/names';
import { alignOf, font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { WholeName } from '@/games/kit/WholeName';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import { type ScoreSheet, teamOf } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';

export type StatementRow = {
  /**
   * Must be unique within the table, as it is the React key of the row. It also becomes part of
   * the team cell's test id, such as `statement-total-team-0`.
   */
  key: string;
  label: string;
  /** By seat. */
  values: number[];
  /**
   * By seat: how many cards or tricks the player took; in the ladder, how often they went out
   * first. Rounds whose points were typed are not counted.
   */
  counts?: number[];
  /**
   * Indexed like the sheet's teams. Leave it out or null where a sum means nothing, and whenever
   * the sheet has no teams: the single side would otherwise show the first value as a team's.
   */
  teams?: [number, number] | null;
  /** Whether the values are points won or lost, which are shown with their sign. */
  signed?: boolean;
  /** Whether this is the last row, where the teams' totals are shown in the teams' colours. */
  isTotal?: boolean;
};

type StatementTableProps = { lang: Locale; sheet: ScoreSheet; rows: StatementRow[] };

/** A column for each player; partners stand beside each other. */
export function StatementTable({ lang, sheet, rows }: StatementTableProps) {
  /** How many letters of a name fit on one line. */
  const letters = useWideWindow() ? MAX_NAME : 7;
  // The seats in the order of the columns. With teams this gives, for example, [[0, 2], [1, 3]];
  // without them, one side with everybody, such as [[0, 1]] for two players. The index of a side
  // is therefore a team's index only when there are teams.
  const sides = sheet.teams?.map(({ seats }) => seats) ?? [sheet.players.map((_, seat) => seat)];
  return (
    <View style={styles.table}>
      {sheet.teams && (
        <View style={[styles.row, rowOf(lang)]}>
          <View style={styles.label} />
          {sides.map((_, team) => (
            <View
              key={team}
              style={[styles.side, styles.team, { borderColor: teamInk(team) }]}
              testID={`statement-team-${team}`}
            >
              <Text
                {...nameFit}
                numberOfLines={2}
                style={[font.strong, styles.name, { color: teamInk(team) }]}
              >
                {shownTeam(sheet, team, lang)}
              </Text>
            </View>
          ))}
        </View>
      )}
      <View style={[styles.row, rowOf(lang)]}>
        <View style={styles.label} />
        {sides.map((seats, side) => (
          <View key={side} style={[styles.side, rowOf(lang)]}>
            {seats.map((seat) => (
              <WholeName
                key={seat}
                letters={letters}
                name={plainName(sheet, seat)}
                style={[
                  font.strong,
                  styles.cell,
                  styles.name,
                  { color: teamInk(teamOf(sheet, seat)) },
                ]}
              />
            ))}
          </View>
        ))}
      </View>
      {rows.map((row) => (
        <View key={row.key} style={[styles.row, styles.ruled, rowOf(lang)]}>
          <Text style={[font.text, alignOf(lang), styles.label, styles.rowName]}>{row.label}</Text>
          {sides.map((seats, side) => (
            <View key={side} style={[styles.sideColumn, side > 0 && dividerOf(lang)]}>
              <View style={rowOf(lang)}>
                {seats.map((seat) => (
                  <View key={seat} style={styles.cell}>
                    <Score signed={row.signed} size={15} value={row.values[seat]} />
                    {row.counts && (
                      <Text style={[font.number, styles.count]}>{row.counts[seat]}</Text>
                    )}
                  </View>
                ))}
              </View>
              {row.teams && <TeamCell row={row} team={side} value={row.teams[side]} />}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The line belongs to the second side and must face the first. In a `row` the first side stands to
 * the left, so the left border is used; in the reversed direction it stands to the right.
 */
const dividerOf = (lang: Locale) =>
  rowOf(lang).flexDirection === 'row' ? styles.dividedLeft : styles.dividedRight;

type TeamCellProps = { row: StatementRow; team: number; value: number };

/**
 * Shows a team's sum beneath its members' values, with the same sign setting as the row. Only the
 * total row passes a colour; in other rows `Score` gets undefined and chooses for itself.
 */
function TeamCell({ row, team, value }: TeamCellProps) {
  // The border adds two hex digits of opacity to this colour, 88 being about 53%, so `teamInk` has
  // to give a colour in the form #RRGGBB.
  const ink = teamInk(team);
  return (
    <View style={[styles.teamCell, { borderColor: `${ink}88` }]}>
      <Score
        color={row.isTotal ? ink : undefined}
        signed={row.signed}
        size={15}
        testID={`statement-${row.key}-team-${team}`}
        value={value}
      />
    </View>
  );
}

/**
 * White at about 12% opacity, as 1F is 31 of 255. The lines between rows and between sides share
 * it.
 */
const line = '#FFFFFF1F';

/**
 * The fixed width of `label` also sizes the empty boxes in the two header rows, which keeps the
 * names above their numbers. `side` and `sideColumn` must share the space in the same way for the
 * same reason. `minWidth: 0` lets a column become narrower than its content, so that a long name
 * cannot push the others aside.
 */
const styles = StyleSheet.create({
  table: { gap: 6 },
  row: { alignItems: 'stretch', gap: 6 },
  ruled: { paddingTop: 6, borderTopWidth: 1, borderColor: line },
  label: { width: 74 },
  rowName: { alignSelf: 'center', fontSize: 12, lineHeight: 19 },
  side: { flex: 1, minWidth: 0 },
  sideColumn: { flex: 1, minWidth: 0, gap: 3 },
  dividedLeft: { borderLeftWidth: 1, borderColor: line },
  dividedRight: { borderRightWidth: 1, borderColor: line },
  team: { paddingBottom: 2, borderBottomWidth: 2 },
  cell: { flex: 1, minWidth: 0, alignItems: 'center' },
  name: { marginHorizontal: 2, fontSize: 12, lineHeight: 19, textAlign: 'center' },
  count: { fontSize: 11, lineHeight: 16, color: INK.muted },
  teamCell: { alignItems: 'center', marginHorizontal: 6, borderTopWidth: 1.5 },
});
