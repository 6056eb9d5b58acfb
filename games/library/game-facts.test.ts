/*
 * Checks that the facts about each game, the order of the tiles, the titles and the hints all name
 * the same games, so that a game added in one place and forgotten in another makes a test fail.
 * The labels for players and minutes are compared as exact strings, with the invisible characters
 * around their numbers.
 */
import { icons } from '@/packages/ui/pictures';

import { catalog, catalogEntry } from './catalog';
import {
  countGames,
  GAME_FACTS,
  type GridTile,
  gridTiles,
  minutesLabel,
  playersLabel,
} from './game-facts';
import { catalogHints } from './hints';
import { SITUATIONS } from './tile';

test('where no table can be played alone, only these tiles are missing, and every game counts', () => {
  const isTableForOne = ({ open }: GridTile) => open.kind === 'solo';
  for (const situation of SITUATIONS) {
    const all = gridTiles(situation, { soloTables: true });
    // Card tables are the one source of tiles that open with kind 'solo', so the flag can change
    // nothing in the other two tabs.
    expect(all.some(isTableForOne)).toBe(situation === 'solo');
    const others = all.filter((tile) => !isTableForOne(tile));
    expect(gridTiles(situation, { soloTables: false })).toEqual(others);
  }
  const counts = [true, false].map((soloTables) => countGames({ soloTables }));
  // The three card games leave the solo tab without solo tables, but their phones variant still
  // counts them.
  expect(counts).toEqual([GAME_FACTS.length, GAME_FACTS.length]);
});

test.each(SITUATIONS)('the tab "%s" offers every game that can be played that way', (situation) => {
  const offered = gridTiles(situation, { soloTables: true }).map(({ id }) => id);
  const playable = GAME_FACTS.filter(({ variants }) => variants[situation]).map(({ id }) => id);
  // Both lists are sorted, since a tab has an order of its own; a game listed twice in a tab would
  // still fail here.
  expect(offered.sort()).toEqual(playable.sort());
});

test('every game that has a title can be played in some way', () => {
  const playable = GAME_FACTS.map(({ id }) => id as string);
  // The entry suggest has a title but no facts, so it is left out before comparing.
  const titled = catalog.map(({ id }) => id).filter((id) => id !== 'suggest');
  expect(playable.sort()).toEqual(titled.sort());
});

test('every tile has a title, a picture of its own and a hint in five languages', () => {
  for (const { id } of SITUATIONS.flatMap((each) => gridTiles(each, { soloTables: true }))) {
    const { icon, titles } = catalogEntry(id)!;
    expect(icons).toHaveProperty([icon]);
    expect(Object.values(titles).filter(Boolean)).toHaveLength(5);
    // Some languages may share a hint, but at least three of the five must differ, and four for
    // ludo.
    expect(new Set(catalogHints[id]).size).toBeGreaterThan(id === 'ludo' ? 3 : 2);
    expect(catalogHints[id]).toHaveLength(5);
  }
  const shared = catalog.filter(({ icon }) => !icon.startsWith('game-')).map(({ id }) => id);
  expect(shared).toEqual(['scoreboard', 'tawla', 'suggest']);
});

test('the numbers of players and minutes keep their order in Arabic', () => {
  expect(playersLabel([1, 1], 'en')).toBe('Just you');
  expect(playersLabel([2, 2], 'en')).toBe('\u20662\u2069 players');
  expect(playersLabel([3, 8], 'ar')).toBe('\u20663–8\u2069 لاعبين');
  expect(minutesLabel([45, 90], 'fr')).toBe('\u206645–90\u2069 min');
  // The upper end of the range picks the Arabic word: 5 and 15 take different forms.
  expect(minutesLabel([3, 5], 'ar')).toBe('\u20663–5\u2069 دقايق');
  expect(minutesLabel([5, 15], 'ar')).toBe('\u20665–15\u2069 دقيقة');
  expect(minutesLabel(null, 'en')).toBe('');
});
