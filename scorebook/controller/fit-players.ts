import { AVATAR_COUNT, avatarIndexFromId } from '@/contracts/avatars';
import type { Gathering } from '@/contracts/gathering';
import { cutName, isSameSpelling } from '@/contracts/names';
import { isNamedInBoth } from '@/gatherings/rules/other-person';
import { peopleAmong } from '@/gatherings/rules/people-among';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import { setupReducer } from '@/scorebook/engine/setup/reducer';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';

type Player = { name: string; face: number };

/** The phone's owner, or null while the profile has no name. */
export type Owner = Player | null;

/**
 * Returns the phone's owner as this evening lists them, so that all their wins are added up under one
 * name. They keep their usual name if the reply from this phone does not name them.
 */
export function ownerAt(evening: Gathering | null, me: Owner): Owner {
  if (!evening || !me) return me;
  const own = peopleAmong(evening.guests).find(
    ({ id, reply }) => id === evening.myGuestId && isNamedInBoth(reply, me.name),
  );
  return own ? { name: own.name, face: avatarIndexFromId(own.avatarId) } : me;
}

/** Returns the first player as the app suggests them. The others have no name yet. */
function firstPlayer(me: Owner): Player {
  const name = cutName(me?.name ?? '');
  return me && name ? { name, face: me.face } : { name: '', face: faceAt(0) };
}

const isSame = (one: Player, other: Player): boolean =>
  one.name === other.name && one.face === other.face;

const faceAt = (place: number): number => (place * 7 + 3) % AVATAR_COUNT;

/**
 * Adds or removes players until their number fits the chosen game. An empty list begins with the
 * phone's owner, if the profile has a name.
 */
export function fitPlayers(setup: SheetSetupState, me: Owner): SheetSetupState {
  if (!setup.game) return setup;
  const { min, max } = GAME_SHAPES[setup.game].seats;
  let fitted = setup;

  for (const { id } of setup.players.slice(max)) {
    fitted = setupReducer(fitted, { type: 'REMOVE_PLAYER', id });
  }
  for (let place = fitted.players.length; place < min; place += 1) {
    const player = place === 0 ? firstPlayer(me) : { name: '', face: faceAt(place) };
    fitted = setupReducer(fitted, { type: 'ADD_PLAYER', ...player });
  }
  return markOwner(fitted, me);
}

/**
 * Puts the phone's owner in place of the first player when the profile changes from `before` to `me`,
 * unless that player's name or face was edited, or the owner's name is on the list already.
 */
export function replaceOwner(setup: SheetSetupState, before: Owner, me: Owner): SheetSetupState {
  const [first] = setup.players;
  const [old, now] = [firstPlayer(before), firstPlayer(me)];
  if (!first || !isSame(first, old) || isSame(old, now) || !now.name) return setup;
  const { id } = first;
  const isListed = setup.players.slice(1).some(({ name }) => isSameSpelling(name, now.name));
  if (isListed) return setup;
  const renamed = setupReducer(setup, { type: 'RENAME_PLAYER', id, name: now.name });
  return markOwner(setupReducer(renamed, { type: 'SET_FACE', id, face: now.face }), me);
}

/** Marks the first player as the phone's owner if they have the same name and no player is marked. */
function markOwner(setup: SheetSetupState, me: Owner): SheetSetupState {
  const [{ id, name }] = setup.players;
  const isMine = name !== '' && name === firstPlayer(me).name;
  if (!isMine || setup.players.some((player) => player.me)) return setup;
  return setupReducer(setup, { type: 'SET_ME', id });
}
