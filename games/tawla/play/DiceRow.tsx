/*
 * Draws the dice of the current state, with the name of the roll during a move, and puts the same
 * facts into words for screen readers. Both the words and the list of dice are worked out from the
 * game on each render, so nothing is stored here. The dice tumble in when they are mounted, and
 * the key of their wrapper decides when that happens again.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { tawlaCopy } from '@/games/tawla/copy';
import { tawlaRollName } from '@/games/tawla/rules/roll-name';
import type { TawlaState } from '@/games/tawla/rules/state';
import { hues } from '@/packages/ui/palette';
import { fill, isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { useReducedMotion } from '@/platform/motion';
import { STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { shownDice } from './dice';
import { Die } from './Die';

type DiceRowProps = { game: TawlaState; lang: Locale };

export function DiceRow({ game, lang }: DiceRowProps) {
  const { phase, gameNo, log, dice, opening, turn } = game;
  const spoken = spokenDice(game, lang);
  const shown = shownDice(game);
  // The key leaves out the remaining dice, so playing one only fades it, while a new turn, phase
  // or opening roll mounts the dice afresh and runs the tumble again. An empty spoken text also
  // takes away the label and the role, so no nameless image is announced.
  return (
    <>
      <VisuallyHidden>{spoken}</VisuallyHidden>
      <View
        accessible={spoken !== ''}
        aria-label={spoken || undefined}
        role={spoken === '' ? undefined : 'img'}
        style={[styles.row, lineStyle(lang)]}
        testID="tawla-dice"
      >
        {phase === 'move' && (
          <Text style={[gameStyles.title, styles.name]} testID="tawla-roll-name">
            {tawlaRollName(dice[0], dice[1])}
          </Text>
        )}
        {shown.length > 0 && (
          <RollingDice lang={lang} key={`${gameNo} ${log.length} ${turn} ${phase} ${opening}`}>
            {shown.map((die, index) => (
              <Die key={index} {...die} size={shown.length === 4 ? 38 : 44} />
            ))}
          </RollingDice>
        )}
      </View>
    </>
  );
}

const tumble = [
  { at: 0, x: 46, y: -26, rotate: 200, scale: 0.6, opacity: 0 },
  { at: 0.6, y: 3, rotate: -9, scale: 1.06 },
  { at: 1 },
];

/** Animates the dice when they appear. */
function RollingDice({ lang, children }: { lang: Locale; children: ReactNode[] }) {
  const run = useRun({ duration: 420, curve: 'easeOut' });
  const reduced = useReducedMotion();
  return (
    <View style={[styles.dice, lineStyle(lang)]}>
      {children.map((die, index) => (
        <Moving by={run} frames={reduced ? STILL : tumble} key={index}>
          {die}
        </Moving>
      ))}
    </View>
  );
}

/**
 * Returns an empty string while a roll is awaited, after a game, and in the opening until there
 * are dice.
 */
function spokenDice({ phase, dice, remaining, opening }: TawlaState, lang: Locale): string {
  const words = tawlaCopy[lang];
  if (phase === 'opening' && opening) {
    return fill(words.openingSpoken, { a: opening[0], b: opening[1] });
  }
  if (phase !== 'move') return '';
  const [a, b] = dice;
  // Empty once all dice are played, which selects the other text below. After one step of a double
  // 4, three are left: "4, 4, 4" in a left-to-right language.
  const left = remaining.join(isRtl(lang) ? ' و ' : ', ');
  return [
    fill(words.diceSpoken, { roll: tawlaRollName(a, b), a, b }),
    left ? fill(words.diceLeft, { dice: left }) : words.diceAllUsed,
  ].join(' · ');
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 14,
    rowGap: 4,
  },
  name: { color: hues.jade },
  dice: { gap: 8 },
});
