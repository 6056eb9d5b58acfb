/*
 * Holds the texts of the memory game for each locale; the setup and the table look up their row by
 * `lang`. The English texts also define the shape that the other languages must follow.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Has no `as const`, so each text has the type string and a translation may differ from it. The
 * intros retell the rules: a match keeps the turn and a miss passes it. If `flip` or `hideMiss`
 * changes that, all five languages need new wording. `pairs` stands after a number, as in "6 ·
 * pairs", and `again` labels the new deal both during a game and after it.
 */
const en = {
  title: 'Memory',
  intro:
    'Two players on one phone. Pick what you are playing with and how many pairs, then flip two cards. A match earns a point and another turn; a miss passes the turn. Highest score wins.',
  soloIntro: 'Pick what you are playing with and how many pairs, then flip two cards at a time.',
  deck: 'What are you playing with?',
  size: 'How hard do you want it?',
  pairs: 'pairs',
  find: 'Find every matching pair.',
  found: 'Every pair found!',
  moves: 'Moves',
  time: 'Time',
  run: 'Best run',
  again: 'Play again',
};

/**
 * The type makes a missing locale or a missing text a compile error. `pairs` needs only one plural
 * form because the sizes are 6, 8 and 10; a size above 10 would need another form in Arabic.
 * `moves` labels the count of two cards turned up, not of single taps, and `run` labels the
 * longest streak of the whole game, not one for each player.
 */
export const memoryCopy: Record<Locale, typeof en> = {
  ar: {
    title: 'ذاكرة',
    intro:
      'لاعبين اتنين على تلفون واحد. اختاروا بشو بدكم تلعبوا وكم زوج، وبكل دور اقلبوا ورقتين. الزوج بيعطي نقطة ودور زيادة، والغلطة بتنقل الدور. واللي بيجمع نقاط أكتر بيربح.',
    soloIntro: 'الصور وعدد الأزواج على ذوقك، وكل مرة بتنقلب ورقتين.',
    deck: 'بشو بدكم تلعبوا؟',
    size: 'قديش بدكم ياها صعبة؟',
    pairs: 'أزواج',
    find: 'وين كل صورة وأختها؟',
    found: 'انكشفت كل الأزواج!',
    moves: 'الحركات',
    time: 'الوقت',
    run: 'أطول سلسلة',
    again: 'لعبة جديدة',
  },
  en,
  nl: {
    title: 'Geheugen',
    intro:
      'Twee spelers op één telefoon. Kies waarmee je speelt en hoeveel paren, en draai dan twee kaarten om. Een paar levert een punt op en nog een beurt; zit je mis, dan is de ander aan de beurt. De hoogste score wint.',
    soloIntro: 'Kies waarmee je speelt en hoeveel paren, en draai dan steeds twee kaarten om.',
    deck: 'Welke kaarten?',
    size: 'Hoe moeilijk mag het zijn?',
    pairs: 'paren',
    find: 'Zoek alle paren bij elkaar.',
    found: 'Alle paren gevonden!',
    moves: 'Beurten',
    time: 'Tijd',
    run: 'Langste reeks',
    again: 'Nog een keer',
  },
  de: {
    title: 'Memory',
    intro:
      'Zu zweit an einem Handy. Wählt, womit ihr spielt und wie viele Paare, und deckt dann zwei Karten auf. Ein Paar bringt einen Punkt und noch einen Zug; sonst ist die andere Seite dran. Die höchste Punktzahl gewinnt.',
    soloIntro: 'Wähle, womit du spielst und wie viele Paare, und decke dann immer zwei Karten auf.',
    deck: 'Welche Karten?',
    size: 'Wie schwer soll es sein?',
    pairs: 'Paare',
    find: 'Finde alle Paare.',
    found: 'Alle Paare gefunden!',
    moves: 'Züge',
    time: 'Zeit',
    run: 'Längste Serie',
    again: 'Noch einmal spielen',
  },
  fr: {
    title: 'Mémoire',
    intro:
      'Deux joueurs sur un téléphone. Choisissez les images et le nombre de paires, puis retournez deux cartes. Une paire donne un point et un autre tour ; sinon, la main passe. Le meilleur score gagne.',
    soloIntro: 'Choisis les images et le nombre de paires, puis retourne deux cartes à la fois.',
    deck: 'On joue avec quoi ?',
    size: 'Quelle difficulté ?',
    pairs: 'paires',
    find: 'Retrouve toutes les paires.',
    found: 'Toutes les paires sont trouvées !',
    moves: 'Coups',
    time: 'Temps',
    run: 'Meilleure série',
    again: 'Rejouer',
  },
};
