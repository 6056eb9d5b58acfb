/*
 * Draws the row of main tabs, each with a picture and a label, and reports a press through
 * `onSelect`. It keeps no selection of its own: the owner passes `selected` and has to change it
 * after a press. The order comes from `TABS`, the words from the language, and the sizes shrink
 * when the window is short.
 */
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';

import { TABS, type Tab } from '@/app/screens';
import type { Locale } from '@/contracts/locales';
import { Avatar } from '@/packages/ui/Avatar';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, palette } from '@/packages/ui/palette';
import { icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { SHORT_WINDOW } from './window';

/**
 * The same word is drawn under the picture and given to screen readers as the tab's name.
 */
const labels: Record<Locale, Record<Tab, string>> = {
  ar: { gatherings: 'النوفرات', games: 'الألعاب', store: 'المتجر', profile: 'أنا' },
  en: { gatherings: 'Gatherings', games: 'Games', store: 'Store', profile: 'Me' },
  nl: { gatherings: 'Avonden', games: 'Spellen', store: 'Winkel', profile: 'Ik' },
  de: { gatherings: 'Treffen', games: 'Spiele', store: 'Shop', profile: 'Ich' },
  fr: { gatherings: 'Soirées', games: 'Jeux', store: 'Boutique', profile: 'Moi' },
};

/**
 * `profile` is missing because that tab shows the user's avatar; the check for it below also lets
 * the compiler accept this lookup for the other tabs.
 */
const pictures = { gatherings: 'ui-calendar', games: 'ui-cards', store: 'ui-bag' } as const;

type BottomTabsProps = {
  lang: Locale;
  /**
   * With null, no tab is marked.
   */
  selected: Tab | null;
  disabled: boolean;
  onSelect: (tab: Tab) => void;
  /** The index of the user's own avatar, which is the picture of the last tab. */
  avatar: number;
};

export function BottomTabs({ lang, selected, disabled, onSelect, avatar }: BottomTabsProps) {
  // The hook draws the bar again when the window changes, so turning the phone switches between
  // the two sizes.
  const compact = useWindowDimensions().height < SHORT_WINDOW;
  return (
    <View role="tablist" style={[styles.bar, compact && styles.compactBar, lineStyle(lang)]}>
      {TABS.map((tab) => {
        const active = tab === selected;
        // For the other tabs this is `false`, which React Native skips in a list of styles.
        const round = tab === 'profile' && styles.round;
        return (
          <Press
            key={tab}
            role="tab"
            aria-label={labels[lang][tab]}
            aria-selected={active}
            disabled={disabled}
            onPress={() => onSelect(tab)}
            style={({ pressed }) => [
              styles.tab,
              compact && styles.compactTab,
              pressed && styles.pressed,
            ]}
          >
            <View style={[styles.frame, round, active && styles.activeFrame]}>
              {tab === 'profile' ? (
                <Avatar index={avatar} size={28} />
              ) : (
                <Image source={icons[pictures[tab]]} style={styles.picture} />
              )}
            </View>
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              numberOfLines={1}
              style={[styles.label, active && styles.activeLabel]}
            >
              {labels[lang][tab]}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

/**
 * The heights fit together: a tab of 60 with a padding of 6 above and below makes 72, within the
 * bar's 75. In a short window, the picture's frame of 34 and a label line of 15 make 49, and with
 * a padding of 2 on both sides 53, within 55. The frame has a transparent border even when its tab
 * is not selected, so that selecting it changes colours but moves nothing. A radius of 22 is half
 * the frame's width, which gives the avatar's frame fully round ends.
 */
const styles = StyleSheet.create({
  bar: {
    justifyContent: 'center',
    minHeight: 75,
    paddingTop: 6,
    paddingBottom: 6,
  },
  compactBar: { minHeight: 55, paddingTop: 2, paddingBottom: 2 },
  tab: {
    flex: 1,
    // Pages differ in width: without this limit, the tabs would move from one page to the next.
    maxWidth: 160,
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  compactTab: { minHeight: 44, gap: 0 },
  pressed: { opacity: 0.7 },
  frame: {
    width: 44,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  activeFrame: {
    borderColor: palette.mint,
    backgroundColor: `${palette.mint}29`,
    boxShadow: `0 0 10px ${palette.mint}59`,
  },
  picture: { width: 28, height: 28, borderRadius: 8 },
  round: { borderRadius: 22 },
  label: { fontFamily: fonts.label, fontSize: 11, lineHeight: 15, color: palette.lavender },
  activeLabel: { color: palette.mint },
});
