/*
 * Shows one player's view of a domino table in a room and turns taps into actions. A tap on a tile
 * of the hand only stores a local choice; 'table-move' is sent when the player then taps one of
 * the ends offered for that tile. Drawing and passing need no choice and go straight to onAction.
 * What is allowed comes from the table itself, through moves, canDraw and canPass, so the panel
 * holds no rules of the game.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { TableView } from '@/contracts/table/board';
import { dominoCopy } from '@/games/domino/copy';
import { DominoTile } from '@/games/domino/DominoTile';
import { DrawnTile } from '@/games/domino/DrawnTile';
import { TILE } from '@/games/domino/tile-size';
import { endLabel } from '@/games/domino/words';
import { Action, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { tablePresentationScale } from '@/packages/ui/layout';
import { shownName } from '@/packages/ui/names';
import { leftToRight } from '@/packages/ui/numbers';
import { palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { colon } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { ownSeat } from '@/rooms/room-view/own-seat';

import type { RemoteTableProps } from './board-props';
import { DominoChain } from './DominoChain';

type DominoPanelProps = RemoteTableProps & {
  /**
   * Narrows the table to its domino variant, so the panel can read the hand and the boneyard
   * without checking the kind.
   */
  table: Extract<TableView, { kind: 'domino' }>;
  /** The width of the panel, in which four tiles have to fit side by side. */
  width: number;
};

export function DominoPanel({ room, lang, busy, table, width, onAction }: DominoPanelProps) {
  // totals is indexed by seat, in the order of room.players. sides only picks the wording of the
  // pass button, knock or pass; the action is the same.
  const { board, boneyard, hand, moves, done, canDraw, canPass, sides, totals, turn } = table;
  const { revision, players } = room;
  const words = dominoCopy[lang];
  const ownTurn = !done && turn === ownSeat(room);
  /**
   * The chosen tile counts only for this revision of the table: after any change, the player
   * chooses again.
   */
  const [choice, setChoice] = useState({ revision, tile: -1 });
  // -1 means that no tile is chosen. A choice of tile 5 made at revision 12 reads as 5 while the
  // revision is 12 and as -1 from revision 13 on, without an effect to reset the state.
  const selected = choice.revision === revision ? choice.tile : -1;
  const scale = tablePresentationScale(width, useWindowDimensions().height);
  // The 12 covers what surrounds a tile: 2 of padding and 2 of border on both sides, and a gap of
  // 4. With a width of 360 the limit is 78, and four tiles take 4 × 86 + 3 × 4 = 356.
  const length = Math.min(TILE.long * scale, width / 4 - 12);
  const asks = (ownTurn && selected >= 0) || canDraw || canPass;
  // When the panel's buttons disappear, everything below moves up, even the button that ends the
  // table.
  useTapGuard('harm', !asks);

  return (
    <>
      <Panel dense>
        <Paragraph accent lang={lang}>
          {`${boneyard} ${words.boneyard}`}
        </Paragraph>
        <DominoChain
          board={board}
          lang={lang}
          scale={scale}
          width={width - 2 * (ui.panel.padding + ui.panel.borderWidth)}
        />
      </Panel>
      <Heading lang={lang} small>
        {words.hand}
      </Heading>
      <View style={styles.hand}>
        {hand.map((tile) => {
          // moves pairs a tile with an end, so one match at either end is enough. The same list
          // later decides which end buttons the chosen tile gets; while selected is -1, no move
          // matches and that row stays empty.
          const playable = moves.some((move) => move.tile === tile.id);
          const chosen = tile.id === selected;
          // Later styles win, so a chosen tile shows gold instead of mint. Tiles without a move
          // are dimmed only on the player's own turn; while others play, the hand keeps its full
          // strength although it cannot be pressed.
          return (
            <Press
              key={tile.id}
              aria-label={leftToRight(`${tile.a} / ${tile.b}`)}
              aria-selected={chosen}
              disabled={busy || !ownTurn || !playable}
              onPress={() => setChoice({ revision, tile: tile.id })}
              role="button"
              style={[
                styles.tile,
                playable && styles.playable,
                chosen && styles.chosen,
                ownTurn && !playable && styles.dimmed,
              ]}
            >
              <DominoTile length={length} tile={tile} />
            </Press>
          );
        })}
      </View>
      <DrawnTile hand={hand} />
      {ownTurn && moves.length > 0 && (
        <Paragraph lang={lang}>{board.length === 0 ? words.opening : words.select}</Paragraph>
      )}
      {ownTurn && (
        <ScrollIntoView step={selected < 0 ? null : selected} style={styles.ends}>
          {(['left', 'right'] as const)
            .filter((end) => moves.some((move) => move.tile === selected && move.end === end))
            .map((end) => (
              <View key={end} style={styles.end}>
                <Action
                  disabled={busy}
                  lang={lang}
                  onPress={() => onAction('table-move', selected, end)}
                >
                  {endLabel(board, end, lang)}
                </Action>
              </View>
            ))}
        </ScrollIntoView>
      )}
      {!done && canDraw && (
        <ScrollIntoView>
          <Action disabled={busy} lang={lang} onPress={() => onAction('draw')}>
            {words.draw}
          </Action>
        </ScrollIntoView>
      )}
      {!done && canPass && (
        <ScrollIntoView>
          <Action disabled={busy} lang={lang} onPress={() => onAction('pass')}>
            {sides ? words.knock : words.pass}
          </Action>
        </ScrollIntoView>
      )}
      {totals && (
        <Paragraph lang={lang}>
          {`${words.remaining}${colon(lang)}${players
            .map(({ name }, seat) => `${shownName(name, lang)} ${totals[seat]}`)
            .join(' · ')}`}
        </Paragraph>
      )}
    </>
  );
}

/**
 * The transparent border reserves its space, so a tile does not grow when it turns mint or gold. A
 * change to the padding, the border or the gap of the hand also needs a new value for the 12 in
 * the length of the tiles.
 */
const styles = StyleSheet.create({
  hand: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 4 },
  tile: { padding: 2, borderRadius: 11, borderWidth: 2, borderColor: 'transparent' },
  playable: { borderColor: palette.mint },
  chosen: { borderColor: palette.gold },
  dimmed: { opacity: 0.45 },
  ends: { flexDirection: 'row', gap: 10 },
  end: { flex: 1 },
});
