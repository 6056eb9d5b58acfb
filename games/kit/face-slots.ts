import { avatarIdFromIndex, avatarIndexFromId, suggestAvatar } from '@/contracts/avatars';

/**
 * The face of one player at this phone, as an index into the avatars. While `chosen` is true, it
 * does not change with the typed name.
 */
export type FaceSlot = { face: number; chosen: boolean };

export type FaceChange =
  | { type: 'set'; slot: number; face: number }
  | { type: 'suggest'; slot: number; name: string }
  | { type: 'reset'; slot: number }
  | { type: 'remove'; slot: number };

const freshSlot = (slot: number): FaceSlot => ({ face: slot, chosen: false });

/** Gives the first seat the face of the phone's owner, if it is known. */
export function startingSlots(owner?: number): FaceSlot[] {
  const slots = Array.from({ length: 8 }, (_, slot) => freshSlot(slot));
  if (owner !== undefined) slots[0] = { face: owner, chosen: true };
  return slots;
}

function changeSlot(
  { face, chosen }: FaceSlot,
  change: Exclude<FaceChange, { type: 'remove' }>,
): FaceSlot {
  switch (change.type) {
    case 'set':
      return { face: change.face, chosen: true };
    case 'suggest': {
      const avatarId = suggestAvatar(change.name, {
        chosenAvatarId: chosen ? avatarIdFromIndex(face) : undefined,
        fallbackAvatarId: avatarIdFromIndex(change.slot),
      });
      return { face: avatarIndexFromId(avatarId), chosen };
    }
    case 'reset':
      return freshSlot(change.slot);
  }
}

export function changeFace(slots: FaceSlot[], change: FaceChange): FaceSlot[] {
  if (!slots[change.slot]) return slots;
  // The players after the removed one move up and keep their faces.
  if (change.type === 'remove') {
    return [...slots.filter((_, slot) => slot !== change.slot), freshSlot(slots.length - 1)];
  }
  return slots.map((slot, index) => (index === change.slot ? changeSlot(slot, change) : slot));
}
