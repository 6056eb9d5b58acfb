/*
 * Offers the host a few foods as chips, each with an amount for the given number of people. The
 * labels on the list go into `suggestFood`, and each item it returns becomes one chip. A tap turns
 * the food into an input in the current language and hands it to `onAdd`, together with an id made
 * when the component was mounted. Only a successful add raises the counter, which then drives both
 * the scrolling and the staying in view.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { BringItem, CreateBringInput } from '@/contracts/bring';
import type { Locale, Template } from '@/contracts/locales';
import { fillOne } from '@/gatherings/copy/words';
import { ArtIcon, Heading, Note, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useStayInView } from '@/packages/ui/use-stay-in-view';
import { randomUuid } from '@/platform/random-uuid';

import { foodSuggestionCopy } from './copy';
import { suggestFood, toBringInput } from './food';
import { FOOD_ITEMS, type FoodItem } from './food-items';
import { formatFoodAmount, formatFoodHint, formatFoodPeople } from './food-words';

/**
 * Handed to `suggestFood` as its limit at each render, so a changed list may bring up other chips.
 */
const FOOD_CHIPS = 6;

type FoodChipsProps = {
  lang: Locale;
  template: Template;
  people: number;
  /** The items that are already on the list. */
  listed: BringItem[];
  /**
   * While true, all chips are dimmed and take no taps.
   */
  busy: boolean;
  /** Returns whether the item is on the list now. */
  onAdd: (input: CreateBringInput, id: string) => Promise<boolean>;
};

/**
 * Suggests food to the host. Each tap adds a card to the list above, and other people's answers
 * make it longer, too: the suggestions stay in sight, so that the next one is a single tap.
 */
export function FoodChips({ lang, template, people, listed, busy, onAdd }: FoodChipsProps) {
  /**
   * The item id of each suggestion, made once: sent again under its id, an item is not listed
   * twice.
   */
  const [ids] = useState(() => new Map(Object.keys(FOOD_ITEMS).map((id) => [id, randomUuid()])));
  // Counts successful adds only. At 0 the scroll step is null, so opening the screen does not
  // count as a step.
  const [added, setAdded] = useState(0);
  const chips = useRef<View>(null);
  // The second argument is `false` until the first successful add and the `listed` array after it,
  // so from then on a new array from other people's answers reaches the hook, too.
  useStayInView(chips, added > 0 && listed);
  const labels = listed.map(({ label }) => label);
  const items = suggestFood(template, { labels, limit: FOOD_CHIPS });
  // This return must stay below the hooks: React needs the same hooks in the same order at each
  // render, also in one that draws nothing.
  if (items.length === 0) return null;

  // After a false answer the food keeps its id, so a second tap sends the same item again and not
  // a new one. The `!` relies on `item.id` being a key of `FOOD_ITEMS`, from which the map was
  // filled.
  const add = async (item: FoodItem) => {
    if (await onAdd(toBringInput(item, lang), ids.get(item.id)!)) setAdded((count) => count + 1);
  };
  const words = foodSuggestionCopy[lang];
  return (
    <ScrollIntoView step={added || null} style={styles.block}>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-sparkle" size={32} />
        <Heading lang={lang} small>
          {words.title}
        </Heading>
      </View>
      <Note lang={lang}>{`${formatFoodPeople(lang, people)} · ${words.hint}`}</Note>
      <View collapsable={false} ref={chips} style={[styles.chips, lineStyle(lang)]}>
        {items.map((item) => {
          const name = item.names[lang];
          // Used only in the label for screen readers; the visible line below the name comes from
          // `formatFoodAmount`.
          const hint = formatFoodHint(lang, item, people);
          return (
            <Press
              aria-label={fillOne(fillOne(words.add, 'name', name), 'hint', hint)}
              disabled={busy}
              key={item.id}
              onPress={() => void add(item)}
              role="button"
              style={({ pressed }) => [
                styles.chip,
                lineStyle(lang),
                (pressed || busy) && styles.dimmed,
              ]}
            >
              <ArtIcon name={`bring-${item.appearance}`} size={32} />
              <View style={styles.texts}>
                <Text style={[styles.name, textStyle(lang)]}>{`+ ${name}`}</Text>
                <Note lang={lang}>{formatFoodAmount(lang, item, people)}</Note>
              </View>
            </Press>
          );
        })}
      </View>
    </ScrollIntoView>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8 },
  chips: { flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  dimmed: { opacity: 0.55 },
  texts: { flexShrink: 1 },
  name: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: palette.cream },
});
