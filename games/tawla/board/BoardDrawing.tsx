/*
 * Draws a board in two layers: an SVG with the wood, points and checkers, and over it plain text
 * for the numbers. Inside the SVG the order is the stacking order, so checkers cover the points
 * and the landing marks lie above both. The text sits outside the SVG and is placed with the same
 * measures, so a change to the layout has to reach both layers.
 */
import { StyleSheet } from 'react-native';
import Svg from 'react-native-svg';

import { fonts, hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';

import { BorneOff } from './BorneOff';
import { Checker, CheckerShades, seatInk } from './Checker';
import { type BoardLook, columnsOf } from './columns';
import { allPoints, placeInColumn, trayFrame } from './layout';
import { LandingMarks, OpenPlaces } from './OpenPlaces';
import { InlaidPoint, Woodwork, WoodShades } from './Woodwork';

/** The smallest font size for the number on a checker, since checkers are small on a phone. */
const READABLE = 11;

/**
 * Its parts are memoized, since few of them change with a tap, and a cheap phone would need a second
 * to draw all of them anew.
 *
 * `id` makes the names of the gradients unique, since a page may show two boards.
 */
export function BoardDrawing({ id, ...look }: BoardLook & { id: string }) {
  // Missing and empty `targets` mean the same: all points look idle. As soon as there is one
  // target, the other points fade.
  const { position, measures, targets, recent } = look;
  // Worked out once for both layers, so that a number lands on the very checker it belongs to.
  const columns = columnsOf(look);
  return (
    <>
      <Svg height={measures.height} width={measures.side}>
        <WoodShades id={id} />
        <CheckerShades id={id} />
        <Woodwork board={measures} id={id} />
        {allPoints.map((point) => (
          <InlaidPoint
            board={measures}
            id={id}
            key={point}
            point={point}
            recent={recent?.has(point) ?? false}
            state={!targets?.size ? 'idle' : targets.has(point) ? 'target' : 'faded'}
          />
        ))}
        <OpenPlaces {...look} />
        {columns.map(({ key, stack, frame, size, fromTop, lifted, ready }) =>
          stack.seats.map((seat, index) => (
            <Checker
              key={`${key} ${index}`}
              lifted={index === lifted}
              pinned={stack.pinned && index === 0}
              numbered={stack.number !== null && index === stack.seats.length - 1}
              ready={index === ready}
              seat={seat}
              shades={id}
              size={size}
              {...placeInColumn(frame, size, index, fromTop)}
            />
          )),
        )}
        <LandingMarks {...look} />
        {[0, 1].map((seat) => (
          <BorneOff key={seat} {...look} seat={seat} />
        ))}
      </Svg>
      {columns.map(({ key, stack, frame, size, fromTop, lifted }) => {
        // The number stands on the last checker of the stack. A stack with a number must therefore
        // hold at least one, or there would be no seat to take the ink from.
        const last = stack.seats.length - 1;
        if (stack.number === null) return null;
        // `x` and `y` are the checker's centre. The line is 0.9 of `size` high and starts 0.45
        // above `y`, which centres it: for size 20 it runs from `y - 9` to `y + 9`. The font would
        // be 9.2 there, so `READABLE` raises it to 11; at size 30 it is 13.8. On a lifted checker
        // the number moves up by 3 too.
        const { x, y } = placeInColumn(frame, size, last, fromTop);
        return (
          <Text
            allowFontScaling={false}
            key={key}
            style={[
              styles.number,
              {
                left: x - size / 2,
                top: y - size * 0.45 - (last === lifted ? 3 : 0),
                width: size,
                fontSize: Math.max(READABLE, size * 0.46),
                lineHeight: size * 0.9,
                color: seatInk[stack.seats[last]].number,
              },
            ]}
          >
            {stack.number}
          </Text>
        );
      })}
      {[0, 1].map((seat) => {
        const { left, top, width, height } = trayFrame(measures, seat);
        // Seat 0's count is at the top of its tray and seat 1's at the bottom. With a line height
        // of 16, the 20 leaves the same margin of 4 below as there is above.
        const place = seat === 1 ? top + height - 20 : top + 4;
        // The comparison yields false for an empty tray. A bare 0 would be rendered as text
        // outside a `Text`, which React Native does not allow.
        return (
          position.off[seat] > 0 && (
            <Text
              allowFontScaling={false}
              key={seat}
              style={[styles.number, styles.trayNumber, { left, top: place, width }]}
            >
              {position.off[seat]}
            </Text>
          )
        );
      })}
    </>
  );
}

const styles = StyleSheet.create({
  number: { position: 'absolute', fontFamily: fonts.bold, textAlign: 'center' },
  trayNumber: { fontFamily: fonts.label, fontSize: 11, lineHeight: 16, color: hues.ivory },
});
