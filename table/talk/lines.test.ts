/*
 * Checks that the lines of each language match in number, place and slots, with Arabic as the
 * model. It also checks that lines are short and unique within a language, and that each situation
 * has a line without slots.
 */
import { PERSONAS } from '@/contracts/computer-players';
import { LOCALES, type Locale } from '@/contracts/locales';

import { lineSlots, SLOT, TALK_LINES } from './lines';
import type { Line } from './lines/en';
import { SITUATION_SLOTS, SITUATIONS } from './situations';

/** How many lines have one form for men and one for women. Other languages have none. */
const PAIRS: Partial<Record<Locale, number>> = { ar: 9, fr: 6 };

/**
 * Gives the slots of each form of a line, sorted because word order differs between languages. A
 * plain string and a pair of forms are handled alike.
 */
const places = (line: Line) =>
  [line].flat().map((text) => [...text.matchAll(SLOT)].map(([place]) => place).sort());

test.each(LOCALES)('%s has the same line in the same place as every other language', (locale) => {
  const texts: string[] = [];
  let pairs = 0;

  for (const kind of SITUATIONS) {
    const lines = TALK_LINES[locale][kind];
    expect(lines.all).toHaveLength(6);
    for (const group of ['all', ...PERSONAS] as const) {
      const own = lines[group] ?? [];
      const arabic = TALK_LINES.ar[kind][group] ?? [];
      expect([kind, group, own.length]).toEqual([kind, group, arabic.length]);

      own.forEach((line, place) => {
        const slots = places(line);
        const model = places(arabic[place]!)[0];
        for (const form of slots)
          expect([kind, group, place, form]).toEqual([kind, group, place, model]);
        expect(SITUATION_SLOTS[kind]).toEqual(expect.arrayContaining(lineSlots(line)));
        if (typeof line !== 'string') pairs += 1;
        texts.push(...[line].flat());
      });
    }
    // A player may have no name, and a count may be unknown: something must be left to say.
    expect(lines.all.some((line) => lineSlots(line).length === 0)).toBe(true);
  }

  expect(pairs).toBe(PAIRS[locale] ?? 0);
  // Braces that remain after the known slots are removed reveal a misspelt slot.
  expect(texts.filter((text) => text.length > 48 || /[{}]/.test(text.replace(SLOT, '')))).toEqual(
    [],
  );
  expect(texts.filter((text, place) => texts.indexOf(text) !== place)).toEqual([]);
});
