/*
 * Lays out the result of one contract as a title and four rows, each with a story and the points.
 * The rows begin with the seat at the bottom of the screen, while names, stories and points stay
 * indexed by seat. `MEASURES` fits the sizes to the free height, and `NoteCard` plays the passage
 * that `usePassage` builds. The only state kept here is the tick of the count-up, which scales the
 * visible points and leaves the spoken label at the final values.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { cellNumber } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { isolate, isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { recordCopy } from '@/rooms/score-sheets/copy';
import { shortNames } from '@/rooms/score-sheets/model';
import { trixContractLines } from '@/rooms/score-sheets/trix-stories';
import { TABLE } from '@/table/look';
import { contractNames } from '@/words/trick-words';

import { bottomSeat, nameAt } from './caption-of';
import { type Interstitial, INTERSTITIAL_MS } from './interstitials';
import type { NoteProps } from './IntroNote';
import { NoteCard, usePassage } from './NoteCard';

type Result = Extract<Interstitial, { kind: 'result' }>;

/**
 * Time the card takes to leave, within the total and not added to it. `usePassage` ignores it with
 * reduced motion.
 */
const LEAVE = 260;
/**
 * How far the menu button lies from the screen's edge. The card leaves towards it, as the menu has
 * the score sheet.
 */
const MENU_BUTTON_X = 28;

type Measures = {
  padding: number;
  gap: number;
  title: [size: number, line: number];
  /**
   * A minimum, so a row may still grow with its text.
   */
  row: number;
  points: [size: number, line: number];
  /**
   * Line height only; the font size of a story is the same at all heights.
   */
  story: number;
  /**
   * With null, the footer is left out.
   */
  footer: number | null;
};

/**
 * Must run from the greatest height to the least, as the first entry that fits is taken: a height
 * of 150 gets the entry for 140. The entry for 0 catches the rest. At 176, padding 16, title 28,
 * rows 88, footer 16, five gaps of 4 and the card's borders of 3 make 171.
 */
const MEASURES: [height: number, Measures][] = [
  [176, { padding: 8, gap: 4, title: [20, 28], row: 22, points: [17, 22], story: 16, footer: 16 }],
  [140, { padding: 6, gap: 2, title: [20, 26], row: 18, points: [15, 18], story: 16, footer: 12 }],
  [112, { padding: 4, gap: 2, title: [18, 24], row: 16, points: [14, 16], story: 16, footer: 11 }],
  [0, { padding: 4, gap: 1, title: [18, 22], row: 14, points: [13, 14], story: 14, footer: null }],
];

const sized = ([fontSize, lineHeight]: [number, number]) => ({ fontSize, lineHeight });

/** Shows what a finished contract of trix brought each player, with a short story. */
export function ResultReel({ room, lang, it, reduced, geometry }: NoteProps<Result>) {
  const passage = usePassage({ total: INTERSTITIAL_MS.result, leave: LEAVE, reduced });
  const counted = useCountUp(reduced);
  const rtl = isRtl(lang);
  const me = bottomSeat(room);
  // Turn order from the bottom seat: 2, 3, 0, 1 if that is seat 2.
  const seats = [0, 1, 2, 3].map((step) => (me + step) % 4);
  const names = shortNames(
    [0, 1, 2, 3].map((seat) => nameAt(room, seat)),
    5,
  );
  const lines = storiesOf(room, it, lang);
  const title = contractNames[lang][it.contract];
  const { height } = geometry.box;
  const look = MEASURES.find(([least]) => height >= least)![1];
  // Takes the full names and the final points, not the counted ones; otherwise the label would
  // change with each tick.
  const spoken = seats.flatMap((seat) => [
    `${nameAt(room, seat)}: ${cellNumber(it.points[seat])}`,
    lines[seat].text,
    lines[seat].fact,
  ]);
  // Distance from the middle of the table to the button. With the middle at 200, the card moves
  // 172 points, to the right in a right-to-left language and to the left otherwise.
  const across = geometry.center.x - MENU_BUTTON_X;

  return (
    <NoteCard
      border={TABLE.mint}
      gap={look.gap}
      intoBar={{ across: rtl ? across : -across }}
      label={[title, ...spoken].join(' · ')}
      padding={look.padding}
      rise={8}
      scale={[0.94, 0.18]}
      geometry={geometry}
      passage={passage}
      reduced={reduced}
    >
      <Text adjustsFontSizeToFit numberOfLines={1} style={[styles.title, sized(look.title)]}>
        {title}
      </Text>
      {seats.map((seat) => (
        <View key={seat} style={[styles.row, lineStyle(rtl), { minHeight: look.row }]}>
          <Text
            adjustsFontSizeToFit
            minimumFontScale={0.85}
            numberOfLines={1}
            style={[
              styles.story,
              textStyle(rtl),
              { lineHeight: look.story },
              seat === me && styles.mine,
            ]}
          >
            {`${isolate(names[seat])} · ${lines[seat].text}`}
          </Text>
          <Text style={[styles.points, sized(look.points), it.points[seat] < 0 && styles.lost]}>
            {cellNumber(it.points[seat] * counted)}
          </Text>
        </View>
      ))}
      {look.footer !== null && (
        <Text style={[styles.footer, { lineHeight: look.footer }]}>{recordCopy[lang].sheet}</Text>
      )}
    </NoteCard>
  );
}

/**
 * Returns the stories for this contract. If the log does not end with it, they are told without the
 * earlier contracts.
 */
function storiesOf(room: RoomView, { contract, points }: Result, lang: Locale) {
  const { trix, trixLog = [] } = room;
  const last = trixLog.at(-1);
  // Comparing the points as well as the contract rules out an earlier entry for the same contract
  // with another result. With an empty log, `last` is undefined and the test fails.
  const told =
    last?.contract === contract && last.points.every((value, seat) => value === points[seat]);
  // A log of just this contract, with seat 0 as king if the room has no trix state.
  const log = told ? trixLog : [{ king: trix?.king ?? 0, contract, points: [...points] }];
  // With 17 remaining, this passes 3.
  return trixContractLines(log, lang, trix ? 20 - trix.remaining : 0);
}

/**
 * Seven ticks of 40 ms: the points reach their final value after about 280 ms.
 */
const TICKS = 7;
const TICK = 40;

/** Counts from 0 to 1 in a few steps, or returns 1 at once with reduced motion. */
function useCountUp(reduced: boolean): number {
  // `reduced` counts only at the first render; a later change neither restarts nor ends the count.
  const [ticks, setTicks] = useState(reduced ? TICKS : 0);
  useEffect(() => {
    if (ticks === TICKS) return;
    // Each tick renders again and so sets the next timer. The cleanup cancels the one still
    // waiting when the card goes away.
    const timer = setTimeout(() => setTicks(ticks + 1), TICK);
    return () => clearTimeout(timer);
  }, [ticks]);
  // The last step is 7 / 7, exactly 1, so the points end on their true value. A result of -70
  // passes through -10, -20 and so on.
  return ticks / TICKS;
}

/**
 * Points keep left-to-right direction, so that a sign and its digits stay in order in a
 * right-to-left language.
 */
const styles = StyleSheet.create({
  title: { fontFamily: fonts.bold, color: TABLE.cream, textAlign: 'center' },
  row: { alignItems: 'center', gap: 6 },
  story: { flex: 1, fontFamily: fonts.text, fontSize: 10, color: TABLE.cream },
  mine: { color: TABLE.mint },
  points: { fontFamily: fonts.bold, color: TABLE.mint, writingDirection: 'ltr' },
  lost: { color: TABLE.coralSoft },
  footer: { fontFamily: fonts.text, fontSize: 10, color: TABLE.muted, textAlign: 'center' },
});
