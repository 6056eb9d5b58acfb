/*
 * Lays out the page between two turns on a shared device: who is next, a button to open the hand,
 * and the public part of the table. It takes just the table and the next player from the model, so
 * no card of a hand is passed to any view here. It keeps no state; opening the hand and leaving
 * are left to the callbacks.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { GameButton, GameText } from '@/games/kit/ui';
import { lineStyle } from '@/packages/ui/text';

import type { SheddingWords } from './copy';
import { PageNotice } from './PageNotice';
import type { SheddingCoverModel } from './screen-models';
import { ShedFelt } from './ShedFelt';
import { ShedRulesButton } from './ShedRulesButton';
import { ShedSeats } from './ShedSeats';

type ShedLocalCoverProps = {
  model: SheddingCoverModel;
  copy: SheddingWords;
  lang: Locale;
  limit: number;
  height?: number;
  onReveal: () => void;
  onExit: () => void;
  message: string;
};

/** Hides all hands until the player whose turn it is opens theirs. */
export function ShedLocalCover({
  model: { table, nextPlayer },
  copy,
  lang,
  limit,
  height,
  onReveal,
  onExit,
  message,
}: ShedLocalCoverProps) {
  // Without a height the page fills its parent. With one, that height is a minimum, so the page
  // can grow when large letters need more room. The seats get no `viewerId`, so nobody is ringed
  // as the viewer.
  return (
    <View style={[styles.page, height === undefined ? styles.filling : { minHeight: height }]}>
      <View style={styles.next}>
        <PlayerFace index={nextPlayer.seat} size={78} />
        <GameText center>{copy.nextPlayer}</GameText>
        <View testID="shedding-next-player">
          <GameText center title>
            {nextPlayer.name}
          </GameText>
        </View>
        <GameText center small>
          {copy.handoffHint}
        </GameText>
      </View>
      <GameButton onPress={onReveal} testID="shedding-reveal">
        {copy.reveal}
      </GameButton>
      <ShedFelt compact copy={copy} table={table} />
      <ShedSeats copy={copy} table={table} />
      <View style={[styles.bar, lineStyle(table.layoutDirection === 'rtl')]}>
        <ShedRulesButton copy={copy} lang={lang} limit={limit} />
        <GameButton onPress={onExit} secondary testID="shedding-leave">
          {copy.leave}
        </GameButton>
      </View>
      <PageNotice message={message} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 8 },
  filling: { flex: 1 },
  next: { alignItems: 'center', gap: 2 },
  bar: { alignItems: 'center', justifyContent: 'space-between' },
});
