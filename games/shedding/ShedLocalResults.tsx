/*
 * Lays out the page after a round: the winners, the reason for the end, the earned XP, the final
 * table and what to do next. It keeps no state and computes nothing about the result; the model
 * brings the winners and the reason, and the callbacks start a new round, start a new game or
 * leave. The felt is drawn as final, which removes its turn strip.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ExitActions } from '@/games/kit/ExitActions';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { GameButton, GameText } from '@/games/kit/ui';
import { shownInRow } from '@/packages/ui/names';
import { lineStyle } from '@/packages/ui/text';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';

import type { SheddingWords } from './copy';
import type { SheddingResultsModel } from './screen-models';
import { ShedFelt } from './ShedFelt';
import { ShedRulesButton } from './ShedRulesButton';
import { ShedSeats } from './ShedSeats';
import { reasonLine } from './words';

/**
 * `height` is a minimum for the page; without it, the page fills its parent. `xp` may be null and
 * is passed on as it is, so `XpEarned` has to cope with that.
 */
type ShedLocalResultsProps = {
  model: SheddingResultsModel;
  copy: SheddingWords;
  lang: Locale;
  limit: number;
  height?: number;
  onNewRound: () => void;
  onNewGame: () => void;
  onExit: () => void;
  xp: XpAward | null;
};

export function ShedLocalResults({
  model: { table, winners, reason },
  copy,
  lang,
  limit,
  height,
  onNewRound,
  onNewGame,
  onExit,
  xp,
}: ShedLocalResultsProps) {
  // Several winners share the page: the face is that of the first one, the heading takes its
  // plural form, and the names are joined for the language. An empty list does not crash, as the
  // face falls back to index 0, but it also gets the plural heading.
  return (
    <View style={[styles.page, height === undefined ? styles.filling : { minHeight: height }]}>
      <View style={styles.head}>
        <PlayerFace index={winners[0]?.seat ?? 0} size={64} />
        <GameText center>{winners.length === 1 ? copy.winner : copy.winners}</GameText>
        <View testID="shedding-winner-name">
          <GameText center title>
            {shownInRow(
              winners.map(({ name }) => name),
              lang,
            )}
          </GameText>
        </View>
        <GameText center>{reasonLine(copy, reason)}</GameText>
        <XpEarned lang={lang} result={xp} />
      </View>
      <ShedFelt compact copy={copy} final table={table} />
      <ShedSeats copy={copy} table={table} />
      <View style={[styles.actions, lineStyle(table.layoutDirection === 'rtl')]}>
        <View style={styles.rest}>
          <GameButton onPress={onNewRound} testID="shedding-new-round">
            {copy.newRound}
          </GameButton>
        </View>
        <View style={styles.rest}>
          <GameButton onPress={onNewGame} secondary testID="shedding-new-game">
            {copy.newGame}
          </GameButton>
        </View>
        <ShedRulesButton copy={copy} lang={lang} limit={limit} />
      </View>
      <ExitActions
        lang={lang}
        actions={[{ label: copy.leave, onPress: onExit, testID: 'shedding-leave' }]}
      />
    </View>
  );
}

/**
 * `rest` gives the two main buttons equal widths, and the rules button beside them keeps its own.
 */
const styles = StyleSheet.create({
  page: { gap: 8 },
  filling: { flex: 1 },
  head: { alignItems: 'center', gap: 2 },
  actions: { alignItems: 'center', gap: 8 },
  rest: { flex: 1 },
});
