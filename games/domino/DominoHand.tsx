/*
 * Draws the open hand of the player to move, and below it the buttons that fit the situation. The
 * rules decide which tiles can be played, and both the marks on the tiles and the choice of
 * buttons follow from that one set. A tap on a tile only selects it through `onSelect`; the move
 * itself goes out through `onMove` when an end of the chain is pressed. The component keeps no
 * state, so the parent must hand back the selected ID.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetText } from '@/games/kit/notebook';
import { GameButton } from '@/games/kit/ui';
import { sheddingCopy } from '@/games/shedding/copy';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';

import { dominoCopy, dominoSessionCopy } from './copy';
import { DominoTile } from './DominoTile';
import { DrawnTile } from './DrawnTile';
import { type DominoAction, dominoMoves, tileFits } from './rules/hand';
import type { ChainEnd, DominoState } from './rules/state';
import { TILE } from './tile-size';
import { endLabel } from './words';

type DominoHandProps = {
  game: DominoState;
  lang: Locale;
  /** The id of the chosen tile. */
  selected: number | null;
  disabled: boolean;
  onSelect: (tile: number) => void;
  onMove: (action: DominoAction) => void;
  onHide: () => void;
};

/** The tiles of the player to move, and the buttons to play one, draw, knock or pass. */
export function DominoHand(props: DominoHandProps) {
  const { game, lang, selected, disabled, onSelect, onHide } = props;
  const { width } = useWindowDimensions();
  const copy = dominoCopy[lang];
  const { boneyard, board, opening, players, rules } = game;
  const hand = game.hands[game.turn];
  // A tile that can go to either end still counts once here. An empty set means that the player is
  // stuck, which dims the hand and changes the buttons.
  const playable = new Set(dominoMoves(game).map(({ tile }) => tile));
  // From nine tiles on, a fixed small size is used. Below that the length follows the window: a
  // width of 340 gives (340 - 40) / 4 - 9 = 66, and 430 or more gives 88.5, both capped at
  // `TILE.long`.
  const small = hand.length > 8;
  // Sized so that four tiles fit in a row on a narrow phone, too.
  const length = small ? TILE.smallLong : Math.min(TILE.long, (Math.min(width, 430) - 40) / 4 - 9);
  const pile = boneyard.length > 0 ? ` · ${boneyard.length} ${copy.boneyard}` : '';
  // With tiles on the board the player is asked to select one. On an empty board the text depends
  // on `opening`: null leaves the lead free, another value brings the text for a fixed opening.
  const hint = board.length > 0 ? copy.select : opening === null ? copy.lead : copy.opening;

  return (
    <>
      <View>
        <View style={[styles.header, rowOf(lang)]}>
          <View style={styles.title}>
            <SheetText lang={lang} size={14} tone="cream">
              {copy.hand + pile}
            </SheetText>
          </View>
          <Press onPress={onHide} role="button" style={styles.hide} testID="domino-hide">
            <Text style={[font.strong, styles.hideLabel]}>{dominoSessionCopy[lang].hide}</Text>
          </Press>
        </View>
        {playable.size > 0 && (
          <SheetText lang={lang} size={12}>
            {hint}
          </SheetText>
        )}
        {rules && players.length === 4 && (
          <SheetText lang={lang} size={12} tone="faint">
            {copy.noPile}
          </SheetText>
        )}
      </View>
      <View style={[styles.tiles, rowOf(lang)]}>
        {hand.map((tile) => {
          // A tile that does not fit can be chosen too, as only `disabled` blocks the tap. The
          // buttons for the ends then refuse it.
          const chosen = tile.id === selected;
          return (
            <Press
              key={tile.id}
              aria-label={`${tile.a} · ${tile.b}`}
              accessibilityHint={playable.has(tile.id) ? sheddingCopy[lang].legal : undefined}
              aria-selected={chosen}
              disabled={disabled}
              onPress={() => onSelect(tile.id)}
              role="button"
              style={[
                styles.tile,
                playable.has(tile.id) && styles.playable,
                chosen && styles.chosen,
                playable.size === 0 && styles.dimmed,
              ]}
              testID={`domino-tile-${tile.id}`}
            >
              <DominoTile length={length} tile={tile} />
            </Press>
          );
        })}
      </View>
      <DrawnTile hand={hand} />
      <Moves {...props} stuck={playable.size === 0} />
    </>
  );
}

/**
 * Shows one of three things: the ends for a chosen tile, an empty strip while a choice is still
 * open, or a single button when no tile fits.
 */
function Moves({
  game,
  lang,
  selected,
  disabled,
  onMove,
  stuck,
}: DominoHandProps & { stuck: boolean }) {
  const copy = dominoCopy[lang];
  const { board } = game;
  // Looks only in the hand of the player to move, so an ID that is no longer there counts as no
  // choice.
  const tile = game.hands[game.turn].find(({ id }) => id === selected);
  // When no tile fits, a tap on one must not replace the button that draws, knocks or passes.
  if (tile && !stuck) {
    // Each end is checked on its own. A tile that fits only on the left leaves the right button
    // visible but disabled, so the two do not change places.
    const button = (end: ChainEnd) => (
      <View style={styles.end}>
        <GameButton
          disabled={disabled || !tileFits(game, tile, end)}
          onPress={() => onMove({ type: 'play', tile: tile.id, end })}
          secondary={end === 'right'}
          testID={`domino-${end}`}
        >
          {endLabel(board, end, lang)}
        </GameButton>
      </View>
    );
    return (
      // The buttons are in the same order as the ends of the chain, in every language.
      <View style={styles.ends}>
        {button('left')}
        {board.length > 0 && button('right')}
      </View>
    );
  }
  // Keeps room for the two buttons, or the tiles would move under the finger when they appear.
  if (!stuck) return <View style={styles.ends} />;
  // Reached only when no tile fits. Drawing comes first, and passing is offered only once the
  // boneyard is empty. Knocking and passing are the same action with a different label, chosen by
  // whether the game has `rules`.
  return game.boneyard.length > 0 ? (
    <GameButton disabled={disabled} onPress={() => onMove({ type: 'draw' })} testID="domino-draw">
      {copy.draw}
    </GameButton>
  ) : (
    <GameButton disabled={disabled} onPress={() => onMove({ type: 'pass' })} testID="domino-pass">
      {game.rules ? copy.knock : copy.pass}
    </GameButton>
  );
}

/**
 * Each tile has a transparent border of the same width from the start, so marking it changes the
 * colour and not the layout. `chosen` is applied after `playable` and wins when both hold. `ends`
 * has the same minimum height with and without buttons.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 10 },
  title: { flex: 1 },
  hide: {
    minHeight: 48,
    maxWidth: '60%',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: '#FFFFFF40',
    backgroundColor: INK.panel,
  },
  hideLabel: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
  tiles: { flexWrap: 'wrap', justifyContent: 'center', gap: 4 },
  tile: { padding: 2, borderRadius: 11, borderWidth: 2, borderColor: 'transparent' },
  playable: { borderColor: INK.mintDeep },
  chosen: { borderColor: INK.coralSoft, backgroundColor: INK.coralSoft },
  // No tile of the hand fits: the player can only draw, knock or pass.
  dimmed: { opacity: 0.5 },
  ends: { minHeight: 54, flexDirection: 'row', gap: 8 },
  end: { flex: 1 },
});
