import { z } from 'zod';

import { AVATAR_COUNT } from '@/contracts/avatars';

import { savedId, whole } from './fields';
import { areDistinct, playerName } from './names';
import { isSameList } from './same-list';

/** A player as entered in the setup of a game; `face` is the index of their avatar. */
export type Player = { name: string; face: number };

/** Adds to each player's name the face that was chosen for their seat. */
export const addFaces = (names: readonly string[], faces: readonly number[]): Player[] =>
  names.map((name, seat) => ({ name, face: faces[seat] ?? seat }));

const face = whole(0, AVATAR_COUNT - 1);

export const rosterEntry = z.strictObject({ id: savedId, name: z.string(), face });
export type RosterEntry = z.infer<typeof rosterEntry>;

export const namesOf = (players: readonly { name: string }[]) => players.map(({ name }) => name);

export type RosterRule = {
  min: number;
  max: number;
  /** How to measure a name, for example with `countSymbols`. By default, its `length` counts. */
  lengthOf?: (name: string) => number;
  namesMayRepeat?: boolean;
};

/**
 * Returns the players with their names as they are saved, or fails with "invalid_roster" if they
 * cannot play together.
 */
export function normalPlayers(players: readonly Player[], rule: RosterRule): Player[] {
  const normal = players.map((player) => {
    const name = playerName(player.name, rule.lengthOf);
    if (name === null || !face.safeParse(player.face).success) throw new Error('invalid_roster');
    return { name, face: player.face };
  });
  const fit =
    normal.length >= rule.min &&
    normal.length <= rule.max &&
    (rule.namesMayRepeat || areDistinct(namesOf(normal)));
  if (!fit) throw new Error('invalid_roster');
  return normal;
}

/** Fails if a stored roster cannot come from the start of a game. */
export function expectSavedRoster(
  { id, roster }: { id: string; roster: readonly RosterEntry[] },
  rule: RosterRule,
): void {
  const asEntered = isSameList(namesOf(normalPlayers(roster, rule)), namesOf(roster));
  if (!asEntered || !areDistinct([id, ...roster.map((entry) => entry.id)])) {
    throw new Error('invalid_roster');
  }
}
