/*
 * Checks how the faces of the eight seats respond to changes, by replaying the changes over the
 * starting slots and comparing the face numbers.
 */
import { changeFace, type FaceChange, startingSlots } from './face-slots';

/**
 * Applies the changes from left to right, each to the result of the one before, so their order
 * matters. Whether a slot is chosen is not returned; it shows only in what a later `suggest` does.
 */
const faces = (owner: number | undefined, ...changes: FaceChange[]) =>
  changes.reduce(changeFace, startingSlots(owner)).map(({ face }) => face);

test('the owner of the phone sits first, and keeps their face until it is reset', () => {
  const rima: FaceChange = { type: 'suggest', slot: 0, name: 'Rima' };
  expect(faces(17)).toEqual([17, 1, 2, 3, 4, 5, 6, 7]);
  expect(faces(17, rima)[0]).toBe(17);
  expect(faces(17, { type: 'reset', slot: 0 })[0]).toBe(0);
  expect(faces(17, { type: 'reset', slot: 0 }, rima)).toEqual(faces(undefined, rima));
});

test('a face follows the typed name; a name without a suggestion brings the first face back', () => {
  // Seat 3 starts with face 3, so any other number proves that the name brought a suggestion.
  const typed = (name: string): FaceChange => ({ type: 'suggest', slot: 3, name });
  expect(faces(undefined, typed('Rima'))[3]).not.toBe(3);
  expect(faces(undefined, typed('Rima'), typed('Rimaxq'))[3]).toBe(3);
  expect(faces(undefined, { type: 'set', slot: 3, face: 30 }, typed('Rima'))[3]).toBe(30);
});

test('a change outside the eight slots is ignored', () => {
  const changes: FaceChange[] = [-1, 8].map((slot) => ({ type: 'set', slot, face: 9 }));
  expect(faces(undefined, ...changes)).toEqual([0, 1, 2, 3, 4, 5, 6, 7]);
});
