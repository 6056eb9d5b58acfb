/** What lies at a place that must hold something: a wrong place fails here, not in a later deal. */
export function itemAt<Item>(list: readonly Item[], place: number): Item {
  const item = list[place];
  if (item === undefined) throw new RangeError(`Nothing at place ${place}`);
  return item;
}
