/*
 * Lists the modes that the chosen game's shape offers, each as a card to press. One press stores
 * the mode and moves the setup on to the players step, so no separate button is needed to
 * continue. The words of a card come from `modeWords` and serve both as its visible text and as
 * its label for screen readers. No state is kept here: the new setup goes up through `onChange`.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { SheetGame } from '@/contracts/results';
import { INK, rowOf } from '@/games/kit/ink';
import { MiniTable } from '@/games/kit/MiniTable';
import { ModePill, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { GAME_SHAPES, type SheetMode } from '@/scorebook/engine/games';
import { scoreCopy } from '@/words/score/score-copy';

import { applyActions, type StepProps } from './step-props';

export function ModeStep({ lang, setup, onChange }: StepProps) {
  const { game } = setup;
  // The shape is looked up by game, so there is nothing to list until one is chosen.
  if (!game) return null;
  const { modes, defaultMode } = GAME_SHAPES[game];
  return modes.map((mode) => {
    const { title, line } = modeWords(game, mode, lang);
    return (
      <Press
        key={mode}
        aria-label={`${title} · ${line}`}
        onPress={() =>
          onChange(applyActions(setup, { type: 'SET_MODE', mode }, { type: 'GO', step: 'players' }))
        }
        role="button"
        style={({ pressed }) => pressed && styles.hit}
        testID={`mode-${mode}`}
      >
        <SheetCard edge={mode === 'teams' ? INK.coralSoft : INK.mint}>
          <View style={[styles.row, rowOf(lang)]}>
            <MiniTable lang={lang} teams={mode === 'teams'} />
            <View style={styles.words}>
              {mode === defaultMode && (
                <View style={rowOf(lang)}>
                  <ModePill text={scoreCopy[lang].popular} tone={INK.gold} />
                </View>
              )}
              <SheetTitle lang={lang} size={18}>
                {title}
              </SheetTitle>
              <SheetText lang={lang} letters={20}>
                {line}
              </SheetText>
            </View>
          </View>
        </SheetCard>
      </Press>
    );
  });
}

/**
 * The order of the checks matters: solo reads the same for every game, so it is settled before the
 * game is looked at. In teams, 'other' has its own title and line, while 'fortyone' shares the
 * common title and differs only in its line.
 */
function modeWords(game: SheetGame, mode: SheetMode, lang: Locale) {
  const copy = scoreCopy[lang];
  if (mode === 'solo') return { title: copy.modeSolo, line: copy.soloLine };
  if (game === 'other') return { title: copy.modeTeamsOther, line: copy.teamsLineOther };
  return {
    title: copy.modeTeams,
    line: game === 'fortyone' ? copy.teamsLine41 : copy.teamsLine,
  };
}

const styles = StyleSheet.create({
  hit: { opacity: 0.75 },
  row: { alignItems: 'center', gap: 12 },
  words: { flex: 1, minWidth: 0, gap: 4 },
});
