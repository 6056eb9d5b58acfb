/** What a table set changes, in the order in which it is told. */
export const SET_PARTS = [
  'felt',
  'rim',
  'room',
  'back',
  'face',
  'plate',
  'ambience',
  'win',
] as const;
export type SetPart = (typeof SET_PARTS)[number];
