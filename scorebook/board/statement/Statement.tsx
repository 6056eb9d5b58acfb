/*
 * Turns the figures that `stats` computes from the sheet into a card, with a layout chosen by
 * their `kind`. For trix and forty-one, row builders shape the figures into `StatementRow` values,
 * which the shared table draws; tarneeb gets lines of text for each team, and free games a count
 * of rounds. Team totals follow whenever there are teams. Values are held by seat or by team index
 * throughout, so the order of the sheet's seats and teams ties the figures to the names.
 */
import { StyleSheet, View } from 'react-native';

import { tarneeb, trixKingdom } from '@/cards/trick';
import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import {
  type FortyOneStats,
  stats,
  type TarneebStats,
  type TrixStats,
} from '@/scorebook/engine/stats';
import { Score } from '@/scorebook/number/Score';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { type StatementRow, StatementTable } from './StatementTable';

type StatementProps = { lang: Locale; sheet: ScoreSheet };

/**
 * Breaks the score down: by contract in trix, by bids in tarneeb and forty-one. Other games show
 * only their totals and the number of rounds.
 */
export function Statement({ lang, sheet }: StatementProps) {
  const copy = scoreCopy[lang];
  // The `kind` of this result decides which parts below appear, and narrows its type for the row
  // builders. Single players' totals are listed only for a free game without teams, since the
  // tables already end with a total row.
  const numbers = stats(sheet);
  return (
    <ScrollIntoView>
      <SheetCard edge={INK.gold} testID="statement">
        <SheetTitle lang={lang} size={19}>
          {copy.statement}
        </SheetTitle>
        {numbers.kind === 'trix' && (
          <StatementTable lang={lang} rows={trixRows(numbers, sheet, lang)} sheet={sheet} />
        )}
        {numbers.kind === 'fortyone' && (
          <StatementTable lang={lang} rows={fortyOneRows(numbers, sheet, lang)} sheet={sheet} />
        )}
        {numbers.kind === 'tarneeb' && <TarneebLines lang={lang} numbers={numbers} sheet={sheet} />}
        {numbers.kind === 'free' && (
          <SheetText lang={lang} size={15} testID="statement-rounds">
            {fill(copy.roundsPlayed, { n: numbers.rounds })}
          </SheetText>
        )}
        {numbers.teams && <TeamTotals lang={lang} sheet={sheet} totals={numbers.teams} />}
        {numbers.kind === 'free' &&
          !numbers.teams &&
          numbers.seat.map((total, seat) => (
            <View key={seat} style={[styles.seat, rowOf(lang)]}>
              <SheetText lang={lang} size={15} tone="cream">
                {plainName(sheet, seat)}
              </SheetText>
              <Score value={total} />
            </View>
          ))}
      </SheetCard>
    </ScrollIntoView>
  );
}

/** Adds up the values of each team's members; null without teams. */
const byTeam = ({ teams }: ScoreSheet, values: number[]): [number, number] | null => {
  // Null makes the table leave out the team cells.
  if (!teams) return null;
  // Looks values up by seat number, so partners need not be neighbours in the array. With seats 0
  // and 2 against 1 and 3, the points [0, −150, 75, 0] give [75, −150].
  const sumOf = (seats: number[]) => seats.reduce((total, seat) => total + values[seat], 0);
  return [sumOf(teams[0].seats), sumOf(teams[1].seats)];
};

/**
 * Builds one row for each contract, then the two rows about doubling, then the total.
 */
function trixRows(numbers: TrixStats, sheet: ScoreSheet, lang: Locale): StatementRow[] {
  const copy = scoreCopy[lang];
  // The order of `TRIX_CONTRACTS` is the order of the rows. Only these rows carry counts and a
  // sign, because their values are points won or lost in one contract.
  const contracts = trixKingdom.TRIX_CONTRACTS.map((contract) => {
    const { points, counts } = numbers.byContract[contract];
    return {
      key: contract,
      label: copy.contracts[contract],
      values: points,
      counts,
      teams: byTeam(sheet, points),
      signed: true,
    };
  });
  // The doubling rows have no `teams`, so they show the players' own numbers without a sum below
  // them.
  return [
    ...contracts,
    { key: 'doubled', label: copy.doubledRow, values: numbers.doubled },
    { key: 'doubled-taken', label: copy.doubledTakenRow, values: numbers.doubledTaken },
    totalRow(numbers, lang),
  ];
}

/**
 * Counts of bids can be added up for a team, so those three rows have team sums. The distance to
 * the target has none, because each player has to reach it with their own total: at a target of
 * 41, a player with 14 has 27 left.
 */
function fortyOneRows(numbers: FortyOneStats, sheet: ScoreSheet, lang: Locale): StatementRow[] {
  const copy = scoreCopy[lang];
  const { made, broken, doubled, toTarget } = numbers;
  // The check narrows the rules to those of forty-one, so that `target` can be read. The 0 only
  // satisfies the type for other games, whose statistics do not lead here.
  const target = sheet.rules.game === 'fortyone' ? sheet.rules.target : 0;
  return [
    { key: 'made', label: copy.madeRow, values: made, teams: byTeam(sheet, made) },
    { key: 'broken', label: copy.brokenRow, values: broken, teams: byTeam(sheet, broken) },
    { key: 'doubled', label: copy.timesTwo, values: doubled, teams: byTeam(sheet, doubled) },
    { key: 'to-target', label: fill(copy.toTargetRow, { target }), values: toTarget },
    totalRow(numbers, lang),
  ];
}

/**
 * Closes both kinds of table. The team totals are taken from the statistics as they are, not added
 * up from the rows above, and `isTotal` makes the table show them in the teams' colours.
 */
const totalRow = ({ seat, teams }: TrixStats | FortyOneStats, lang: Locale): StatementRow => ({
  key: 'total',
  label: scoreCopy[lang].total,
  values: seat,
  teams,
  isTotal: true,
});

/**
 * Tarneeb is broken down by team only: every array here is indexed by team, 0 or 1, not by seat.
 * `biggest` is the exception, as it names a single seat.
 */
function TarneebLines({ lang, sheet, numbers }: StatementProps & { numbers: TarneebStats }) {
  const copy = scoreCopy[lang];
  // `biggest` may be empty, and its line is then left out. A bid equal to `TARNEEB_TRICKS` is
  // shown as the word for kabout instead of the number; a bid of 9 is shown as 9.
  const { bids, made, broken, kabouts, biggest } = numbers;
  return (
    <>
      {[0, 1].map((team) => (
        <View key={team} testID={`statement-tarneeb-${team}`}>
          <TeamName lang={lang} sheet={sheet} team={team} />
          <SheetText lang={lang} size={14} tone="cream">
            {[
              `${copy.bidsRow} ${bids[team]}`,
              `${copy.madeRow} ${made[team]}`,
              `${copy.brokenRow} ${broken[team]}`,
              `${copy.kaboutRow} ${kabouts[team]}`,
            ].join(' · ')}
          </SheetText>
        </View>
      ))}
      {biggest && (
        <SheetText lang={lang} size={14} testID="statement-biggest" tone="gold">
          {fill(copy.biggestBid, {
            name: plainName(sheet, biggest.seat),
            bid: biggest.bid === tarneeb.TARNEEB_TRICKS ? copy.kabout : biggest.bid,
          })}
        </SheetText>
      )}
    </>
  );
}

/**
 * The position in `totals` is the team's index, which also selects its colour, its name and its
 * test id, so the pair must keep the order of the sheet's teams.
 */
function TeamTotals({ lang, sheet, totals }: StatementProps & { totals: [number, number] }) {
  return (
    <View style={[styles.teams, rowOf(lang)]}>
      {totals.map((total, team) => (
        <View
          key={team}
          style={[styles.team, { borderColor: teamInk(team) }]}
          testID={`statement-sum-${team}`}
        >
          <TeamName lang={lang} sheet={sheet} team={team} />
          <Score size={26} value={total} />
        </View>
      ))}
    </View>
  );
}

/**
 * Allows two lines, so that a long name has room to wrap in its narrow box.
 */
function TeamName({ lang, sheet, team }: StatementProps & { team: number }) {
  return (
    <Text
      {...nameFit}
      numberOfLines={2}
      style={[font.strong, styles.teamName, { color: teamInk(team) }]}
    >
      {shownTeam(sheet, team, lang)}
    </Text>
  );
}

const styles = StyleSheet.create({
  seat: { alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  teams: { gap: 8 },
  team: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    padding: 8,
    borderRadius: 16,
    borderWidth: 1.5,
  },
  teamName: { fontSize: 14, lineHeight: 22 },
});
