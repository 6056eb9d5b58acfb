import { AVATAR_COUNT } from '@/contracts/avatars';
import { cutName } from '@/contracts/names';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import { setupReducer } from '@/scorebook/engine/setup/reducer';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';

/** The phone's owner, or null while the profile has no name. */
export type Owner = { name: string; face: number } | null;

/**
 * Adds or removes players until their number fits the chosen game. An empty list begins with the
 * phone's owner, if the profile has a name.
 */
export function fitPlayers(setup: SheetSetupState, me: Owner): SheetSetupState {
  if (!setup.game) return setup;
  const { min, max } = GAME_SHAPES[setup.game].seats;
  const myName = cutName(me?.name ?? '');
  let fitted = setup;

  for (const { id } of setup.players.slice(max)) {
    fitted = setupReducer(fitted, { type: 'REMOVE_PLAYER', id });
  }
  for (let place = fitted.players.length; place < min; place += 1) {
    const player =
      place === 0 && me && myName
        ? { name: myName, face: me.face }
        : { name: '', face: (place * 7 + 3) % AVATAR_COUNT };
    fitted = setupReducer(fitted, { type: 'ADD_PLAYER', ...player });
  }

  const [first] = fitted.players;
  const isMine = myName !== '' && first.name === myName;
  if (!isMine || fitted.players.some((player) => player.me)) return fitted;
  return setupReducer(fitted, { type: 'SET_ME', id: first.id });
}
