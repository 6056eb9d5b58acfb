import families from './families.json';
import type { Picture } from './picture';

/** The font is made like a picture, but a contact sheet cannot show it. */
type Family = Exclude<keyof typeof families, 'font'>;

export const familyNames = Object.keys(families).filter((name): name is Family => name !== 'font');

export const shownAt = (family: Family) => families[family].shownAt;

/**
 * Returns the pictures of a family: the module of that name in this folder exports them under the
 * same name. families.json says where they are stored and how wide the contact sheets show them, in
 * points.
 */
export async function picturesOf(family: string): Promise<Picture[]> {
  const module: Record<string, Picture[]> = await import(`./${family}.ts`);
  return module[family];
}
