import type { RoundInput } from '@/scorebook/engine/round';

/** The five contracts of a king. Their points add up to zero. */
export const KINGDOM: RoundInput[] = [
  { kind: 'trix', facts: { contract: 'king', takenBy: 1, doubled: null } },
  { kind: 'trix', facts: { contract: 'queens', counts: [4, 0, 0, 0] } },
  { kind: 'trix', facts: { contract: 'diamonds', counts: [0, 0, 13, 0] } },
  { kind: 'trix', facts: { contract: 'tricks', counts: [0, 0, 0, 13] } },
  { kind: 'trix', facts: { contract: 'ladder', order: [0, 1, 2, 3] } },
];
