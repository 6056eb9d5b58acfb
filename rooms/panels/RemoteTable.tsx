/*
 * Lays out a board game for one viewer: a row of seats, a line for the current turn, the panel of
 * the game being played, and the results once the table is done. The kind of the table picks the
 * Ludo or the domino panel and what is counted under each name. Sizes reported by the layout
 * callbacks flow through the board fit into the panels, and a change in them also scrolls the
 * table back into view while play goes on.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TableView } from '@/contracts/table/board';
import type { RoomView } from '@/contracts/table/view';
import { ludoInk } from '@/games/ludo/colors';
import { HOME } from '@/games/ludo/rules';
import { Heading, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { useBringIntoView } from '@/packages/ui/ScrollArea';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle, nameFit, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { introCopy } from '@/rooms/intro/copy';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { Face } from '@/rooms/score-sheets/Face';
import { roomCopy } from '@/words/room';
import { turnWord } from '@/words/turn';

import { AwayMark } from './AwayMark';
import type { RemoteTableProps } from './board-props';
import { DominoHands } from './DominoHands';
import { DominoPanel } from './DominoPanel';
import { Standings } from './lines';
import { LudoPanel } from './LudoPanel';
import { pairInk } from './pair-ink';
import { TurnLine } from './TurnLine';
import { useBoardFit } from './use-board-fit';

/** Ludo or domino, each player on their own phone. */
export function RemoteTable(props: RemoteTableProps) {
  // The check stands in a component of its own so that OpenTable can call its hooks with a table
  // that surely exists. Without a table nothing is drawn.
  return props.room.table ? <OpenTable {...props} table={props.room.table} /> : null;
}

function OpenTable({ table, ...props }: RemoteTableProps & { table: TableView }) {
  const { room, lang } = props;
  const { players, phase, dominoMatch } = room;
  const { kind, turn, done } = table;
  // Also tells whether there are partners at all: at 0 or more the names get pair colours, at -1
  // they keep the plain one.
  const partner = partnerOf(room, table);
  const panel = useRef<View>(null);
  // The fit depends on the parts below: the outer view reports through measure, the seats and the
  // turn line through onSection. The Ludo panel takes the whole fit, the domino panel only its
  // width.
  const fit = useBoardFit(panel);
  // Wrapped as an effect event so that the effect calls the latest function without listing it as
  // a dependency, which could otherwise scroll after renders that changed no size.
  const bringIntoView = useEffectEvent(useBringIntoView(panel));
  // Runs on mount and whenever the board size, the bottom or done changes. Once the table is done
  // it leaves the scrolling to the results, so that the two don't compete.
  useEffect(() => {
    if (!done) bringIntoView();
  }, [done, fit.layout.board, fit.bottom]);

  // Seats follow the order of room.players, and turn, colours, pieces and counts are all looked up
  // by that index. For Ludo the count is the pieces that have reached HOME: two of them there and
  // two elsewhere give "2/4".
  return (
    <View ref={panel} onLayout={fit.measure} style={styles.table}>
      <View onLayout={fit.onSection('seats')} style={[styles.seats, lineStyle(lang)]}>
        {players.map(({ id, name, avatarId }, seat) => (
          <View key={id} style={styles.seat}>
            <View>
              <Face
                id={avatarId}
                ring={seat === turn && !done ? palette.mint : palette.line}
                size={44}
              />
              <AwayMark lang={lang} player={id} room={room} />
            </View>
            <Text
              {...nameLineFit}
              style={[
                styles.name,
                partner >= 0 && { color: pairInk(seat === partner || id === room.selfId) },
              ]}
            >
              {name}
            </Text>
            {table.kind === 'ludo' ? (
              <Text style={[styles.name, styles.home, { color: ludoInk[table.game.colors[seat]] }]}>
                {`${table.game.pieces[seat].filter((progress) => progress === HOME).length}/4`}
              </Text>
            ) : (
              <Text style={styles.name}>{table.counts[seat]}</Text>
            )}
            {seat === partner && (
              <Text {...nameFit} style={[styles.name, styles.partner]}>
                {introCopy[lang].partner}
              </Text>
            )}
          </View>
        ))}
      </View>
      {!done && (
        <View onLayout={fit.onSection('cue')}>
          <TurnLine lang={lang} room={room} turn={turn} word={turnWord[lang]} />
        </View>
      )}
      {table.kind === 'ludo' ? (
        <LudoPanel {...props} fit={fit} table={table} />
      ) : (
        <DominoPanel {...props} table={table} width={fit.width} />
      )}
      {done && (
        // Between the hands of a match, the host's button for the next one comes into view instead.
        <ScrollIntoView step={phase === 'finished' ? phase : null} style={styles.table}>
          <Heading lang={lang}>{roomCopy[lang].results}</Heading>
          <Standings lang={lang} room={room} />
        </ScrollIntoView>
      )}
      {kind === 'domino' && done && phase === 'reveal' && dominoMatch && (
        <DominoHands {...props} match={dominoMatch} sides={table.sides} />
      )}
    </View>
  );
}

/** Returns the index of the player's partner; -1 if they have none. */
const partnerOf = (room: RoomView, table: TableView): number => {
  const own = ownSeat(room);
  // Ludo, or a domino table without sides, yields an empty list, in which findIndex returns -1.
  const sides = (table.kind === 'domino' && table.sides) || [];
  // With sides 0, 1, 0, 1 and the viewer in seat 2, seat 0 matches first and is the partner; for
  // seat 0 it is seat 2. The second test keeps viewers from being their own partner. Only the
  // first match counts, which suits sides of two.
  return sides.findIndex((side, seat) => side === sides[own] && seat !== own);
};

/**
 * The styles home and partner come after name in the style arrays, so they override its font or
 * size and inherit the rest.
 */
const styles = StyleSheet.create({
  table: { width: '100%', gap: 10 },
  seats: { justifyContent: 'space-around', gap: 8 },
  seat: { flex: 1, alignItems: 'center', gap: 2 },
  name: {
    ...ui.body,
    maxWidth: '100%',
    fontFamily: fonts.text,
    lineHeight: 20,
    color: palette.cream,
    textAlign: 'center',
  },
  home: { fontFamily: fonts.bold, fontSize: 15 },
  partner: { fontSize: 11, lineHeight: 17, color: palette.mint },
});
