/** Sorts a list by time. */
export const newestFirst = <Item>(list: readonly Item[], timeOf: (item: Item) => string): Item[] =>
  [...list].sort((one, other) => readTime(timeOf(other)) - readTime(timeOf(one)));

/** Returns a stored time in milliseconds. One that cannot be read counts as long ago. */
export const readTime = (text: string): number => Date.parse(text) || 0;
