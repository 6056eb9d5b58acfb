/*
 * Tests how a match is set up through functions that return a draft and leave the one they get
 * unchanged, so that `pairs` can be the shared starting point of several tests.
 */
import {
  chooseMode,
  draftSetup,
  drawTeams,
  emptyDraft,
  goBack,
  namesReady,
  renamed,
  seating,
  tapMember,
} from './draft';

/**
 * Three names gain one empty name, since pairs need four players. Both teams are still empty.
 */
const pairs = chooseMode(renamed(emptyDraft(), ['Rima', 'Sami', 'Lina']), 'teams');
const tapAll = (...players: number[]) => players.reduce(tapMember, pairs).teams;

test('a match in pairs has four names, which stay when the players change to a solo game', () => {
  expect(pairs).toMatchObject({ step: 'players', names: ['Rima', 'Sami', 'Lina', ''] });
  expect(chooseMode(goBack(pairs), 'solo').names).toHaveLength(4);
});

test.each([
  ['tapped players fill the first team first', [2, 0, 3], [[2, 0], [3]]],
  ['a second tap moves a player to the other team while it has room', [2, 0, 3, 2], [[0], [3, 2]]],
  [
    'a second tap takes a player out of their team when the other one is full',
    [2, 0, 3, 1, 0],
    [[2], [3, 1]],
  ],
])('%s', (_, taps, teams) => expect(tapAll(...taps)).toEqual(teams));

test('partners sit across from each other, and the second pair can change seats', () => {
  expect(draftSetup(pairs)).toBeNull();
  const drawn = drawTeams(pairs, [2, 0, 3, 1]);
  // Teams [2, 0] and [3, 1] alternate as 2, 3, 0, 1. Swapping turns the second pair into 1, 3,
  // which gives 2, 1, 0, 3.
  expect(seating(drawn)).toEqual([2, 3, 0, 1]);
  const swapped = { ...drawn, swapped: true };
  expect(draftSetup(swapped)).toEqual({ mode: 'teams', target: 101, order: [2, 1, 0, 3] });
  expect(tapMember(swapped, 0).swapped).toBe(false);
  // Even the same names clear the teams, so there is no seating.
  expect(seating(renamed(swapped, swapped.names))).toBeNull();
});

test.each([
  [['Rima', 'Sami'], true],
  [['Rima', ' rima '], false],
  [['Rima', '  '], false],
  [['Rima', 'x'.repeat(25)], false],
])('the names %j are ready: %s', (names, ready) => expect(namesReady(names)).toBe(ready));
