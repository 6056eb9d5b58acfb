/*
 * Draws a row of chips that a screen reader meets as a group of radio buttons. The component keeps
 * no choice of its own: a tap reports the id through onChange, and the chip changes its look when
 * the caller passes that id back as the value.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { Press } from '@/packages/ui/Press';
import { ScrollRow } from '@/packages/ui/ScrollRow';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { labelStyle as letters } from './text-styles';

type ChoiceChipsProps<Id extends string> = {
  lang: Locale;
  label: string;
  /**
   * The ids also serve as React keys, so none may occur twice.
   */
  ids: readonly Id[];
  /**
   * Gives the text on a chip, so that ids need not be readable or translated.
   */
  names: (id: Id) => string;
  /**
   * If this is not among the ids, no chip is shown as chosen.
   */
  value: Id;
  /**
   * A tap on the chip that is already chosen calls this, too, with the unchanged id.
   */
  onChange: (id: Id) => void;
  /** The start of each chip's test id; the chip's own id follows. */
  testID: string;
};

/**
 * A row of chips, of which one is chosen. It scrolls if there is not enough space for all of them.
 */
export function ChoiceChips<Id extends string>({
  lang,
  label,
  ids,
  names,
  value,
  onChange,
  testID,
}: ChoiceChipsProps<Id>) {
  return (
    <ScrollRow aria-label={label} contentContainerStyle={styles.row} lang={lang} role="radiogroup">
      {ids.map((id) => {
        const chosen = id === value;
        return (
          <Press
            aria-checked={chosen}
            key={id}
            onPress={() => onChange(id)}
            role="radio"
            style={({ pressed }) => [
              styles.chip,
              chosen && styles.chosen,
              pressed && styles.pressed,
            ]}
            testID={`${testID}-${id}`}
          >
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              numberOfLines={1}
              style={[letters(12.5), { color: chosen ? TABLE.navy : '#C5CAEB' }]}
            >
              {names(id)}
            </Text>
          </Press>
        );
      })}
    </ScrollRow>
  );
}

/**
 * The radius of 22 is half the least height of 44, which makes the ends of a chip round.
 */
const styles = StyleSheet.create({
  row: { gap: 6 },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: '#FFFFFF24',
    borderRadius: 22,
    backgroundColor: '#171B40',
  },
  chosen: { borderColor: TABLE.cream, backgroundColor: TABLE.cream },
  pressed: { opacity: 0.8 },
});
