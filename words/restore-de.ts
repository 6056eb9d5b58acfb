/**
 * Writes "de" in full where a French text such as "Royaume d’{name}" was filled with a name that
 * begins with a consonant. Texts in other languages never have "d’" before a name, so they stay as
 * they are.
 */
export const restoreDe = (text: string): string =>
  text.replace(/\bd’(?=\u2068[^aeiouàâäéèêëîïôöûüœæ])/gi, 'de ');
