/*
 * Provides the building blocks of game screens: texts, headers, choices, buttons, panels, fields
 * and cards. The parts that take input are controlled: the screen passes the current value, hears
 * of a tap or typed text through a callback, and draws the change by passing a new value.
 * `GameText` carries most of the plain texts and decides their direction, so headers, statistics
 * and field labels go through it. `GameQuestion` is built on `GamePanel`, and both take their
 * bright colours from `cardColours`, as does `GameCard`. Texts on those colours need the dark
 * `cardInk`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { PropsWithChildren, ReactNode } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ButtonText } from '@/packages/ui/ButtonText';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { gradients, hues } from '@/packages/ui/palette';
import { icons, type IconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import type { ReturnKey } from '@/packages/ui/return-key';
import { colon, isRtl, keepRanges, lineStyle, nameStyle, wordScale } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';

import { startsRtl } from './starts-rtl';
import { gameStyles, numberKeyboard } from './styles';

type GameTextProps = {
  children: ReactNode;
  title?: boolean;
  small?: boolean;
  error?: boolean;
  center?: boolean;
  rtl?: boolean;
  /** A colour with a meaning, such as whether an answer was right. */
  ink?: string;
};

/**
 * Aligns a text as `rtl` says, but writes it from right to left also if it begins that way: names
 * may be in any script.
 */
export function GameText({
  children,
  title = false,
  small = false,
  error = false,
  center = false,
  rtl = false,
  ink,
}: GameTextProps) {
  // Only a plain string can be judged by its letters. JSX such as `{name} {score}` arrives as an
  // array and follows `rtl` alone, so join the parts into one string if the direction should
  // follow the name.
  const writtenRtl = rtl || (typeof children === 'string' && startsRtl(children));
  // One base style is chosen, in the order title, error, small, body. `ink` comes after it and
  // replaces only the colour.
  const text = (
    <Text
      maxFontSizeMultiplier={title ? wordScale(children, 13) : undefined}
      role={title ? 'heading' : undefined}
      style={[
        gameStyles[title ? 'title' : error ? 'error' : small ? 'small' : 'body'],
        {
          textAlign: center ? 'center' : rtl ? 'right' : 'left',
          writingDirection: writtenRtl ? 'rtl' : 'ltr',
        },
        ink !== undefined && { color: ink },
      ]}
    >
      {writtenRtl && typeof children === 'string' ? keepRanges(children) : children}
    </Text>
  );
  // A title stays out of the live region even when it tells an error, so it is found as a heading
  // and not as an alert.
  return error && !title ? <LiveRegion urgent>{text}</LiveRegion> : text;
}

type GameHeaderProps = {
  icon?: IconName;
  size?: number;
  title: string;
  /** How far the game is, shown below the title. */
  line?: string | false | null;
  lang: Locale;
};

/**
 * `line` may be false or null, so a caller can write a condition in front of it and nothing is
 * drawn. The texts take the width that the icon leaves, so a long title wraps instead of pushing
 * past the edge.
 */
export function GameHeader({ icon, size = 44, title, line, lang }: GameHeaderProps) {
  return (
    <View style={[gameStyles.row, lineStyle(lang)]}>
      {icon !== undefined && (
        <Image source={icons[icon]} style={{ width: size, height: size, borderRadius: 11 }} />
      )}
      <View style={styles.rest}>
        <GameText rtl={isRtl(lang)} title>
          {title}
        </GameText>
        {line && <GameText rtl={isRtl(lang)}>{line}</GameText>}
      </View>
    </View>
  );
}

type GameStatsProps = { items: { label: string; value: string | number }[]; lang: Locale };

/**
 * Label, colon and value are joined into one string, because `GameText` looks at the letters of
 * strings only. The labels serve as keys, so two items must not have the same one.
 */
export function GameStats({ items, lang }: GameStatsProps) {
  return (
    <View style={[styles.stats, lineStyle(lang)]}>
      {items.map(({ label, value }) => (
        <GameText key={label} rtl={isRtl(lang)}>{`${label}${colon(lang)}${value}`}</GameText>
      ))}
    </View>
  );
}

type GameChoicesProps<Value extends string | number> = {
  options: readonly { value: Value; label: string; art?: ReactNode }[];
  /**
   * Null, or a value that is not among the options, leaves all of them unselected.
   */
  value: Value | null;
  /**
   * Called also for a tap on the option already chosen.
   */
  onChange: (value: Value) => void;
  lang: Locale;
  disabled?: boolean;
};

/**
 * `Value` ties the options to the callback, so a list of numbers reports numbers. Values are
 * compared strictly and serve as keys, so they must differ from each other.
 */
export function GameChoices<Value extends string | number>({
  options,
  value: chosen,
  onChange,
  lang,
  disabled = false,
}: GameChoicesProps<Value>) {
  // Disabled choices fade as a group. Compositing them offscreen first applies the 0.5 once to the
  // finished picture; otherwise the layers of a chip could shine through each other.
  return (
    <View
      needsOffscreenAlphaCompositing
      style={[styles.choices, lineStyle(lang), disabled && styles.disabledChoices]}
    >
      {options.map(({ value, label, art }) => {
        const selected = value === chosen;
        return (
          <Press
            key={value}
            role="button"
            aria-label={label}
            aria-selected={selected}
            disabled={disabled}
            onPress={() => onChange(value)}
            style={[styles.chip, lineStyle(lang), selected && styles.selectedChip]}
          >
            {art}
            <Text style={[gameStyles.chipLabel, styles.chipText]}>{label}</Text>
          </Press>
        );
      })}
    </View>
  );
}

type GameButtonProps = {
  children: ReactNode;
  onPress: () => void;
  secondary?: boolean;
  disabled?: boolean;
  /** Makes the button as tall as the one beside it, whose label may be longer. */
  fills?: boolean;
  testID?: string;
};

/**
 * The gradient lies under the label and fills the button, with a radius of 15 inside the frame's
 * 16 because of the border of one point. Disabled outranks pressed in the opacity, so a button
 * disabled during a tap turns pale at once.
 */
export function GameButton({
  children,
  onPress,
  secondary = false,
  disabled = false,
  fills = false,
  testID,
}: GameButtonProps) {
  return (
    <Press
      role="button"
      testID={testID}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        fills && styles.filling,
        { boxShadow: secondary ? '0 6px 14px #080B2B40' : `0 8px 22px ${hues.coral}59` },
        { opacity: disabled ? 0.4 : pressed ? 0.75 : 1 },
      ]}
    >
      <LinearGradient
        colors={secondary ? ['#343D85', hues.dusk] : gradients.primary}
        style={styles.buttonGround}
      />
      <ButtonText style={gameStyles.label}>{children}</ButtonText>
    </Press>
  );
}

type GamePanelProps = PropsWithChildren<{
  /** Makes the panel as bright as the card of a party game. Its texts then need `cardInk`. */
  bright?: keyof typeof cardColours | false;
  /** Leaves less free space around the content. */
  dense?: boolean;
}>;

export function GamePanel(props: GamePanelProps) {
  // Without `bright` the panel has the dark ground of the other game views, on which the usual
  // light texts can be read.
  const { children, bright = false, dense = false } = props;
  return (
    <LinearGradient
      colors={bright ? cardColours[bright] : ['#232962', hues.dusk]}
      style={[gameStyles.panel, dense && styles.densePanel]}
    >
      {children}
    </LinearGradient>
  );
}

type GameQuestionProps = {
  children: string;
  /** Decides the alignment. The direction follows the letters, as players may have typed them. */
  lang: Locale;
  bright?: keyof typeof cardColours;
  /** For a long text above many buttons. */
  small?: boolean;
};

/** The question that the players answer, on a bright card, so that it is what they see first. */
export function GameQuestion({
  children,
  lang,
  bright = 'mint',
  small = false,
}: GameQuestionProps) {
  // This narrow is only a browser that enlarges pages: long words would be broken.
  const narrow = useWindowDimensions().width < 320;
  // The dense panel leaves more room for the words. `smallQuestion` follows the title style and
  // replaces its size of 25 by 20 and its line height of 36 by 31. A window exactly 320 wide still
  // gets the large size.
  return (
    <GamePanel bright={bright} dense>
      <Text
        maxFontSizeMultiplier={wordScale(children, 13)}
        role="heading"
        style={[
          gameStyles.title,
          styles.question,
          (small || narrow) && styles.smallQuestion,
          nameStyle(lang),
        ]}
      >
        {children}
      </Text>
    </GamePanel>
  );
}

type GameInputProps = {
  label: string;
  value: string;
  onChangeText: (text: string) => void;
  rtl?: boolean;
  /**
   * Changes only the keyboard. The value stays a string and may hold other characters than digits,
   * so the caller has to parse it.
   */
  numeric?: boolean;
  maxLength?: number;
  /** Puts the label beside the field, which is lower then. */
  inline?: boolean;
  returnKey?: ReturnKey;
};

/**
 * The visible label is a separate text, so the field gets the same words as `aria-label` to be
 * named for screen readers. `returnKey` is spread first, so the props written after it win if both
 * set the same one.
 */
export function GameInput({
  label,
  value,
  onChangeText,
  rtl = false,
  numeric = false,
  maxLength = 24,
  inline = false,
  returnKey,
}: GameInputProps) {
  // Inline, label and field share a line, and the least height of the field drops from 52 to 44.
  // The field takes the rest of the width and may shrink below its natural width, so it does not
  // push out of the row.
  return (
    <View style={[styles.field, inline && [styles.inline, lineStyle(rtl)]]}>
      <View style={inline && styles.inlineLabel}>
        <GameText rtl={rtl}>{label}</GameText>
      </View>
      <TextInput
        {...returnKey}
        aria-label={label}
        autoCorrect={false}
        keyboardType={numeric ? numberKeyboard : 'default'}
        maxLength={maxLength}
        onChangeText={onChangeText}
        style={[
          gameStyles.input,
          inline && styles.inlineInput,
          { textAlign: rtl ? 'right' : 'left' },
        ]}
        value={value}
      />
    </View>
  );
}

/**
 * The keys are the values that `bright` accepts, and `as const` keeps them and the lengths of the
 * gradients exact. Components above can use this constant because they read it only when they
 * draw, after the module has loaded.
 */
export const cardColours = {
  mint: ['#8DF5DD', hues.jade, '#1FB88C'],
  blue: ['#9DB9FF', hues.cobalt, '#2F55D0'],
  coral: ['#FF8A7E', '#E8392C'],
  gold: [hues.straw, '#E5A91E'],
} as const;

type GameCardProps = { title: string; label?: string; icon: IconName; blue?: boolean };

/** The card of a party game with its question or topic; `label` stands above it. */
export function GameCard({ title, label, icon, blue = false }: GameCardProps) {
  // Two shapes make the card look like the top of a pile. The one behind is drawn first, fills the
  // same space, is turned by two degrees and has the other colour: blue behind mint, or mint
  // behind blue. The title stands in the middle of the height left below the icon row, and a long
  // one makes the card grow beyond its 160 points.
  return (
    <View style={styles.cardSpace}>
      <LinearGradient
        colors={cardColours[blue ? 'mint' : 'blue']}
        style={[styles.cardShape, styles.cardBehind]}
      />
      <LinearGradient colors={cardColours[blue ? 'blue' : 'mint']} style={styles.card}>
        <View style={gameStyles.row}>
          <Image source={icons[icon]} style={styles.cardIcon} />
          {label !== undefined && <Text style={[gameStyles.body, styles.cardLabel]}>{label}</Text>}
        </View>
        <View style={styles.cardMiddle}>
          <Text
            maxFontSizeMultiplier={wordScale(title, 13)}
            role="heading"
            style={[gameStyles.title, styles.cardTitle]}
          >
            {title}
          </Text>
        </View>
      </LinearGradient>
    </View>
  );
}

/** The colour of texts on the bright cards and panels. */
export const cardInk = hues.midnight;

/**
 * Must stay below `cardInk`, which is read here as soon as the module loads. Entries such as
 * `densePanel`, `smallQuestion` and `inlineInput` only adjust a shared style and have to follow it
 * in the list.
 */
const styles = StyleSheet.create({
  rest: { flex: 1 },
  stats: { flexWrap: 'wrap', justifyContent: 'center', gap: 14 },
  choices: { flexWrap: 'wrap', gap: 8 },
  disabledChoices: { opacity: 0.5 },
  chip: {
    flexGrow: 1,
    minHeight: 48,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: '#FFFFFF26',
    backgroundColor: hues.dusk,
  },
  selectedChip: { borderColor: hues.jade, backgroundColor: '#2A3278' },
  chipText: { flexShrink: 1, textAlign: 'center' },
  button: {
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FFFFFF40',
  },
  filling: { flexGrow: 1 },
  buttonGround: { ...StyleSheet.absoluteFill, borderRadius: 15 },
  densePanel: { paddingHorizontal: 14, paddingVertical: 6, borderRadius: 16 },
  question: { color: cardInk },
  smallQuestion: { fontSize: 20, lineHeight: 31 },
  field: { gap: 5 },
  inline: { alignItems: 'center' },
  // Wide enough for “Spieler 1”, so that the fields of all players begin at the same place.
  inlineLabel: { minWidth: 60 },
  inlineInput: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingHorizontal: 10,
    paddingVertical: 6,
    fontSize: 15,
  },
  cardSpace: { marginVertical: 6 },
  cardShape: { ...StyleSheet.absoluteFill, borderRadius: 26 },
  cardBehind: { opacity: 0.65, transform: [{ rotate: '-2deg' }] },
  card: { minHeight: 160, padding: 18, borderRadius: 26, gap: 8 },
  cardIcon: { width: 40, height: 40, borderRadius: 10 },
  cardLabel: { flex: 1, color: cardInk, textAlign: 'right' },
  cardMiddle: { flexGrow: 1, justifyContent: 'center' },
  cardTitle: { fontSize: 28, lineHeight: 40, color: cardInk, textAlign: 'center' },
});
