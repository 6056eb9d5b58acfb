/**
 * Writes "de" in full before a name that begins with a consonant. French texts have "d’{name}", which
 * stands in no other language, so that no other text is changed.
 */
export const restoreDe = (text: string): string =>
  text.replace(/\bd’(?=\u2068[^aeiouàâäéèêëîïôöûüœæ])/gi, 'de ');
