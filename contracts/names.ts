/**
 * What tells people apart who sit together: neither letter case nor what nobody can see. The names
 * themselves keep their joiners, which emoji and Persian need.
 */
export const nameKey = (name: string): string =>
  name
    .normalize('NFKC')
    .replace(/\p{Default_Ignorable_Code_Point}/gu, '')
    .trim()
    .toLowerCase();

export const sameName = (one: string, other: string): boolean => nameKey(one) === nameKey(other);
