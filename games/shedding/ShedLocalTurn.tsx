import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle, nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import type { SheddingWords } from './copy';
import type { SheddingMove } from './moves';
import { PageNotice } from './PageNotice';
import type { SheddingTurnModel } from './screen-models';
import { ShedFanHand } from './ShedFanHand';
import { ShedFelt } from './ShedFelt';
import { ShedRulesButton } from './ShedRulesButton';
import { ShedSeats } from './ShedSeats';

type ShedLocalTurnProps = {
  model: SheddingTurnModel;
  copy: SheddingWords;
  lang: Locale;
  /** The number of moves after which a game ends by itself. */
  limit: number;
  /** The width of the hand. */
  width: number;
  height: number;
  onCommand: (move: SheddingMove) => void;
  onCover: () => void;
  message: string;
};

/** The page of a turn: the table and the open hand of the player whose turn it is. */
export function ShedLocalTurn({
  model,
  copy,
  lang,
  limit,
  width,
  height,
  onCommand,
  onCover,
  message,
}: ShedLocalTurnProps) {
  const { table, viewer, hand, controls } = model;
  const rtl = table.layoutDirection === 'rtl';
  const expectedRevision = table.revision;
  // What the player can do next. If no card can be played, the button to draw or to pass is
  // highlighted.
  const way = hand.some(({ legal }) => legal) ? 'card' : controls.draw.enabled ? 'draw' : 'pass';
  return (
    <View style={[styles.page, { minHeight: height }]}>
      <View style={[styles.bar, lineStyle(rtl)]}>
        <PlayerFace index={viewer.seat} size={38} />
        <View style={[styles.rest, styles.name]}>
          <GameText rtl={rtl} small>
            {copy.yourHand}
          </GameText>
          <Text {...nameFit} role="heading" style={[gameStyles.rowTitle, nameStyle(lang)]}>
            {viewer.name}
          </Text>
        </View>
        <ShedRulesButton copy={copy} lang={lang} limit={limit} />
        <View style={styles.cover}>
          <QuietAction lang={lang} onPress={onCover} testID="shedding-private-hide">
            {copy.hide}
          </QuietAction>
        </View>
      </View>
      <ShedSeats copy={copy} table={table} viewerId={viewer.id} />
      <ShedFelt copy={copy} table={table} />
      <View style={[styles.actions, lineStyle(rtl)]}>
        <View style={styles.rest}>
          <GameButton
            disabled={!controls.draw.enabled}
            onPress={() => onCommand({ type: 'draw-card', expectedRevision })}
            secondary={way !== 'draw'}
            testID="shedding-draw"
          >
            {copy.draw}
          </GameButton>
        </View>
        <View style={styles.rest}>
          <GameButton
            disabled={!controls.pass.enabled}
            onPress={() => onCommand({ type: 'pass-turn', expectedRevision })}
            secondary={way !== 'pass'}
            testID="shedding-pass"
          >
            {copy.pass}
          </GameButton>
        </View>
      </View>
      <View style={styles.hand}>
        <ShedFanHand
          copy={copy}
          hand={hand}
          onPlay={(cardId) => onCommand({ type: 'play-card', cardId, expectedRevision })}
          rtl={rtl}
          width={width}
        />
      </View>
      <PageNotice message={message} />
    </View>
  );
}

const styles = StyleSheet.create({
  // In a browser, a mouse that misses a card would select the texts of the whole page.
  page: { gap: 8, userSelect: 'none' },
  bar: { alignItems: 'center', gap: 8 },
  rest: { flex: 1 },
  // Keeps enough space for the name: a long label beside it takes two lines instead.
  name: { minWidth: 100 },
  cover: { flexShrink: 1 },
  actions: { gap: 8 },
  hand: { alignItems: 'center' },
});
