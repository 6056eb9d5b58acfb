/*
 * Checks how the player list is fitted to a chosen game, when the phone's owner may take the first
 * place, and under which name an evening lists them. Each case sends setup actions through the
 * real reducer, then looks at the players or at whether the same setup object came back.
 */
import { evening, guest } from '@/gatherings/test-gatherings';
import type { SetupAction } from '@/scorebook/engine/setup/reducer';
import { emptySetup, type SheetSetupState } from '@/scorebook/engine/setup/setup';
import { setupFor } from '@/scorebook/engine/test-sheets';
import { applyActions } from '@/scorebook/setup/step-props';

import { fitPlayers, type Owner, ownerAt, replaceOwner } from './fit-players';

const choose = (setup: SheetSetupState, game: 'trix' | 'uno' | 'other' | 'tarneeb', me: Owner) =>
  fitPlayers(applyActions(setup, { type: 'SET_GAME', game }), me).players;

test('a game starts with the players it needs, the owner of the phone first', () => {
  const me = { name: `  ${'م'.repeat(30)}`, face: 5 };
  // The spaces around the name are dropped before it is cut to 24 letters. The other faces follow
  // from the place: 1 * 7 + 3 = 10, then 17 and 24.
  expect(choose(emptySetup(), 'trix', me)).toMatchObject([
    { name: 'م'.repeat(24), face: 5, me: true },
    { name: '', face: 10 },
    { name: '', face: 17 },
    { name: '', face: 24 },
  ]);
  // Without an owner the first place gets face 0 * 7 + 3 = 3, and an empty name is not marked as
  // `me`.
  expect(choose(emptySetup(), 'other', null)).toEqual([
    { id: 'p0', name: '', face: 3 },
    { id: 'p1', name: '', face: 10 },
  ]);
});

test('when the game is changed, as many players stay as the new game allows', () => {
  const names = (game: 'uno' | 'tarneeb', players: number) =>
    choose(setupFor('other', { players }), game, { name: 'Amal', face: 1 }).map(
      ({ name, me }) => name + (me ? '!' : ''),
    );
  // Six players are cut to four from the end of the list, so the first ones keep their places.
  expect(names('tarneeb', 6)).toEqual(['Amal!', 'Basel', 'Carla', 'Dana']);
  expect(names('uno', 4)).toEqual(['Amal!', 'Basel', 'Carla', 'Dana']);
});

test('an owner who is known only later replaces the first player, unless that was changed', () => {
  const [rana, lina] = [
    { name: 'Rana', face: 7 },
    { name: 'Lina', face: 8 },
  ];
  const start = fitPlayers(applyActions(emptySetup(), { type: 'SET_GAME', game: 'trix' }), null);
  const named = replaceOwner(start, null, rana);
  expect(named.players[0]).toEqual({ id: 'p0', ...rana, me: true });
  expect(replaceOwner(named, rana, lina).players[0]).toEqual({ id: 'p0', ...lina, me: true });
  // With no game chosen there is no first player to replace.
  expect(replaceOwner(emptySetup(), null, rana)).toEqual(emptySetup());

  const changes: SetupAction[] = [
    { type: 'RENAME_PLAYER', id: 'p0', name: 'Samer' },
    { type: 'SET_FACE', id: 'p0', face: 20 },
    { type: 'RENAME_PLAYER', id: 'p2', name: 'rana' },
  ];
  // The first two changes edit the suggested player. The third puts the owner on the list already,
  // since 'rana' counts as the same spelling as 'Rana'.
  for (const change of changes) {
    const changed = applyActions(start, change);
    // `toBe` asks for the very same object, so that a refused replacement changes nothing.
    expect(replaceOwner(changed, null, rana)).toBe(changed);
  }
});

test.each([
  ['the second of two namesakes', ['محمد', 'محمد'], 'محمد', 'محمد 2'],
  ['who has added a family name for a namesake', ['محمد', 'محمد علي'], 'محمد', 'محمد علي'],
  ['who is listed with a family name', ['هدى', 'خالد الكبير'], 'خالد', 'خالد الكبير'],
  ['who has replied for two', ['محمد', 'هدى وكريم'], 'هدى الخطيب', 'هدى'],
  ['who has answered for the grandmother', ['محمد', 'أم خالد'], 'خالد', null],
  ['who has answered for the grandmother, too', ['خالد', 'أم خالد'], 'خالد', null],
])(
  'at an evening, players begin as the guest they are, and only then: %s',
  (_, names, usual, own) => {
    const guests = names.map((one, place) => guest(place + 10, { name: one }));
    const me = { name: usual, face: 3 };
    const expected = own === null ? me : { name: own, face: 10 };
    // In the last two cases the guest's name contains the usual name but means someone else, so
    // both the usual name and its face stay.
    expect(ownerAt(evening({ guests, myGuestId: guests[1].id }), me)).toEqual(expected);
    expect(ownerAt(null, me)).toBe(me);
  },
);
