/*
 * Shows the games as tiles, two in a row, and puts the chosen one into the setup. The step keeps
 * no state: a press applies an action to the current `setup` and hands the outcome to the parent.
 */
import { Image, StyleSheet, View } from 'react-native';

import type { SheetGame } from '@/contracts/results';
import { rowOf } from '@/games/kit/ink';
import { SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { SHEET_GAME_ICONS } from '@/scorebook/sheets/game-icons';
import { scoreCopy } from '@/words/score/score-copy';

import { applyActions, type StepProps } from './step-props';

/**
 * Only the games listed here can be chosen in this step. The first game of a row is also its React
 * key, so no two rows may start with the same one. Tiles share the width of their row equally, so
 * a game alone in a row would fill it.
 */
const ROWS: SheetGame[][] = [
  ['trix', 'tarneeb'],
  ['fortyone', 'baloot'],
  ['uno', 'other'],
];

/**
 * Pressing a tile reports the changed setup at once, without a button to confirm it. No tile is
 * marked as the current game.
 */
export function GameStep({ lang, setup, onChange }: StepProps) {
  const copy = scoreCopy[lang];
  return (
    <View style={styles.rows}>
      {ROWS.map((row) => (
        <View key={row[0]} style={[styles.row, rowOf(lang)]}>
          {row.map((game) => (
            <Press
              key={game}
              aria-label={`${copy.games[game]} · ${copy.shapes[game]}`}
              onPress={() => onChange(applyActions(setup, { type: 'SET_GAME', game }))}
              role="button"
              style={({ pressed }) => [styles.tile, pressed && styles.hit]}
              testID={`game-${game}`}
            >
              <SheetCard style={styles.card}>
                <Image source={icons[SHEET_GAME_ICONS[game]]} style={styles.icon} />
                <SheetTitle center lang={lang} size={17}>
                  {copy.games[game]}
                </SheetTitle>
                <SheetText center lang={lang} size={12}>
                  {copy.shapes[game]}
                </SheetText>
              </SheetCard>
            </Press>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: { gap: 10 },
  tile: { flex: 1, minWidth: 0 },
  hit: { opacity: 0.75 },
  card: { flexGrow: 1, alignItems: 'center', padding: 12, gap: 4 },
  icon: { width: 56, height: 56 },
});
