/*
 * Draws the strip of tabs for the page and reports which one was pressed. It holds no selection of
 * its own: the parent passes the open tab in and must pass the new one back after onChange, or the
 * highlight stays where it was. Order and number of the tabs come from NUVRA_SLOTS.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { NUVRA_SLOTS, type PageTab } from '@/gatherings/rules/stage';
import { isNarrow } from '@/packages/ui/layout';
import { fonts, gradients, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { labelFit, lineStyle, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

/**
 * Joins each tab to the key of its label in the page copy. A tab added to the slots needs an entry
 * here too.
 */
const labels = {
  guests: 'slotGuests',
  food: 'slotFood',
  night: 'slotNight',
  details: 'slotDetails',
} as const;

type SlotTabsProps = { lang: Locale; value: PageTab; onChange: (slot: PageTab) => void };

export function SlotTabs({ lang, value, onChange }: SlotTabsProps) {
  const fontSize = isNarrow(useWindowDimensions().width) ? 13 : 14;
  // The labels are joined into one text so that a single limit is worked out for all of them.
  // Limits per label would let short words grow larger than long ones when the user enlarges the
  // font.
  const words = nuvraPageCopy[lang];
  // All tabs have letters of the same size.
  const largest = wordScale(NUVRA_SLOTS.map((slot) => words[labels[slot]]).join(' '), 9);
  return (
    <View aria-label={words.slots} role="tablist" style={[styles.strip, lineStyle(lang)]}>
      {NUVRA_SLOTS.map((slot) => {
        const selected = slot === value;
        const label = words[labels[slot]];
        // The gradient comes before the text so that it is painted behind it, and the tab's hidden
        // overflow clips it to the rounded corners. Pressing the open tab calls onChange as well.
        return (
          <Press
            aria-selected={selected}
            key={slot}
            onPress={() => onChange(slot)}
            role="tab"
            style={styles.tab}
          >
            {selected && (
              <LinearGradient colors={gradients.secondary} style={StyleSheet.absoluteFill} />
            )}
            <Text
              {...labelFit(label)}
              maxFontSizeMultiplier={largest}
              style={[styles.label, { fontSize }, selected && styles.selected]}
            >
              {label}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    gap: 4,
    padding: 4,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.night,
  },
  tab: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderRadius: 14,
    overflow: 'hidden',
  },
  label: { fontFamily: fonts.label, lineHeight: 20, color: palette.lavender, textAlign: 'center' },
  selected: { color: palette.cream },
});
