import { freeFace, suggestFace } from '@/contracts/avatars';
import { type Guest, playersAmong } from '@/contracts/guest';
import type { AsPlayer } from '@/contracts/names';

import { adultsNamed, countAdultsNamed } from './other-person';

/**
 * Returns the host and those who come, as players of a game on one phone. A couple often sends one
 * reply, so each person whom it names gets a player name and a face; the first one has that of the
 * reply. A mother who comes with "the kids" keeps the whole name, as at online tables.
 */
export function peopleAmong(guests: readonly Guest[]): AsPlayer<Guest>[] {
  const isAlone = ({ name }: Guest) => countAdultsNamed(name) === 1;
  const faces = guests.map(({ avatarId }) => avatarId);
  const company = guests.flatMap((guest) =>
    (isAlone(guest) ? [] : adultsNamed(guest.name)).map((name, place) => {
      if (place === 0) return { ...guest, name };
      const avatarId = freeFace(suggestFace(name), faces);
      faces.push(avatarId);
      return { ...guest, name, avatarId };
    }),
  );
  const places = new Map(guests.map(({ id }, place) => [id, place]));
  // Those who have replied alone come first, because they must keep the names under which the
  // service lists them: only their namesakes get a number.
  return playersAmong([...guests.filter(isAlone), ...company]).sort(
    (one, other) => places.get(one.id)! - places.get(other.id)!,
  );
}
