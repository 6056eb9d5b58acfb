/*
 * Shows a game of XO or memory between two players: their faces and scores, the line for the turn,
 * the cells, and the result at the end. Both games share this frame and the props of their cells,
 * so the kind of the board picks the component and only a few details differ. Moves leave as an
 * index through onMove; in memory, onHide is called to go on after two cards were opened.
 */
import { StyleSheet, View } from 'react-native';

import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { fonts, palette } from '@/packages/ui/palette';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { colon, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { Face } from '@/rooms/score-sheets/Face';

import { boardCopy } from './board-copy';
import { MemoryCards } from './MemoryCards';
import type { PanelProps } from './panel-props';
import { TurnLine } from './TurnLine';
import { marks, XoCells } from './XoCells';

type RemoteBoardProps = PanelProps & {
  /** Called with the index of a cell in XO, or of a card in memory. */
  onMove: (index: number) => void;
  /**
   * Called from a button that appears while two cards lie open, and that only the player on turn
   * can press.
   */
  onHide: () => void;
};

/** XO or memory between two phones. */
export function RemoteBoard({ room, lang, busy, onMove, onHide }: RemoteBoardProps) {
  const { board, players, scores } = room;
  const wide = useWideWindow();
  if (!board) return null;
  const { kind, turn, done, winner = null, open = [] } = board;
  const words = boardCopy[lang];
  // Passed to the cells and also used for the button that goes on, so both are blocked while an
  // action is running, after the end and on the other player's turn.
  const canAct = !busy && !done && turn === ownSeat(room);
  const Cells = kind === 'xo' ? XoCells : MemoryCards;
  const [first, second] = scores;
  // The comparison becomes a seat: scores of 3 and 5 give 1, scores of 5 and 3 give 0, and equal
  // scores give null for a draw. This works for two players only.
  const morePairs = first === second ? null : Number(second > first);
  // In XO the board names the winner, because the scores shown beside the names do not decide it.
  // In memory the value is also computed during play, when it only tells who leads; it must not be
  // used before done.
  const won = kind === 'xo' ? winner : morePairs;

  // During play the mint ring marks the seat on turn, afterwards the winner. After a draw won is
  // null, which equals no seat, so both rings stay plain. The step of ScrollIntoView goes from 0
  // to 1 when the game ends.
  return (
    <View style={styles.page}>
      <View style={[styles.players, wide && styles.sides, lineStyle(lang)]}>
        {players.map(({ id, name, avatarId }, seat) => (
          <View key={id} style={[styles.player, wide && styles.side]}>
            <View>
              <Face
                id={avatarId}
                ring={seat === (done ? won : turn) ? palette.mint : palette.line}
                size={64}
              />
              {kind === 'xo' && <Mark seat={seat} />}
            </View>
            <Text numberOfLines={2} style={styles.name}>
              {`${shownName(name, lang)} · ${scores[seat]}`}
            </Text>
          </View>
        ))}
      </View>
      <ScrollIntoView step={Number(done)} style={styles.page}>
        {!done && (
          <TurnLine away={words.away} lang={lang} room={room} turn={turn} word={words.turn} />
        )}
        <Cells board={board} canAct={canAct} lang={lang} onMove={onMove} />
        {kind === 'memory' && !done && (
          <View style={styles.goOn}>
            {open.length === 2 && (
              <Action disabled={!canAct} lang={lang} onPress={onHide}>
                {words.goOn}
              </Action>
            )}
          </View>
        )}
        {done && (
          <Heading lang={lang}>
            {won === null
              ? words.draw
              : `${words.winner}${colon(lang)}${shownName(players[won].name, lang)}`}
          </Heading>
        )}
      </ScrollIntoView>
      {done && (
        <Paragraph lang={lang}>
          {players
            .map(({ name }, seat) => `${shownName(name, lang)}${colon(lang)}${scores[seat]}`)
            .join(' · ')}
        </Paragraph>
      )}
    </View>
  );
}

/** The player's mark, on the edge of their face. */
function Mark({ seat }: { seat: number }) {
  // Relies on marks having an entry for each seat. The sign keeps its font size whatever the
  // system setting, as it has to fit a circle of fixed size.
  const { sign, color } = marks[seat];
  return (
    <Text allowFontScaling={false} style={[styles.mark, { color, borderColor: color }]}>
      {sign}
    </Text>
  );
}

/**
 * The mark is placed against the view around the face, not the whole player, so a long name below
 * does not move it. Its negative offsets let it hang over the edge of the face.
 */
const styles = StyleSheet.create({
  page: { gap: 16 },
  // Keeps the place of the button, or the page would scroll each time two cards do not match.
  goOn: { minHeight: ui.action.minHeight },
  players: { justifyContent: 'space-around', gap: 12 },
  player: { flex: 1, alignItems: 'center', gap: 6 },
  // In a wide window, the players sit on both sides of the board, which leaves it more height.
  sides: { position: 'absolute', left: 0, right: 0, justifyContent: 'space-between' },
  side: { flex: 0, flexBasis: 100 },
  mark: {
    position: 'absolute',
    bottom: -4,
    right: -10,
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 1.5,
    backgroundColor: palette.night,
    fontFamily: fonts.bold,
    fontSize: 16,
    lineHeight: 26,
    textAlign: 'center',
  },
  name: {
    fontFamily: fonts.bold,
    fontSize: 15,
    lineHeight: 23,
    color: palette.cream,
    textAlign: 'center',
  },
});
