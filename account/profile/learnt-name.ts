import { z } from 'zod';

/** The name is kept in a store for short texts. */
const MOST_GUESTS = 20;

/**
 * A name that the profile only has because the user has replied or invited with it. Once the user
 * chooses another one for the profile, this no longer counts.
 */
const learntName = z.object({
  name: z.string(),
  /** The ids that the user has as a guest or host of the gatherings with this name. */
  guests: z.array(z.string()),
});
export type LearntName = z.infer<typeof learntName>;

export function readLearntName(text: string | null): LearntName | null {
  try {
    return learntName.parse(JSON.parse(text ?? 'null'));
  } catch {
    return null;
  }
}

/**
 * Returns what the profile knows after reading the user's name at a gathering. Only a name that was
 * corrected there replaces the profile's: another gathering may know the user as "The Khatibs".
 */
export function followName(
  learnt: LearntName | null,
  profileName: string,
  { id, name }: { id: string; name: string },
): LearntName | null {
  if (profileName.trim() === '') return { name, guests: [id] };
  if (learnt?.name !== profileName) return null;
  const isKnown = learnt.guests.includes(id);
  if (isKnown) return name === profileName ? learnt : { name, guests: [id] };
  if (name !== profileName) return learnt;
  return { name, guests: [...learnt.guests, id].slice(-MOST_GUESTS) };
}
