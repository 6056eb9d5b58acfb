/*
 * Draws the two teams' tiles from the totals of progressOf and the places of outcome, and lets
 * teamLine word the gap between them. Forty-one shows the partners' own totals large and the
 * team's sum small; other games show one large team total. The faces follow below, and then the
 * players' names where the team has a name of its own.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetFace, SheetText } from '@/games/kit/notebook';
import { shownNames } from '@/packages/ui/names';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import { outcome } from '@/scorebook/engine/progress/outcome';
import { progressOf } from '@/scorebook/engine/progress/progress';
import type { ScoreSheet, SheetTeam } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';
import { scoreCopy } from '@/words/score/score-copy';

import { teamLine } from './team-line';

/**
 * Gradient colours, indexed by team like teams and totals. "as const" keeps the pairs as tuples,
 * which LinearGradient's types ask for, since a gradient needs at least two colours.
 */
const GROUNDS = [
  ['#27509A', '#16245A'],
  ['#6A2F6C', '#2B1647'],
] as const;

type TeamTilesProps = { lang: Locale; sheet: ScoreSheet; teams: [SheetTeam, SheetTeam] };

/** The standings of two teams, side by side. */
export function TeamTiles({ lang, sheet, teams }: TeamTilesProps) {
  const { seats: seatTotals, teams: totals, scored } = progressOf(sheet);
  const { places } = outcome(sheet);
  // totals can be missing from the progress; this return also lets the code below index it without
  // further checks.
  if (!totals) return null;
  // Places are listed by seat even in team games, so the first seat of each team speaks for both
  // partners. Comparing places instead of sums leaves it to outcome to decide who is ahead under
  // the rules in force.
  const [one, other] = teams.map(({ seats }) => places[seats[0]]);
  const isLevel = one === other;

  return (
    <View style={[styles.teams, rowOf(lang)]}>
      {([0, 1] as const).map((team) => {
        // Appending 55 to this colour adds an alpha of 85/255, about a third, so it has to be a
        // six-digit hex value. A level tile gets a pale white border, the leader the full colour
        // and the team behind the faded one.
        const ink = teamInk(team);
        const { name: ownName, seats } = teams[team];
        // Level teams could both be in first place, and before any score a place means nothing, so
        // neither case highlights a tile.
        const leads = !isLevel && scored > 0 && places[seats[0]] === 1;
        const line = teamLine(sheet, { team, totals, isLevel, leads }, lang);
        // Forty-one already prints the names beside the seat totals, so the separate line of names
        // further down is skipped for it.
        const isFortyOne = sheet.game === 'fortyone';
        return (
          <View
            key={team}
            style={[
              styles.tile,
              { borderColor: isLevel ? '#FFFFFF40' : leads ? ink : `${ink}55` },
              leads && { borderWidth: 2.5, boxShadow: `0 0 20px ${ink}55` },
            ]}
            testID={`team-tile-${team}`}
          >
            <LinearGradient colors={GROUNDS[team]} style={styles.ground} />
            <Text {...nameFit} numberOfLines={3} style={[font.title, styles.label, { color: ink }]}>
              {shownTeam(sheet, team, lang)}
            </Text>
            {isFortyOne ? (
              <>
                <SeatTotals lang={lang} seats={seats} sheet={sheet} totals={seatTotals} />
                <TeamTotal lang={lang} team={team} value={totals[team]} />
              </>
            ) : (
              <Score size={46} testID={`team-total-${team}`} value={totals[team]} />
            )}
            <View style={[styles.faces, rowOf(lang)]}>
              {seats.map((seat) => (
                <SheetFace
                  key={seat}
                  face={sheet.players[seat].face}
                  label={plainName(sheet, seat)}
                  ring={ink}
                  size={34}
                />
              ))}
            </View>
            {!isFortyOne && ownName !== null && (
              <SheetText center lang={lang}>
                {shownNames(
                  seats.map((seat) => plainName(sheet, seat)),
                  lang,
                )}
              </SheetText>
            )}
            {line !== '' && (
              <Text
                style={[font.strong, alignOf(lang), styles.line, leads && { color: ink }]}
                testID={`team-line-${team}`}
              >
                {line}
              </Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

type SeatTotalsProps = { lang: Locale; sheet: ScoreSheet; seats: number[]; totals: number[] };

/**
 * The totals of both partners: forty-one is won by one player's own total, if the partner's is
 * above zero.
 */
function SeatTotals({ lang, sheet, seats, totals }: SeatTotalsProps) {
  // totals covers all seats of the sheet, not just these two partners, so it is read by seat
  // number and not by position in the list. With 3 for seat 0 and −3 for seat 2, the first gets
  // the tick and the second does not. The comparison is strict: a total of exactly 0 gets no tick.
  return (
    <View style={[styles.seats, rowOf(lang)]}>
      {seats.map((seat) => (
        <View key={seat} style={styles.seat}>
          <Score size={32} testID={`seat-total-${seat}`} value={totals[seat]} />
          <View style={[styles.member, rowOf(lang)]}>
            <Text {...nameFit} style={[font.text, styles.seatName]}>
              {plainName(sheet, seat)}
            </Text>
            {totals[seat] > 0 && (
              <Text style={[font.text, styles.check]} testID={`seat-above-${seat}`}>
                ✓
              </Text>
            )}
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * Kept small and muted because the sum does not decide forty-one: partners at 3 and −3 show 0
 * here, though one of them is above zero.
 */
function TeamTotal({ lang, team, value }: { lang: Locale; team: number; value: number }) {
  return (
    <View style={[styles.sum, rowOf(lang)]}>
      <SheetText lang={lang} size={12}>
        {scoreCopy[lang].total}
      </SheetText>
      <Score color={INK.muted} size={14} testID={`team-total-${team}`} value={value} />
    </View>
  );
}

/**
 * The gradient is the first child of the tile, so it lies behind the rest and fills the area
 * inside the border. Its radius of 20 is close to the tile's 22 less the border of 1.5, which
 * keeps its corners from showing outside the rounded edge.
 */
const styles = StyleSheet.create({
  teams: { gap: 8 },
  tile: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 6,
    padding: 10,
    borderRadius: 22,
    borderWidth: 1.5,
  },
  ground: { ...StyleSheet.absoluteFill, borderRadius: 20 },
  label: { fontSize: 15, lineHeight: 23, textAlign: 'center' },
  faces: { flexWrap: 'wrap', justifyContent: 'center', gap: 4 },
  line: { fontSize: 13, lineHeight: 21, textAlign: 'center', color: INK.muted },
  seats: { alignSelf: 'stretch', gap: 4 },
  seat: { flex: 1, minWidth: 0, alignItems: 'center' },
  member: { maxWidth: '100%', gap: 3 },
  seatName: { flexShrink: 1, fontSize: 12, lineHeight: 20, color: INK.cream },
  check: { fontSize: 12, lineHeight: 20, color: INK.mint },
  sum: { alignItems: 'center', gap: 6 },
});
