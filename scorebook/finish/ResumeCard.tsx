/*
 * Draws a score sheet as a card: title, mode line, totals, what is to be played next, and the time
 * of the last save. Everything is derived from the `sheet` and `lang` props at each render, with
 * no state or effects, so a changed sheet shows up only when the parent passes it in. The totals
 * come from the engine by team or else by seat, and the index of a total is what links it to its
 * name. The line on the next round can be absent, while the rest is drawn for each sheet.
 */
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { icons } from '@/packages/ui/pictures';
import { nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { modeLine } from '@/scorebook/board/board-words';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import { seatTotals, teamTotals } from '@/scorebook/engine/progress/progress';
import { nextUp } from '@/scorebook/engine/progress/turn';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';
import { clockTime } from '@/scorebook/sheets/times';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

type ResumeCardProps = { lang: Locale; sheet: ScoreSheet };

/** Shows how an open game stands, and when it was last saved. No screen uses it. */
export function ResumeCard({ lang, sheet }: ResumeCardProps) {
  const copy = scoreCopy[lang];
  // Worked out before the markup because null has to leave out the whole text element, not draw an
  // empty one.
  const stand = standLine(sheet, lang);
  return (
    <SheetCard edge={INK.mint} glow testID="resume-card">
      <View style={[styles.row, rowOf(lang)]}>
        <Image source={icons['tpl-cards']} style={styles.icon} />
        <View style={styles.fill}>
          <SheetTitle lang={lang} size={20}>
            {copy.resumeTitle}
          </SheetTitle>
          <SheetText lang={lang} tone="mint">
            {modeLine(sheet, lang)}
          </SheetText>
        </View>
      </View>
      <Totals lang={lang} sheet={sheet} />
      {stand !== null && (
        <SheetText lang={lang} size={15} testID="resume-stand" tone="cream">
          {stand}
        </SheetText>
      )}
      <SheetText lang={lang}>
        {fill(copy.lastSaved, { time: clockTime(sheet.updatedAt, lang) })}
      </SheetText>
    </SheetCard>
  );
}

function Totals({ lang, sheet }: ResumeCardProps) {
  const teams = teamTotals(sheet);
  // A sheet without team totals falls through to one total per seat.
  if (teams) {
    // `team` is the position in `totals`, and it picks the colour and the name as well as the key.
    // Sorting or filtering the totals first would put scores beside the wrong team.
    return teams.map((total, team) => (
      <View key={team} style={[styles.row, rowOf(lang)]}>
        <Text
          {...nameFit}
          style={[font.strong, nameStyle(lang), styles.fill, { color: teamInk(team) }]}
        >
          {shownTeam(sheet, team, lang)}
        </Text>
        <Score value={total} />
      </View>
    ));
  }
  return (
    <View style={[styles.players, rowOf(lang)]}>
      {seatTotals(sheet).map((total, seat) => (
        <View key={seat} style={[styles.row, rowOf(lang)]}>
          <Text {...nameFit} style={[font.strong, styles.name]}>
            {plainName(sheet, seat)}
          </Text>
          <Score value={total} />
        </View>
      ))}
    </View>
  );
}

/** Says which round comes next; null once all the contracts of trix have been played. */
function standLine(sheet: ScoreSheet, lang: Locale): string | null {
  const copy = scoreCopy[lang];
  // For trix, `king` and `contractNo` are read only once `kind` and `done` have been checked. A
  // new trix sheet whose first king is Amal gives "Amal's kingdom · Contract 1 of 20" in English;
  // another game with one round played gives "Round 2".
  const turn = nextUp(sheet);
  if (turn.kind !== 'trix') return fill(copy.roundN, { n: turn.roundNo });
  if (turn.done) return null;
  const kingdom = fill(copy.kingdomOf, { name: plainName(sheet, turn.king) });
  return `${kingdom} · ${fill(copy.contractOf, { n: turn.contractNo })}`;
}

/**
 * `row` and `players` set no direction, and React Native stacks children in a column by default,
 * so each use adds `rowOf(lang)`. `fill` takes the width that is left, which pushes a team's score
 * to the end of its row.
 */
const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 8 },
  icon: { width: 44, height: 44 },
  fill: { flex: 1 },
  players: { flexWrap: 'wrap', gap: 14 },
  name: { maxWidth: 90, fontSize: 14, lineHeight: 22 },
});
