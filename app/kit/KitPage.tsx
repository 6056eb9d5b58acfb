/*
 * Shows one page of samples at a time, with a bar to choose the page and the language. Both
 * choices start from the address, live together in one state object and are written back to the
 * address at each change, so a reload or a copied address opens the same view. The chosen page is
 * looked up in a table of components and gets the language as its only prop.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentType, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { LOCALES, type Locale } from '@/contracts/locales';
import { contentFrameWidth } from '@/packages/ui/layout';
import { fonts, gradients, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import { useAppFonts } from '@/platform/fonts';

import { GamesKit } from './GamesKit';
import { LevelPages } from './LevelPages';
import { ProgressionKit } from './ProgressionKit';
import { ShareKit } from './ShareKit';
import { SoundKit } from './SoundKit';
import { TableKit } from './TableKit';
import { UiKit } from './UiKit';

/**
 * The keys serve as values in the address, as labels in the bar and as the type of `shown.page`.
 * `satisfies` checks that each component takes `lang` without widening the keys to `string`.
 */
const pages = {
  ui: UiKit,
  games: GamesKit,
  progression: ProgressionKit,
  levels: LevelPages,
  share: ShareKit,
  sound: SoundKit,
  table: TableKit,
} satisfies Record<string, ComponentType<{ lang: Locale }>>;

/**
 * `Object.keys` is typed as `string[]`, hence the cast. The order is that of the table, so "ui"
 * comes first and is what a missing or unknown page falls back to.
 */
const PAGES = Object.keys(pages) as (keyof typeof pages)[];

/**
 * Returns the value that the address asks for, as in "/kit?lang=de&page=games", or else the first
 * one.
 */
function asked<Value extends string>(key: string, values: readonly Value[]): Value {
  // `get` gives null for an absent key, which equals none of the values, so "?lang=xx" and no
  // `lang` at all both end at `values[0]`. The list must therefore not be empty. The comparison is
  // exact, capitals included.
  const value = new URLSearchParams(window.location.search).get(key);
  return values.find((one) => one === value) ?? values[0];
}

/** Shows developers the pieces that screens are drawn with, in each language. */
export function KitPage() {
  // Holds back the samples until the fonts are there. The bar does not wait for them.
  const fontsReady = useAppFonts();
  const { width } = useWindowDimensions();
  // The function runs on the first render only. A later change of the address from outside does
  // not reach this state.
  const [shown, setShown] = useState(() => ({
    lang: asked('lang', LOCALES),
    page: asked('page', PAGES),
  }));
  // Takes the complete next choice, since both the address and the state are replaced as a whole.
  // `{ lang: 'de', page: 'games' }` becomes "?lang=de&page=games" on the same path, and other
  // parameters are dropped. `replaceState` adds no history entry, so the back button leaves the
  // kit instead of stepping through earlier choices.
  const show = (next: typeof shown) => {
    window.history.replaceState(null, '', `?${new URLSearchParams(next)}`);
    setShown(next);
  };
  // The capital letter matters: JSX would take a lowercase name for a built-in element.
  const Page = pages[shown.page];

  // The key of the `ScrollView` joins page and language. Going from "games:de" to "games:fr" thus
  // mounts everything below it anew, which resets the scroll position and whatever the samples
  // hold in state.
  return (
    <SafeAreaProvider>
      <LinearGradient colors={gradients.background} style={styles.window}>
        <View style={styles.bar}>
          <Choice
            name="Page"
            onChange={(page) => show({ ...shown, page })}
            options={PAGES}
            value={shown.page}
          />
          <Choice
            name="Language"
            onChange={(lang) => show({ ...shown, lang })}
            options={LOCALES}
            value={shown.lang}
          />
        </View>
        <ScrollView
          contentContainerStyle={[styles.page, { width: contentFrameWidth(width, 'reading') }]}
          key={`${shown.page}:${shown.lang}`}
          role="main"
        >
          {fontsReady && <Page lang={shown.lang} />}
        </ScrollView>
      </LinearGradient>
    </SafeAreaProvider>
  );
}

/**
 * The type parameter carries the exact union of options through to `onChange`, so `show` gets a
 * `Locale` or a page name without a cast.
 */
type ChoiceProps<Value extends string> = {
  name: string;
  options: readonly Value[];
  value: Value;
  onChange: (value: Value) => void;
};

/**
 * Holds no state: the mark follows `value`, which changes when the parent handles `onChange`.
 * Options double as React keys and as visible labels, so they must be distinct.
 */
function Choice<Value extends string>({ name, options, value, onChange }: ChoiceProps<Value>) {
  return (
    <View aria-label={name} role="radiogroup" style={styles.choice}>
      {options.map((option) => (
        <Press
          aria-checked={option === value}
          key={option}
          onPress={() => onChange(option)}
          role="radio"
          style={styles.option}
        >
          <Text style={[styles.label, option === value && { color: palette.mint }]}>{option}</Text>
        </Press>
      ))}
    </View>
  );
}

/**
 * The minimum of 44 by 44 keeps an option with a two-letter label, such as "ar", large enough to
 * press.
 */
const styles = StyleSheet.create({
  window: { flex: 1 },
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    borderBottomWidth: 1,
    borderBottomColor: palette.line,
  },
  choice: { flexDirection: 'row' },
  option: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  label: { paddingHorizontal: 8, fontFamily: fonts.label, fontSize: 14, color: palette.lavender },
  page: { alignSelf: 'center', gap: 32, padding: 16, paddingBottom: 60 },
});
