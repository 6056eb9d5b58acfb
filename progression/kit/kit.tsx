/*
 * Holds the building blocks that level pages are put together from: cards, buttons, a page bar,
 * labels, a progress bar and a background light. They keep no state of their own and draw just
 * what their props say. Grounds and highlights are absolutely positioned and come before the
 * content, which therefore lies on top. Components that depend on the reading direction either
 * take `rtl` from the caller or, like the page bar, derive it from the language.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Defs, Path, Pattern, RadialGradient, Rect, Stop } from 'react-native-svg';

import type { Locale } from '@/contracts/locales';
import { useFontScale } from '@/packages/ui/font-scale';
import { hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, labelFit, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { levelWords } from '@/progression/level-copy';

import { C, FONT } from './looks';
import { gearOutline } from './outlines';

/** Darkens a card, most of all at its bright end, so that small text on it is readable. */
const smallPrintShade = [`${hues.midnight}80`, `${hues.midnight}26`] as const;

type LevelCardProps = { children: ReactNode; style?: StyleProp<ViewStyle> };

/**
 * The order of the layers counts: the coloured ground, the shade that darkens it, the highlight
 * along the top, then the children. The caller's style comes last in the list and so overrides the
 * card's own values, such as its padding or gap.
 */
export function LevelCard({ children, style }: LevelCardProps) {
  return (
    <View style={[styles.card, style]}>
      <LinearGradient
        colors={['#343E88', '#252B66', hues.dusk]}
        locations={[0, 0.55, 1]}
        style={styles.cardGround}
      />
      <LinearGradient colors={smallPrintShade} style={styles.cardGround} />
      <View style={styles.hairline} />
      {children}
    </View>
  );
}

type IconButtonProps = { label: string; onPress: () => void; children: ReactNode };

/**
 * The children are usually a drawing without text, so `label` is what a screen reader announces.
 * The button measures 44 by 44, and the hit slop widens the touch area to 52 by 52.
 */
export function IconButton({ label, onPress, children }: IconButtonProps) {
  return (
    <Press
      role="button"
      aria-label={label}
      hitSlop={4}
      onPress={onPress}
      style={({ pressed }) => [styles.iconButton, pressed && { opacity: 0.7 }]}
    >
      <View style={styles.hairline} />
      {children}
    </Press>
  );
}

/**
 * Sets stroke and line ends once on the `Svg`, from which the shapes inside inherit them. Shapes
 * are drawn in 24 units but shown at 22, so a width of 2 comes out at about 1.8. The glyph is
 * hidden from screen readers, because the button around it carries the label.
 */
function Glyph({ children, width }: { children: ReactNode; width: number }) {
  return (
    <View aria-hidden>
      <Svg
        fill="none"
        height={22}
        stroke={C.cream}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeWidth={width}
        viewBox="0 0 24 24"
        width={22}
      >
        {children}
      </Svg>
    </View>
  );
}

/** An arrow that points back, which is to the right in Arabic. */
export function BackGlyph({ rtl }: { rtl: boolean }) {
  // The two paths mirror each other: each x in one is 24 minus the x in the other, so 19 becomes
  // 5.
  return (
    <Glyph width={2}>
      <Path d={rtl ? 'M5 12H19M13 6L19 12L13 18' : 'M19 12H5M11 6L5 12L11 18'} />
    </Glyph>
  );
}

/**
 * The outline depends on no props, so it is computed once, when the module loads.
 */
const gear = gearOutline();

export function GearGlyph() {
  return (
    <Glyph width={1.7}>
      <Path d={gear} />
      <Circle cx="12" cy="12" r="3.1" />
    </Glyph>
  );
}

type PageBarProps = {
  lang: Locale;
  title: string;
  onBack?: () => void;
  end?: ReactNode;
  /**
   * Picks the larger title style. It has nothing to do with the user's text size, which is read
   * separately from the font scale.
   */
  large?: boolean;
};

/**
 * The title takes the space that the back button and `end` leave. Without `onBack` there is no
 * back button and no gap in its place.
 */
export function PageBar({ lang, title, onBack, end, large = false }: PageBarProps) {
  const rtl = isRtl(lang);
  // A title normally gets at most two lines. `labelFit` takes over when the user has enlarged the
  // text, or when `end` is present and the title is a single word of 12 or more characters:
  // “Freischaltpfad” has 14 and qualifies, “Abzeichen” has 9 and does not. A title that contains a
  // space never matches the pattern.
  const isLarge = useFontScale() > 1;
  // Beside `end`, a long word such as “Freischaltpfad” has too little space at any text size.
  const mayBreak = isLarge || (end !== undefined && /^\S{12,}$/.test(title));
  return (
    <View style={[styles.pageBar, lineStyle(lang)]}>
      {onBack && (
        <IconButton label={levelWords(lang).back} onPress={onBack}>
          <BackGlyph rtl={rtl} />
        </IconButton>
      )}
      <Text
        role="heading"
        {...(mayBreak ? labelFit(title, 20) : { numberOfLines: 2 })}
        style={[styles.pageTitle, large && styles.largePageTitle, textStyle(lang)]}
      >
        {title}
      </Text>
      {end}
    </View>
  );
}

/**
 * Needs no `aria-label`, since its visible text names it. It has `flex: 1`, so buttons side by
 * side in a row share the width equally. The highlight reuses the hairline of the cards in a mint
 * tint.
 */
export function GhostButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Press
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.ghost, pressed && { opacity: 0.72 }]}
    >
      <LinearGradient colors={petrol} style={styles.ghostGround} />
      <View style={[styles.hairline, { backgroundColor: `${C.mintHi}4D` }]} />
      <Text {...labelFit(label, 13)} style={styles.ghostLabel}>
        {label}
      </Text>
    </Press>
  );
}

/**
 * Grows with its text up to 90% of the parent's width; beyond that, the single line is cut short.
 */
export function TitleChip({ text }: { text: string }) {
  return (
    <View style={styles.titleChip}>
      <LinearGradient colors={petrol} style={styles.capsuleGround} />
      <Text numberOfLines={1} style={styles.titleChipText}>
        {text}
      </Text>
    </View>
  );
}

/**
 * The dot comes first in the row, and the reversed row puts it on the right for right-to-left
 * text. In a narrow parent the text shrinks and is cut short, while the dot keeps its size.
 */
export function Pill({ text, live = false, rtl }: { text: string; live?: boolean; rtl: boolean }) {
  return (
    <View style={[styles.pill, rtl && styles.reversed]}>
      {live && <View style={styles.liveDot} />}
      <Text numberOfLines={1} style={styles.pillText}>
        {text}
      </Text>
    </View>
  );
}

type XpBarProps = { fraction: number; rtl: boolean; height?: number };

/**
 * For right-to-left text, both the row and the gradient are reversed, so the fill grows from the
 * right and its coral end stays at the start. The minimum width keeps a small fraction from
 * becoming a sliver: at 1%, a bar 200 wide would have a fill of about 2, but gets 14 at the
 * default height. At 0 nothing is drawn, or that minimum would show progress where there is none.
 */
export function XpBar({ fraction, rtl, height = 14 }: XpBarProps) {
  // The check for finite numbers is needed because `Math.min` and `Math.max` pass NaN on, which
  // would give a width of “NaN%”. Infinity also counts as 0, not as a full bar.
  const filled = Number.isFinite(fraction) ? Math.min(Math.max(fraction, 0), 1) : 0;
  return (
    <View style={[styles.track, { height }, rtl && styles.reversed]}>
      {filled > 0 && (
        <LinearGradient
          colors={[C.coralHi, C.gold, C.goldHi]}
          end={{ x: rtl ? 0 : 1, y: 0 }}
          locations={[0, 0.55, 1]}
          start={{ x: rtl ? 1 : 0, y: 0 }}
          style={[
            styles.xp,
            { width: `${filled * 100}%`, minWidth: height, height: '100%', borderRadius: height },
          ]}
        >
          <View style={[styles.shine, { borderRadius: height }]} />
        </LinearGradient>
      )}
    </View>
  );
}

/** A mint-coloured light from above and a faint grid of dots. Fills its parent. */
export function HeroGlow() {
  // Keeps the ids of the gradient and the pattern unique if more than one glow is mounted.
  const id = useId();
  return (
    <View aria-hidden style={styles.hero}>
      <Svg height="100%" width="100%">
        <Defs>
          <RadialGradient cx="50%" cy="18%" id={`${id}glow`} r="65%">
            <Stop offset="0" stopColor={C.mint} stopOpacity={0.22} />
            <Stop offset="0.7" stopColor={C.mint} stopOpacity={0} />
          </RadialGradient>
          <Pattern height="40" id={`${id}dots`} patternUnits="userSpaceOnUse" width="40">
            <Circle cx="2" cy="2" fill="#FFFFFF" fillOpacity={0.08} r="1" />
          </Pattern>
        </Defs>
        <Rect fill={`url(#${id}glow)`} height="100%" width="100%" />
        <Rect fill={`url(#${id}dots)`} height="100%" width="100%" />
      </Svg>
    </View>
  );
}

/**
 * May stand below the components that use it, because they read it only when they render, after
 * the module has loaded. Code that runs during loading could not use it above this line.
 */
const petrol = ['#22485E', '#17374A'] as const;

/**
 * An absolute fill lies inside its parent's border, so the grounds have a radius one smaller than
 * the parent's: 19 in a card of 20, 15 in a button of 16. The highlight and the hero ignore
 * touches, which go to what is beneath them.
 */
const styles = StyleSheet.create({
  card: {
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    boxShadow: '0 14px 26px #080B2B66',
    gap: 10,
  },
  cardGround: { ...StyleSheet.absoluteFill, borderRadius: 19 },
  hairline: {
    position: 'absolute',
    top: 0,
    left: 14,
    right: 14,
    height: 1,
    backgroundColor: '#FFFFFF24',
    pointerEvents: 'none',
  },
  iconButton: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '#FFFFFF22',
    backgroundColor: '#FFFFFF10',
  },
  pageBar: { minHeight: 44, alignItems: 'center', gap: 10 },
  pageTitle: {
    flex: 1,
    fontFamily: FONT.display,
    fontSize: 18,
    lineHeight: 28,
    color: C.cream,
  },
  largePageTitle: { fontSize: 22, lineHeight: 32 },
  ghost: {
    flex: 1,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: `${C.mint}73`,
    boxShadow: '0 8px 18px #08202B55',
  },
  ghostGround: { ...StyleSheet.absoluteFill, borderRadius: 15 },
  ghostLabel: {
    fontFamily: FONT.display,
    fontSize: 17,
    lineHeight: 24,
    color: C.cream,
    textAlign: 'center',
  },
  titleChip: {
    maxWidth: '90%',
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: `${C.mint}73`,
  },
  capsuleGround: { ...StyleSheet.absoluteFill, borderRadius: 999 },
  titleChipText: {
    fontFamily: FONT.display,
    fontSize: 13,
    lineHeight: 21,
    color: C.mintHi,
    textAlign: 'center',
  },
  pill: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: `${C.mint}66`,
    backgroundColor: `${C.mint}22`,
  },
  reversed: { flexDirection: 'row-reverse' },
  liveDot: {
    width: 7,
    height: 7,
    borderRadius: 4,
    backgroundColor: C.mint,
    boxShadow: `0 0 8px ${C.mint}`,
  },
  pillText: {
    flexShrink: 1,
    fontFamily: FONT.semi,
    fontSize: 12,
    lineHeight: 18,
    color: C.mintHi,
  },
  track: {
    width: '100%',
    flexDirection: 'row',
    borderRadius: 999,
    borderWidth: 1,
    borderColor: '#FFFFFF22',
    backgroundColor: hues.abyss,
    overflow: 'hidden',
  },
  xp: { boxShadow: `0 0 12px ${C.gold}99` },
  shine: {
    position: 'absolute',
    top: 1,
    left: 6,
    right: 6,
    height: 1,
    backgroundColor: '#FFFFFF80',
  },
  hero: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
