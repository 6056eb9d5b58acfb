/*
 * Lays out a game in progress and turns taps into calls of `onRoll` and `onMove`; it holds no game
 * state of its own. The phase decides what is shown: in `move` the rolled die and a button for
 * each movable pawn, otherwise the roll button. A pawn can be moved from the board or from its
 * button, and both end in the same `onMove`. `blocked` switches off all of these inputs at once.
 * The board's width comes from the window, with separate sums for phones and wide windows.
 */
import { useCallback } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { Die } from '@/games/tawla/play/Die';
import { ArtIcon } from '@/packages/ui/kit';
import { sharedBoardWidth } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, fillPlain, isRtl, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';

import { ludoInk } from './colors';
import { ludoCopy } from './copy';
import { LudoBoard } from './LudoBoard';
import { LudoSeats } from './LudoSeats';
import type { SavedLudo } from './record';
import { ludoMoves } from './rules';
import { ludoLastLine, ludoPawnLabel } from './words';

/** Returns the width of the board on a phone. In a wide window, the board in play may be larger. */
export function useLudoBoardWidth(): number {
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // The table counts as at least 560 high, so on a low screen the board stops shrinking: a height
  // of 667 with insets of 20 leaves 525, which becomes 560.
  const table = Math.max(560, height - Math.floor(top + bottom) - 52 - 70);
  // The smaller of the free width and the free height wins. At 375 wide and a table of 560 that is
  // min(335, 326) = 326. Since the table is never below 560, the floor of 240 matters only in
  // windows narrower than 280.
  return Math.max(240, Math.min(Math.min(width, 430) - 40, table - 234));
}

/**
 * The height of all that stands above and below the board: the players, the last turn, the die and
 * the buttons.
 */
const SURROUNDINGS = 428;

type LudoTableProps = {
  saved: SavedLudo;
  lang: Locale;
  /**
   * While true, the board gets no legal pawns, and the roll and pawn buttons are disabled; the
   * pawn buttons stay in place but are dimmed.
   */
  blocked: boolean;
  onRoll: () => void;
  /**
   * Gets the pawn's index in the list of the player whose turn it is, not its number on screen.
   */
  onMove: (pawn: number) => void;
};

/** A game in progress: the players, the last turn, the board and the die. */
export function LudoTable({ saved, lang, blocked, onRoll, onMove }: LudoTableProps) {
  const { game, last } = saved;
  const wide = useWideWindow();
  const room = sharedBoardWidth(useWindowDimensions(), SURROUNDINGS);
  const phoneWidth = useLudoBoardWidth();
  // Taking the larger value keeps a wide but low window from getting a smaller board than a phone
  // would.
  const width = wide ? Math.max(phoneWidth, room) : phoneWidth;
  const words = ludoCopy[lang];
  // `words` is an entry of a constant table, so this function stays the same from render to render
  // until the language changes.
  const placeOf = useCallback(
    (pawn: number, progress: number) => ludoPawnLabel(words, pawn, progress),
    [words],
  );
  const rtl = isRtl(lang);
  const name = game.players[game.turn];
  // Outside this phase the die is not shown as a number but as a dash; a saved game that waits for
  // a roll has a die of 0.
  const choosing = game.phase === 'move';
  const movable = ludoMoves(game);
  // True when the player about to roll also played the last turn with a six. Without a last turn,
  // `last?.player` is undefined and matches no seat, so `last.die` is not read.
  const again = game.phase === 'roll' && last?.player === game.turn && last.die === 6;

  return (
    <View style={styles.table}>
      <LudoSeats lang={lang} saved={saved} />
      <LiveRegion style={styles.news}>
        <Text
          {...nameLineFit}
          numberOfLines={2}
          style={[gameStyles.chipLabel, styles.last, { writingDirection: rtl ? 'rtl' : 'ltr' }]}
        >
          {last ? ludoLastLine(words, last, game.players) : ' '}
        </Text>
      </LiveRegion>
      <LiveRegion style={[styles.line, lineStyle(lang)]}>
        <Text style={[gameStyles.rowTitle, { writingDirection: rtl ? 'rtl' : 'ltr' }]}>
          {fill(words.turn, { name })}
        </Text>
        {again && <Text style={[gameStyles.chipLabel, styles.again]}>{words.again}</Text>}
      </LiveRegion>
      <View style={{ width }}>
        <LudoBoard
          game={game}
          label={words.board}
          last={last}
          legal={blocked ? [] : movable}
          onPawn={onMove}
          pawnHint={placeOf}
          pawnLabel={(pawn, progress) => `${name} · ${placeOf(pawn, progress)}`}
        />
      </View>
      <View style={[styles.line, lineStyle(lang)]}>
        {choosing ? <Die seat={0} value={game.die} /> : <ArtIcon name="ui-dice" size={44} />}
        <Text style={[gameStyles.title, styles.die]}>{choosing ? game.die : '—'}</Text>
        <View style={styles.rest}>
          {choosing ? (
            <GameText rtl={rtl}>{words.choose}</GameText>
          ) : (
            <GameButton disabled={blocked} onPress={onRoll}>
              {words.roll}
            </GameButton>
          )}
        </View>
      </View>
      <VisuallyHidden>
        {choosing ? `${fillPlain(words.lastRoll, { name, die: game.die })}. ${words.choose}` : ''}
      </VisuallyHidden>
      {choosing && (
        <View style={[styles.choices, lineStyle(lang)]}>
          {movable.map((pawn) => (
            <Press
              key={pawn}
              disabled={blocked}
              onPress={() => onMove(pawn)}
              role="button"
              style={({ pressed }) => [
                styles.choice,
                wide && styles.narrowChoice,
                { borderColor: ludoInk[game.colors[game.turn]] },
                (pressed || blocked) && styles.dimmed,
              ]}
            >
              <Text style={[gameStyles.chipLabel, styles.choiceLabel]}>
                {placeOf(pawn, game.pieces[game.turn][pawn])}
              </Text>
            </Press>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * A basis of 46% puts two pawn buttons in a row, and `flexGrow` lets a single one fill its row.
 * The last turn's two lines of 20 fit in the 42 reserved for them.
 */
const styles = StyleSheet.create({
  table: { alignItems: 'center', gap: 6 },
  // Always has room for two lines of text, so that the board below does not move.
  news: { minHeight: 42, justifyContent: 'center' },
  last: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  line: { width: '100%', alignItems: 'center', justifyContent: 'center', gap: 10 },
  again: {
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 99,
    backgroundColor: hues.saffron,
    color: '#080B2B',
  },
  die: { minWidth: 28, textAlign: 'center' },
  rest: { flex: 1 },
  choices: { width: '100%', flexWrap: 'wrap', gap: 8 },
  choice: {
    flexGrow: 1,
    flexBasis: '46%',
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 14,
    borderWidth: 1.5,
    backgroundColor: hues.dusk,
  },
  // All four pawns stand in one row.
  narrowChoice: { flexBasis: '22%' },
  choiceLabel: { fontSize: 13, textAlign: 'center' },
  dimmed: { opacity: 0.5 },
});
