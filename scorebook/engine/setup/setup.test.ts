/*
 * Pins down how a new game is set up, from the empty state to a finished sheet. The tests run
 * actions through the reducer and compare the steps, teams and seats that follow; later ones hand
 * such states to the step check and to sheet creation. A refused action must return the very same
 * object, which `toBe` checks, because the tap on a team member detects a refusal by identity.
 */
import type { SheetGame } from '@/contracts/results';
import type { RoundInput } from '@/scorebook/engine/round';
import {
  after,
  AT,
  ID,
  newSheet,
  played,
  setupFor,
  type TableOptions,
} from '@/scorebook/engine/test-sheets';

import { checkStep } from './check-step';
import { createSheet } from './create-sheet';
import { setupReducer, type SetupAction } from './reducer';
import { rematchSetup } from './rematch';
import { resolveSeats, startSeat } from './seats';
import {
  emptySetup,
  nextSetupStep,
  previousSetupStep,
  setupDots,
  setupSteps,
  type SheetSetupState,
} from './setup';
import { tapTeamMember } from './tap-team-member';
import { shuffledOrder } from './teams';

const fold = (setup: SheetSetupState, ...actions: SetupAction[]) =>
  actions.reduce(setupReducer, setup);

test('the steps follow the game and the mode', () => {
  const cases: [SheetGame, TableOptions, string][] = [
    ['trix', { mode: 'solo' }, 'game mode players seats rules'],
    ['trix', { mode: 'teams' }, 'game mode players teams seats rules'],
    ['tarneeb', {}, 'game players teams seats rules'],
    ['uno', {}, 'game players rules'],
    ['other', { mode: 'teams' }, 'game mode players teams rules'],
  ];
  for (const [game, options, steps] of cases) {
    expect(setupSteps(setupFor(game, options)).join(' ')).toBe(steps);
  }
  // Without a game there is just one step, so both neighbours fall outside the list and become
  // null.
  const start = emptySetup();
  expect([previousSetupStep(start), nextSetupStep(start)]).toEqual([null, null]);
  expect(setupDots(start)).toEqual(['game', 'mode', 'players', 'teams', 'seats']);

  expect(fold(start, { type: 'SET_GAME', game: 'chess' as SheetGame })).toBe(start);
  const other = fold(start, { type: 'SET_GAME', game: 'other' });
  expect([previousSetupStep(other), other.step, nextSetupStep(other)]).toEqual([
    'game',
    'mode',
    'players',
  ]);
  // While the mode is open, the dots include teams because this game allows them. Seats are
  // absent, as the game has no first turn.
  expect(setupDots(other)).toEqual(['game', 'mode', 'players', 'teams']);
  expect(fold(other, { type: 'GO', step: 'teams' })).toBe(other);
  // Null proves that the jump to the rules took place: from the mode step, the next one would be
  // players.
  expect(nextSetupStep(fold(other, { type: 'GO', step: 'rules' }))).toBeNull();
});

test('a new player gets the id of a player who was removed', () => {
  // Eight players use up `PLAYER_IDS`, so a ninth is refused.
  const full = setupFor('other', { players: 8 });
  expect(fold(full, { type: 'ADD_PLAYER' })).toBe(full);
  // Removing p2 frees its id for Zein. The face 99 is not kept: the new player ends up with 3,
  // after p3 has changed to 2.
  const added = fold(
    full,
    { type: 'SET_START', seat: 2 },
    { type: 'REMOVE_PLAYER', id: 'p2' },
    { type: 'SET_FACE', id: 'p3', face: 2 },
    { type: 'ADD_PLAYER', name: 'Zein', face: 99 },
    { type: 'SET_ME', id: 'p2' },
  );
  expect(added.players.at(-1)).toEqual({ id: 'p2', name: 'Zein', face: 3, me: true });
  expect(fold(added, { type: 'SET_ME', id: 'p0' }).players.filter(({ me }) => me)).toHaveLength(1);

  // When the player who was to start leaves, no start is stored, and the start seat falls back to
  // 0.
  const trix = fold(setupFor('trix', { start: 2 }), { type: 'REMOVE_PLAYER', id: 'p2' });
  expect([trix.startId, startSeat(trix)]).toEqual([null, 0]);
});

test('partners sit across from each other, and a tap moves a player to the other team', () => {
  const four = setupFor('tarneeb');
  expect(four.teams).toEqual([
    ['p0', 'p2'],
    ['p1', 'p3'],
  ]);
  expect(resolveSeats(four)).toEqual(['p0', 'p1', 'p2', 'p3']);
  // Team 1 already has two players, the limit here, so a plain assignment is refused.
  expect(fold(four, { type: 'ASSIGN_TEAM', id: 'p2', team: 1 })).toBe(four);
  // The tap trades instead: p2 has index 1 in its team, so its partner is index 1 of the other,
  // p3. That player is taken out first to make room.
  expect(tapTeamMember(four, 'p2').teams).toEqual([
    ['p0', 'p3'],
    ['p1', 'p2'],
  ]);
  const swapped = fold(four, { type: 'SWAP_SEATS', a: 0, b: 3 });
  expect(swapped.seats).toEqual(['p3', 'p1', 'p2', 'p0']);
  // Seats chosen by hand are dropped once the teams change, and follow from the teams again.
  expect(tapTeamMember(swapped, 'p1').seats).toBeNull();

  const five = fold(setupFor('other', { mode: 'teams', players: 5 }), {
    type: 'DRAW_TEAMS',
    order: [4, 0, 3, 1, 2],
  });
  // The first three of the drawn order form team 0, so an odd player goes there.
  expect(five.teams).toEqual([
    ['p4', 'p0', 'p3'],
    ['p1', 'p2'],
  ]);
  // Seats alternate between the teams until the shorter one runs out: p4, p1, p0, p2, then p3.
  expect(resolveSeats(five)).toEqual(['p4', 'p1', 'p0', 'p2', 'p3']);
  expect(tapTeamMember(five, 'p0').teams[1]).toEqual(['p1', 'p2', 'p0']);
  const out = fold(five, { type: 'ASSIGN_TEAM', id: 'p4', team: null });
  // A player without a team is seated last.
  expect(resolveSeats(out)).toEqual(['p0', 'p1', 'p3', 'p2', 'p4']);
  // A player without a team tries team 0 first, and team 1 only if that is refused.
  expect(tapTeamMember(out, 'p4').teams[0]).toEqual(['p0', 'p3', 'p4']);
  // An order that repeats 0 and lacks 4 is refused.
  expect(fold(five, { type: 'DRAW_TEAMS', order: [0, 0, 1, 2, 3] })).toBe(five);
  const solo = setupFor('other');
  expect(tapTeamMember(solo, 'p0')).toBe(solo);

  expect(shuffledOrder(4, () => 0)).toEqual([1, 2, 3, 0]);
  expect(shuffledOrder(0)).toEqual([]);
});

test('each step of the setup says what is missing', () => {
  // Renames p0, p1 and so on by position; players beyond the given names keep theirs.
  const named = (...names: string[]) =>
    names.reduce(
      (setup, name, index) => fold(setup, { type: 'RENAME_PLAYER', id: `p${index}`, name }),
      setupFor('tarneeb'),
    );
  const three = fold(named('Amal', ' amal '), { type: 'REMOVE_PLAYER', id: 'p3' });
  // Both players with the same name are marked, not just the second. Case and outer spaces make no
  // difference.
  const taken = { p0: 'taken', p1: 'taken' };
  const noStart = { ...setupFor('trix'), startId: null };
  // Too few players outranks a name clash as the issue, yet the names are still reported. A name
  // of spaces and an invisible direction mark counts as missing.
  const cases: [SheetSetupState, Parameters<typeof checkStep>[1], object][] = [
    [emptySetup(), 'game', { ok: false, issue: null }],
    [emptySetup(), 'players', { ok: false, issue: null }],
    [named(), 'players', { ok: true, issue: null, names: {} }],
    [named('Amal', ' amal '), 'players', { ok: false, issue: 'names', names: taken }],
    [named(' \u200f '), 'players', { ok: false, issue: 'names', names: { p0: 'missing' } }],
    [three, 'players', { ok: false, issue: 'players', names: taken }],
    [three, 'teams', { ok: false, issue: 'teams' }],
    [noStart, 'seats', { ok: false, issue: 'start' }],
    [setupFor('trix'), 'teams', { ok: true }],
    [setupFor('uno'), 'seats', { ok: true }],
  ];
  for (const [setup, step, check] of cases) expect(checkStep(setup, step)).toMatchObject(check);
});

test('a sheet is created only from a valid setup', () => {
  const teams = setupFor('tarneeb');
  const add: SetupAction = { type: 'ADD_PLAYER', name: 'Zein' };
  // The spread cases write states directly, without going through the reducer. A fifth trix
  // player, in contrast, is accepted by the reducer and refused only here.
  const cases: [SheetSetupState, string][] = [
    [emptySetup(), 'game'],
    [{ ...teams, mode: 'solo' }, 'mode'],
    [fold(setupFor('trix'), add), 'players'],
    [fold(teams, { type: 'RENAME_PLAYER', id: 'p1', name: 'AMAL' }), 'names'],
    [fold(teams, { type: 'SET_TEAM_NAME', team: 0, name: 'x'.repeat(41) }), 'names'],
    [{ ...teams, players: teams.players.map((one) => ({ ...one, me: true })) }, 'me'],
    [{ ...teams, players: teams.players.map((one) => ({ ...one, face: 42 })) }, 'faces'],
    [{ ...teams, players: teams.players.map((one) => ({ ...one, id: 'p0' })) }, 'shape'],
    [fold(teams, { type: 'ASSIGN_TEAM', id: 'p1', team: null }), 'teams'],
    [fold(teams, { type: 'SWAP_SEATS', a: 0, b: 1 }), 'seats'],
    [{ ...setupFor('other'), startId: 'p0' }, 'start'],
    [{ ...teams, rules: null }, 'rules'],
  ];
  for (const [setup, error] of cases) {
    expect(createSheet(setup, { id: ID, at: AT })).toEqual({ ok: false, error });
  }
  expect(createSheet(teams, { id: 'x', at: AT })).toEqual({ ok: false, error: 'shape' });

  const blank = fold(teams, { type: 'SET_TEAM_NAME', team: 0, name: '  ' });
  const origin = 'elsewhere' as SheetSetupState['origin'];
  // Creation fills in what it can: an unknown origin becomes `games`, a missing start becomes seat
  // 0, a blank team name becomes null and the id loses its capitals.
  const created = createSheet(
    { ...blank, startId: null, origin },
    { id: ID.toUpperCase(), at: AT },
  );
  expect(created).toMatchObject({
    ok: true,
    sheet: {
      id: ID,
      origin: 'games',
      start: 0,
      teams: [{ name: null, seats: [0, 2] }, { seats: [1, 3] }],
    },
  });
});

test('a rematch has the same players, teams and rules', () => {
  const free: RoundInput = { kind: 'free', facts: { points: [1, 2, 3, 4] } };
  const other = after(played(newSheet('other'), free), { type: 'endEarly' });
  const named = after(newSheet('tarneeb', { start: 3 }), {
    type: 'renameTeam',
    team: 0,
    name: 'Lions',
  });
  // The number is the expected start: tarneeb keeps seat 3, while trix goes back to 0.
  const starts: [ReturnType<typeof newSheet>, number][] = [
    [newSheet('trix', { start: 3, mode: 'teams' }), 0],
    [named, 3],
    [other, 0],
  ];
  for (const [sheet, start] of starts) {
    const created = createSheet(rematchSetup(sheet), { id: ID, at: AT });
    const { players, teams, rules } = sheet;
    // An empty array matches only an empty array, so this also proves that no rounds are carried
    // over.
    expect(created).toMatchObject({
      ok: true,
      sheet: { players, teams, rules, start, rounds: [] },
    });
  }
  // The sheet stores start 0, but the setup must say null: creation refuses a start player in this
  // game.
  expect(rematchSetup(other).startId).toBeNull();
});
