/*
 * Shows a ludo table in a room: the board, and under or beside it the die, the pawn buttons and a
 * line of hints. LudoPanel works out whether the viewer may act and passes that to both the board
 * and LudoControls, so the two ways of moving a pawn open and close together. Both send
 * 'table-move' with the pawn's index. The sizes come from fit, to which the controls report their
 * layout in turn.
 */
import { StyleSheet, View } from 'react-native';

import type { TableView } from '@/contracts/table/board';
import { ludoCopy } from '@/games/ludo/copy';
import { LudoBoard } from '@/games/ludo/LudoBoard';
import { ludoPawnLabel } from '@/games/ludo/words';
import { Die } from '@/games/tawla/play/Die';
import { Action, ArtIcon, Paragraph } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { ownSeat } from '@/rooms/room-view/own-seat';

import type { RemoteTableProps } from './board-props';
import { useLudoMove } from './ludo-move';
import type { BoardFit } from './use-board-fit';

type LudoPanelProps = RemoteTableProps & {
  table: Extract<TableView, { kind: 'ludo' }>;
  fit: BoardFit;
};

export function LudoPanel(props: LudoPanelProps) {
  const { room, lang, busy, table, fit, onAction } = props;
  const { game, moves, done, turn } = table;
  const { columns, board, gap } = fit.layout;
  const words = ludoCopy[lang];
  // The one condition for every action on this panel. When it is false, the board gets an empty
  // list of legal moves and the buttons are disabled, for instance while an earlier action keeps
  // the room busy.
  const canAct = !busy && !done && turn === ownSeat(room);
  const last = useLudoMove(game.pieces);
  // Beside the board, the controls take the room that is left, up to 320. With a width of 900, a
  // board of 560 and a gap of 16, 324 remain and the controls get 320; with a board of 600 they
  // get 284. Under the board they take the full width.
  const controls = columns ? { width: Math.min(320, fit.width - board - gap) } : styles.wide;

  return (
    <View style={[styles.board, { gap }, columns && [styles.columns, lineStyle(lang)]]}>
      <View style={{ width: board }}>
        <LudoBoard
          game={game}
          label={words.board}
          last={last}
          legal={canAct ? moves : []}
          onPawn={(pawn) => onAction('table-move', pawn)}
          pawnLabel={(pawn, progress) => ludoPawnLabel(words, pawn, progress)}
        />
      </View>
      {!done && (
        <View onLayout={fit.onSection('controls')} style={controls}>
          <LudoControls {...props} canAct={canAct} />
        </View>
      )}
    </View>
  );
}

/**
 * The phase decides what stands beside the die: in 'move' a button for each pawn of the player on
 * turn, otherwise a single button that rolls or goes on.
 */
function LudoControls({
  room,
  lang,
  table,
  canAct,
  onAction,
}: LudoPanelProps & { canAct: boolean }) {
  const { game, moves } = table;
  const { die, phase, captured } = game;
  const words = ludoCopy[lang];
  const rolling = phase === 'roll';
  // Unlike canAct, this ignores busy, so the hint and the tap guard do not flicker while an action
  // is on its way.
  const ownTurn = table.turn === ownSeat(room);
  // Does not react to the start of the player's turn, or a quick first tap on the die would be
  // ignored.
  useTapGuard('repeat', ownTurn && !rolling && phase);
  // A space keeps the height of the text when there is no hint, so that the board keeps its size.
  const choose = ownTurn ? words.choose : ' ';
  // Only the player on turn is asked to choose a pawn, but everyone reads that there is no move.
  // In the roll phase the line is blank.
  const hint = phase === 'move' ? choose : phase === 'no-move' ? words.noMove : ' ';
  // A die of 0 has no face to draw, so an icon and a dash take its place. After a 6 the button
  // reads differently but still sends 'table-next'. A capture takes the hint's place in the last
  // line.
  return (
    <View style={styles.controls}>
      <View style={[styles.row, lineStyle(lang)]}>
        {die === 0 ? <ArtIcon name="ui-dice" size={36} /> : <Die seat={0} size={36} value={die} />}
        <Text style={styles.die}>{die === 0 ? '—' : die}</Text>
        {phase === 'move' ? (
          game.pieces[game.turn].map((progress, pawn) => {
            // moves holds indexes of pawns, counted from 0, while the button shows pawn + 1: the
            // pawn with index 2 is labelled 3.
            const disabled = !canAct || !moves.includes(pawn);
            return (
              <Press
                key={pawn}
                aria-label={ludoPawnLabel(words, pawn, progress)}
                disabled={disabled}
                onPress={() => onAction('table-move', pawn)}
                role="button"
                style={[styles.pawn, disabled && styles.dimmed]}
              >
                <Text style={styles.number}>{pawn + 1}</Text>
              </Press>
            );
          })
        ) : (
          <View style={styles.rest}>
            <Action
              disabled={!canAct}
              lang={lang}
              onPress={() => onAction(rolling ? 'roll' : 'table-next')}
            >
              {rolling ? words.roll : die === 6 ? words.again : words.next}
            </Action>
          </View>
        )}
      </View>
      <Paragraph accent={captured > 0} lang={lang}>
        {captured > 0 ? words.captured(captured) : hint}
      </Paragraph>
    </View>
  );
}

/**
 * The minimum height of the row matters for the layout: pawn buttons and the single button replace
 * each other there, and the board should not shift when the phase changes.
 */
const styles = StyleSheet.create({
  board: { alignItems: 'center' },
  columns: { alignItems: 'flex-start', justifyContent: 'center' },
  wide: { width: '100%' },
  controls: {
    gap: 4,
    paddingHorizontal: 10,
    paddingTop: 10,
    paddingBottom: 4,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.indigo,
  },
  row: { minHeight: 54, alignItems: 'center', gap: 8 },
  rest: { flex: 1 },
  die: {
    minWidth: 28,
    fontFamily: fonts.bold,
    fontSize: 34,
    lineHeight: 46,
    color: palette.cream,
    textAlign: 'center',
  },
  pawn: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: palette.mint,
    backgroundColor: palette.navy,
  },
  dimmed: { opacity: 0.4 },
  number: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 27, color: palette.cream },
});
