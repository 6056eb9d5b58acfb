import { z } from 'zod';

import { AVATAR_COUNT } from '@/contracts/avatars';

import { savedId, whole } from './fields';
import { areDistinct, playerName } from './names';
import { isSameList } from './same-list';

/** A player as the setup of a game names them; `face` is the picture's index. */
export type Player = { name: string; face: number };

const face = whole(0, AVATAR_COUNT - 1);

export const rosterEntry = z.strictObject({ id: savedId, name: z.string(), face });
export type RosterEntry = z.infer<typeof rosterEntry>;

export const namesOf = (players: readonly { name: string }[]) => players.map(({ name }) => name);

export type RosterRule = {
  min: number;
  max: number;
  /** `countSymbols` for a game that counts so. */
  lengthOf?: (name: string) => number;
  namesMayRepeat?: boolean;
};

/** The players with their names in saved form. Who cannot play together fails "invalid_roster". */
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

/** Fails on a stored roster that no start of a game could have written. */
export function expectSavedRoster(
  { id, roster }: { id: string; roster: readonly RosterEntry[] },
  rule: RosterRule,
): void {
  const asEntered = isSameList(namesOf(normalPlayers(roster, rule)), namesOf(roster));
  if (!asEntered || !areDistinct([id, ...roster.map((entry) => entry.id)])) {
    throw new Error('invalid_roster');
  }
}
