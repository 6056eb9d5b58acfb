/** The parts of a table that a set changes, in the order in which the preview describes them. */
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
