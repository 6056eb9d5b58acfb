import families from './families.json';
import type { Picture } from './picture';

type Family = keyof typeof families;

export const familyNames = Object.keys(families) as Family[];

export const shownAt = (family: Family) => families[family].shownAt;

/**
 * A family is a module beside this one that exports its pictures under its own name. Its line in
 * families.json says which folder it fills and how wide the app shows it, in points.
 */
export async function picturesOf(family: string): Promise<Picture[]> {
  const module: Record<string, Picture[]> = await import(`./${family}.ts`);
  return module[family];
}
