/*
 * Checks how a label leads to a picture and a picture to a label, with the real options from
 * `options.ts`. The item functions return new objects, so `NEW_ITEM` can be the starting point
 * more than once.
 */
import { chooseLook, itemInput, NEW_ITEM, typeLabel } from './new-item';
import { bringOptions, suggestBringOption } from './options';

// "iced tea" also contains "ice", so this row depends on tea coming before ice in `bringOptions`.
// "كرز" contains "رز", but that synonym counts only as a whole word.
test.each([
  ['iced tea', 'tea'],
  ['رز أبيض', 'rice'],
  ['الرز واللحم', 'rice'],
  ['كرز', undefined],
  ['ميّ باردة', 'water'],
  ['تلج', 'ice'],
  ['أرز', 'rice'],
  ['ارز بحليب', 'rice'],
  ['Käsekuchen', 'cake'],
  ['cafe', 'coffee'],
  ['balloons', undefined],
])('the picture for "%s" is %s', (label, look) => {
  expect(suggestBringOption(label)?.id).toBe(look);
});

test('the picture and the label suggest each other, but never replace what the user has chosen', () => {
  // Relies on bread and cake being the first two options of the picker.
  const [bread, cake] = bringOptions;
  const named = chooseLook(chooseLook(NEW_ITEM, bread!, 'en'), cake!, 'en');
  expect(named).toMatchObject({ label: 'Cake', look: cake });

  // The look stays cake because it was chosen by hand. From here on the label counts as typed, so
  // choosing bread below keeps "Pizza".
  const typed = typeLabel(named, 'Pizza');
  expect(typed).toMatchObject({ label: 'Pizza', look: cake });
  expect(itemInput(chooseLook(typed, bread!, 'en'))).toEqual({
    label: 'Pizza',
    appearance: 'bread',
    icon: 'bread',
    mode: 'single',
  });
  // Without a choice by hand, the same label does change the look.
  expect(typeLabel(NEW_ITEM, 'Pizza').look.id).toBe('pizza');
});
