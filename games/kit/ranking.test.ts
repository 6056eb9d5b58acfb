/*
 * Checks how players and teams are ranked, from shared places to empty lists. The outcomes are
 * joined into short strings, so that one comparison covers both the order and the places.
 */
import { placeOf, rankPlayers, rankTeams, selfLeads } from './ranking';

type Row = [id: string, score: number, place?: number, team?: 0 | 1];
/**
 * A place or team left out stays undefined, which is how a result without places looks to the
 * ranking.
 */
const results = (...rows: Row[]) =>
  rows.map(([id, score, place, team]) => ({ id, name: id, avatarId: 1, score, place, team }));

test.each([
  ['scores alone, ties keep their order', results(['a', 5], ['b', 10], ['c', 10]), 'b1 c1 a3'],
  ['places, whatever the scores', results(['a', 0, 2], ['b', 0, 1], ['c', 50, 3]), 'b1 a2 c3'],
  ['equal places, by score', results(['a', 3, 1], ['b', 7, 1], ['c', 9, 3]), 'b1 a1 c3'],
  ['one place missing: by score', results(['a', 1, 1], ['b', 4, 2], ['c', 9]), 'c1 b2 a3'],
  ['nobody', results(), ''],
])('the ranking of players: %s', (_, players, expected) => {
  // The copy is compared at the end, to show that ranking sorts a new list and leaves the given
  // one alone.
  const before = structuredClone(players);
  const ranked = rankPlayers(players).map((player) => player.id + placeOf(players, player));
  expect(ranked.join(' ')).toBe(expected);
  expect(players).toEqual(before);
});

// Expected teams read `id:score#place`. An empty team comes behind the last place: with places 1
// and 2 it gets 3. Without players there are no places, so both teams tie with score 0.
test.each([
  ['scores', results(['a', 8, undefined, 0], ['b', 12, undefined, 1]), '1:12#1 0:8#2', false],
  [
    'equal scores',
    results(['a', 12, undefined, 0], ['b', 12, undefined, 1]),
    '0:12#1 1:12#1',
    true,
  ],
  ['places', results(['a', 9, 3, 0], ['b', 2, 1, 1], ['c', 9, 2, 0]), '1:2#1 0:9#2', false],
  ['a shared place', results(['a', 2, 1, 0], ['b', 9, 1, 1]), '1:9#1 0:2#1', true],
  ['places, one team empty', results(['a', 0, 1, 1], ['b', 0, 2, 1]), '1:0#1 0:0#3', false],
  ['nobody', results(), '0:0#1 1:0#1', true],
])('the ranking of teams: %s', (_, players, expected, tied) => {
  const outcome = rankTeams(players);
  expect(outcome.teams.map(({ id, score, place }) => `${id}:${score}#${place}`).join(' ')).toBe(
    expected,
  );
  expect(outcome.tied).toBe(tied);
});

test('a player who shares the first place leads; neither a stranger does, nor one for whom the computer has played', () => {
  // `d` ties for the lead but is marked as a bot below, and `e` is not in the list.
  const [d] = results(['d', 10]);
  const players = [...results(['a', 10], ['b', 10], ['c', 5]), { ...d!, bot: true }];
  const leads = ['a', 'b', 'c', 'd', 'e'].map((selfId) => selfLeads({ players, selfId }));
  expect(leads).toEqual([true, true, false, false, false]);
});
