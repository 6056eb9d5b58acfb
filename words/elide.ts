/**
 * Shortens the French "de" before a name that begins with a vowel, as in "Royaume d’Omar". Only names
 * that stand between isolating marks are looked at, so that no name is changed itself.
 */
export const elide = (text: string): string =>
  text.replace(/\bde (?=\u2068[aeiouàâäéèêëîïôöûüœæ])/gi, 'd’');
