/**
 * Returns the item at an index that must exist, and fails otherwise, so that `undefined` never gets
 * into a game.
 */
export function itemAt<Item>(list: readonly Item[], place: number): Item {
  const item = list[place];
  if (item === undefined) throw new RangeError(`Nothing at place ${place}`);
  return item;
}
