/*
 * Draws a still table from a theme and a size, and plays one trick on it when asked.
 * `setLookLayout` turns the size into positions, and every piece is then placed absolutely by
 * them. The cards on show are fixed, so two sets drawn at the same size differ in their look and
 * not in their content. During a trick, the king leaves the hand and `TrickDemo` shows it until it
 * reports that it is done.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { PlayingCard } from '@/cards/trick/cards';
import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { CardBack } from '@/gallery/sets/CardBack';
import { shopWords } from '@/gallery/shop-copy';
import { labelStyle, titleStyle } from '@/gallery/text-styles';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';
import { CardFace } from '@/table/cards/CardFace';
import { Felt } from '@/table/felt/Felt';
import { themeImages } from '@/table/themes/art';
import { TableThemeOverride } from '@/table/themes/ThemeProvider';
import { TABLE_THEMES } from '@/table/themes/themes';

import { setLookLayout } from './set-look-layout';
import { TrickDemo } from './TrickDemo';

/**
 * Three cards of a trick. `x` and `y` are measured from the middle of the felt in card widths and
 * heights. The fourth place is free for the card that `TrickDemo` plays.
 */
const TRICK = [
  { suit: 'hearts', rank: 12, x: 0, y: -0.58, tilt: '-4deg' },
  { suit: 'hearts', rank: 8, x: -0.98, y: -0.12, tilt: '-11deg' },
  { suit: 'hearts', rank: 11, x: 0.98, y: -0.1, tilt: '9deg' },
] as const;

/**
 * The ranks double as React keys, so no two cards of the hand may share one. The same holds for
 * `TRICK`.
 */
const HAND: readonly PlayingCard[] = [
  { suit: 'hearts', rank: 14 },
  { suit: 'hearts', rank: 13 },
  { suit: 'spades', rank: 10 },
  { suit: 'diamonds', rank: 11 },
  { suit: 'clubs', rank: 7 },
];
/** The card of the hand that `TrickDemo` plays. */
const KING = HAND[1];

/**
 * All of these are plain strings and numbers. `memo` can therefore compare them by value and skip
 * the drawing when a parent renders again with the same ones, such as when the divider moves.
 */
export type SetLookProps = {
  id: TableThemeId;
  lang: Locale;
  width: number;
  height: number;
  /** The height that stays free at the top. */
  top?: number;
  /** Each time this number grows, a trick is played. */
  demo?: number;
};

/** Draws a card table as a set makes it look, with its room, felt, cards and name plates. */
export const SetLook = memo(function SetLook(props: SetLookProps) {
  const { id, lang, width, height, top = 0, demo = 0 } = props;
  const reduced = useReducedMotion();
  // Holds the number of the last trick that was played to its end. It starts at `demo`, so a table
  // mounted at 3 plays nothing. A press makes it 4 > 3 and the trick runs until `onDone` stores 4.
  // A press during a trick gives `TrickDemo` a new key, which starts it afresh.
  const [finished, setFinished] = useState(demo);
  const playing = demo > finished;

  const theme = TABLE_THEMES[id];
  const { image, base, scrim } = theme.room;
  // Both the free height at the top and the size go into the layout; the pieces below take their
  // positions from `g` alone or from offsets to it.
  const g = setLookLayout(width, height, top);
  const { felt, center, trick, hand, you } = g;
  const stack = Math.round(0.5 * trick.w);
  // Taken by position: the player, the partner, then the left and the right seat. The words of
  // each language must keep this order.
  const [mine, partner, left, right] = shopWords[lang].seats;
  // The comparison is by identity, which works because `KING` is the same object as in `HAND`.
  const cards = playing ? HAND.filter((card) => card !== KING) : HAND;

  // Later children cover earlier ones: room, felt, backs, trick, plates, hand, the played card and
  // at last the shade at the top. Subtracting 0.5 turns the middle of a trick card into its
  // corner: with a card width of 50 and `x` of 0, the card starts 25 left of the centre.
  // `Math.max` keeps the partner's cards out of the free space at the top when the felt lies high.
  return (
    <TableThemeOverride id={id}>
      <View
        style={[styles.table, { width: g.width, height: g.height, backgroundColor: base }]}
        testID={`set-look-${id}`}
      >
        <Image
          resizeMode="cover"
          source={themeImages[image]}
          style={[StyleSheet.absoluteFill, styles.room]}
        />
        <View style={[StyleSheet.absoluteFill, { backgroundColor: base, opacity: scrim }]} />
        <LinearGradient
          colors={[`${base}CC`, `${base}00`, `${base}00`, `${base}E6`]}
          locations={[0, 0.2, 0.62, 1]}
          style={StyleSheet.absoluteFill}
        />
        <View style={[styles.piece, { left: felt.x, top: felt.y }]}>
          <Felt h={felt.h} theme={theme} w={felt.w} />
        </View>

        <Backs
          id={id}
          w={stack}
          x={center.x}
          y={Math.max(g.top, felt.y - 18 - Math.round(1.4 * stack))}
        />
        <Backs id={id} w={stack} x={felt.x + stack + 4} y={center.y + 16} />
        <Backs id={id} w={stack} x={felt.x + felt.w - stack - 4} y={center.y + 16} />

        {TRICK.map(({ suit, rank, x, y, tilt }) => (
          <View
            key={rank}
            style={[
              styles.piece,
              {
                left: center.x + (x - 0.5) * trick.w,
                top: center.y + (y - 0.5) * trick.h,
                transform: [{ rotate: tilt }],
              },
            ]}
          >
            <CardFace h={trick.h} rank={rank} size="trick" suit={suit} w={trick.w} />
          </View>
        ))}

        <Plate align="center" at={{ x: center.x, y: felt.y + 2 }} id={id} name={partner} />
        <Plate align="left" at={{ x: felt.x + 2, y: center.y }} id={id} name={left} />
        <Plate align="right" at={{ x: felt.x + felt.w - 2, y: center.y }} id={id} name={right} />
        <Plate align="center" at={you} id={id} name={mine} score="12" />

        {cards.map(({ suit, rank }, index) => {
          // The distance from the middle of the hand, in cards: -2 to 2 for five cards, -1.5 to
          // 1.5 for four. It fans the hand out: at 2, a card lies two steps to the right, 8 lower
          // and turned by 14 degrees. When the king leaves, the others close up.
          const place = index - (cards.length - 1) / 2;
          return (
            <View
              key={rank}
              style={[
                styles.piece,
                {
                  left: center.x - hand.w / 2 + place * hand.step,
                  top: hand.y + 4 * Math.abs(place),
                  transform: [{ rotate: `${7 * place}deg` }],
                },
              ]}
            >
              <CardFace h={hand.h} rank={rank} suit={suit} w={hand.w} />
            </View>
          );
        })}
        {playing && (
          <TrickDemo g={g} id={id} key={demo} onDone={() => setFinished(demo)} reduced={reduced} />
        )}
        <LinearGradient colors={['#070920E6', '#07092000']} style={styles.shade} />
      </View>
    </TableThemeOverride>
  );
});

/** Two face-down cards of another player; `x` is roughly the middle between them. */
function Backs({ id, x, y, w }: { id: TableThemeId; x: number; y: number; w: number }) {
  // The pair reaches from `x - w` to `x + 0.62 * w` before it is tilted, so its true middle is
  // 0.19 card widths left of `x`.
  return (
    <View style={[styles.piece, { left: x - w, top: y }]}>
      <CardBack id={id} style={styles.first} w={w} />
      <CardBack id={id} style={[styles.second, { left: 0.62 * w }]} w={w} />
    </View>
  );
}

/**
 * The width of the invisible box around a plate. The plate itself is as wide as its text, and the
 * box gives it an edge or a middle to align with.
 */
const PLATE = 120;
/**
 * `back` is how far the box starts to the left of the anchor. With `right` and an anchor at 300,
 * the box runs from 180 to 300 and the plate ends at 300, however long the name is.
 */
const plateSides = {
  left: { back: 0, alignItems: 'flex-start' },
  center: { back: PLATE / 2, alignItems: 'center' },
  right: { back: PLATE, alignItems: 'flex-end' },
} as const;

/**
 * `at` is the point that the plate is aligned to; vertically it is the middle of a plate of the
 * minimum height of 24. Without a `score`, just the name is shown.
 */
type PlateProps = {
  id: TableThemeId;
  name: string;
  score?: string;
  at: { x: number; y: number };
  align: keyof typeof plateSides;
};

function Plate({ id, name, score, at, align }: PlateProps) {
  // A set without a glow gets a white border. `glow` is cut to its first seven characters, `#` and
  // six digits, so that `66` can be added even if the colour already has an opacity.
  const { bg, glow = '#FFFFFF', text, score: ink } = TABLE_THEMES[id].plate;
  const { back, alignItems } = plateSides[align];
  return (
    <View style={[styles.seat, { left: at.x - back, top: at.y - 12, alignItems }]}>
      <LinearGradient
        colors={bg}
        end={{ x: 1, y: 1 }}
        start={{ x: 0, y: 0 }}
        style={[styles.plate, { borderColor: `${glow.slice(0, 7)}66` }]}
      >
        <Text allowFontScaling={false} numberOfLines={1} style={[labelStyle(11), { color: text }]}>
          {name}
        </Text>
        {score !== undefined && (
          <Text allowFontScaling={false} style={[titleStyle(11), { color: ink }]}>
            {score}
          </Text>
        )}
      </LinearGradient>
    </View>
  );
}

/**
 * The table is pinned to the top left corner, so that two of them in one container lie exactly
 * over each other. It ignores touches, which are left to the controls around it.
 */
const styles = StyleSheet.create({
  table: { position: 'absolute', top: 0, left: 0, overflow: 'hidden', pointerEvents: 'none' },
  room: { width: '100%', height: '100%' },
  shade: { position: 'absolute', top: 0, left: 0, right: 0, height: 76 },
  piece: { position: 'absolute' },
  first: { transform: [{ rotate: '-9deg' }] },
  second: { position: 'absolute', top: 2, transform: [{ rotate: '7deg' }] },
  seat: { position: 'absolute', width: PLATE },
  plate: {
    minHeight: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 13,
  },
});
