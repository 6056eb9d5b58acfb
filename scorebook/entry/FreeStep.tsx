/*
 * Asks the questions of the games with typed points: first who went out, where the game has that
 * step, then the points of each side. The answers go to `onAction` and come back through `entry`,
 * so nothing is stored here. Who went out and how the game scores decide together which sides can
 * be typed.
 */
import { StyleSheet, View } from 'react-native';

import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import { freeSides, type ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { PlayerGrid } from './controls/PlayerGrid';
import { PointsEditor } from './controls/PointsEditor';
import { Question } from './controls/Question';
import type { StepProps } from './entry-props';

/** The questions of the games whose points the players count themselves. */
export function FreeStep({ lang, sheet, entry, step, onAction }: StepProps) {
  const copy = scoreCopy[lang];
  if (step === 'wentOut') {
    return (
      <View style={styles.step}>
        <Question lang={lang}>{copy.wentOut}</Question>
        <PlayerGrid lang={lang} onPick={(seat) => onAction({ type: 'seat', seat })} sheet={sheet} />
      </View>
    );
  }
  const wentOut = entry.kind === 'free' ? entry.wentOut : null;
  // The same list serves two opposite rules. If Carla in seat 2 went out, she is the one side to
  // type when the winner collects, but the one side that is fixed when the others get penalties.
  const winner = wentOut === null ? [] : [wentOut];
  return (
    <View style={styles.step}>
      <Question lang={lang}>{pointsQuestion(sheet, wentOut, lang)}</Question>
      <PointsEditor
        entry={entry}
        fixed={winnerCollects(sheet) ? [] : winner}
        label={(side) => (sheet.teams ? shownTeam(sheet, side, lang) : plainName(sheet, side))}
        lang={lang}
        onAction={onAction}
        only={winnerCollects(sheet) ? winner : null}
        sides={freeSides(sheet)}
        unsigned={sheet.game === 'uno'}
      />
    </View>
  );
}

/**
 * The game is checked first, because that check narrows the rules to those with this `scoring`.
 */
const winnerCollects = ({ rules }: ScoreSheet): boolean =>
  rules.game === 'uno' && rules.scoring === 'winnerCollects';

function pointsQuestion(
  sheet: ScoreSheet,
  wentOut: number | null,
  lang: StepProps['lang'],
): string {
  const copy = scoreCopy[lang];
  if (winnerCollects(sheet) && wentOut !== null) {
    return fill(copy.unoPoints, { name: plainName(sheet, wentOut) });
  }
  if (sheet.game === 'uno') return copy.penaltiesTitle;
  return sheet.teams ? copy.pointsTeams : copy.pointsTitle;
}

const styles = StyleSheet.create({ step: { gap: 8 } });
