/*
 * Checks how the table's settings follow from a series of changes, how a preset is recognised and
 * when a lobby can start. The changes run through `changeColorTable` one after another, so each
 * sees the result of those before it.
 */
import { COLOR_CLASSIC_RULES } from '@/cards/colors/rules';
import { roomColorTable } from '@/contracts/table/color-cards';

import {
  changeColorTable,
  COLOR_DEFAULT_TABLE,
  colorLobbyReady,
  type ColorTableChange,
  presetOf,
  rulesOn,
} from './settings';

const change = (...changes: ColorTableChange[]) =>
  changes.reduce(changeColorTable, COLOR_DEFAULT_TABLE);

test('stacking draw cards and challenging a +4 exclude each other', () => {
  const challenged = change({ flag: 'challenge', on: true });
  // Stacking is on by default and goes off with this change. The flags come in the order of
  // `COLOR_FLAGS`, not in the order of the changes.
  expect(rulesOn(challenged.rules)).toEqual(['challenge', 'lastCardCall']);
  expect(presetOf(challenged.rules)).toBeNull();
  const stacked = changeColorTable(challenged, { flag: 'stacking', on: true });
  expect(stacked).toEqual(COLOR_DEFAULT_TABLE);
  // The exclusion works only when a rule is switched on: switching stacking off does not bring the
  // challenge back, so both can be off.
  const neither = changeColorTable(stacked, { flag: 'stacking', on: false });
  expect(rulesOn(neither.rules)).toEqual(['lastCardCall']);
});

test('a preset changes the rules and nothing else', () => {
  const own = change({ partners: true }, { bots: 'expert' }, { preset: 'classic' });
  expect(own).toEqual({ rules: COLOR_CLASSIC_RULES, partners: true, bots: 'expert' });
  expect(presetOf(own.rules)).toBe('classic');
  expect(presetOf(changeColorTable(own, { preset: 'default' }).rules)).toBe('default');
});

test('the other settings do not touch the house rules, and can be set back', () => {
  const changed = change({ target: 100 }, { scoring: 'award' }, { partners: true });
  // `parse` throws if the changed table does not fit the contract, so this checks its validity as
  // well as its values.
  expect(roomColorTable.parse(changed)).toEqual({
    ...COLOR_DEFAULT_TABLE,
    rules: { ...COLOR_DEFAULT_TABLE.rules, target: 100, scoring: 'award' },
    partners: true,
  });
  const back = [{ target: null }, { scoring: 'penalties' }, { partners: false }] as const;
  expect(back.reduce(changeColorTable, changed)).toEqual(COLOR_DEFAULT_TABLE);
});

test('two players can start, but a game in pairs needs four', () => {
  const two = ['a', 'b', null, null];
  expect(colorLobbyReady(two, false)).toEqual({ seated: 2, ready: true, missing: 0 });
  // Pairs need all four seats: 4 − 2 = 2 players are missing. Without pairs the same two are
  // enough.
  expect(colorLobbyReady(two, true)).toEqual({ seated: 2, ready: false, missing: 2 });
  expect(colorLobbyReady([null, null, null, null], false).missing).toBe(2);
});
