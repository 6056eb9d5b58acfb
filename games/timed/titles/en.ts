/**
 * Defines the categories and the shape of a title table, which the tables of the other languages
 * import, and holds the English titles. `charades.ts` reads the tables by category and then by id.
 * Because the table type is partial, a language may leave out a category, and a new `CategoryId`
 * raises no type error in tables that lack it.
 */
export type CategoryId =
  'syrian-drama' | 'egyptian-film' | 'turkish-dubbed' | 'hollywood' | 'netflix' | 'songs';

/**
 * For each category, works that are known in a language, each with a hint for the players who
 * choose a title. The same id means the same work in every language.
 */
export type TitleTable = Partial<
  Record<CategoryId, Record<string, readonly [title: string, hint: string]>>
>;

/**
 * Gaps in the numbers are intended by the meaning of an id: `ef-2` is the first Egyptian film
 * here, and renumbering it would make it stand for another work. A missing id simply yields no
 * title in English.
 */
export const en: TitleTable = {
  'egyptian-film': {
    'ef-2': ['Rumor of Love', 'A shy man, a film star and a fib that grows and grows'],
    'ef-3': ['Cairo Station', 'A newspaper seller among the trains'],
  },
  'turkish-dubbed': {
    'td-3': ['Magnificent Century', 'Love and plots in the sultan’s palace'],
    'td-4': ['Forbidden Love', 'A secret in a villa on the Bosphorus'],
  },
  hollywood: {
    'hw-1': ['Titanic', 'A big ship, a love story and an iceberg'],
    'hw-2': ['The Lion King', 'A cub runs away and comes back to take his place'],
    'hw-3': ['Home Alone', 'A forgotten boy and two burglars who never learn'],
    'hw-4': ['Jurassic Park', 'Dinosaurs, and a power cut at the wrong time'],
    'hw-5': ['Harry Potter', 'Round glasses, a wand and a school for magic'],
    'hw-6': ['Star Wars', 'Swords of light and a surprising father'],
    'hw-7': ['Jaws', 'Nobody swam in peace after this one'],
    'hw-8': ['Finding Nemo', 'A lost fish and a father who crosses an ocean'],
  },
  netflix: {
    'nf-1': ['Enola Holmes', 'A clever girl with a very famous detective for a brother'],
    'nf-2': ['Money Heist', 'Red overalls, masks and a man with a plan'],
    'nf-3': ['Stranger Things', 'Kids on bikes and a world upside down'],
    'nf-4': ['Wednesday', 'Two braids, no smile and a famous dance'],
    'nf-5': ['Bridgerton', 'Balls, gowns and gossip in print'],
    'nf-6': ['The Crown', 'A queen, her family and a very big house'],
    'nf-7': ['Lupin', 'An elegant thief who always looks like somebody else'],
    'nf-8': ['The Queen’s Gambit', 'An orphan who beats them all at chess'],
  },
};
