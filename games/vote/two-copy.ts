/*
 * Holds the words of the game in which players choose between two options, once for each language
 * of the app. The type ties the languages together: a language or a text that is left out is a
 * type error, so a new key has to be added to all of them at once. The rules describe how
 * `majorityPoint` scores, one point for each player in the majority and none in a tie, and must
 * change together with it.
 */
import type { Locale } from '@/contracts/locales';

/**
 * `majority` is an unfinished sentence without a full stop in each language, while `tie` is
 * complete by itself. A translation that closes the first one would break this pattern.
 */
type TwoWords = Record<'title' | 'prompt' | 'pick' | 'majority' | 'tie' | 'results', string> & {
  /**
   * Exactly three lines, in the order of play: choosing, passing the phone and revealing, then
   * scoring. A fourth line or a missing one does not compile.
   */
  rules: readonly [string, string, string];
};

/** Texts for the game "This or that". */
export const twoCopy: Record<Locale, TwoWords> = {
  ar: {
    title: 'يا هيك يا هيك',
    prompt: 'وما في غير هدول الاتنين…',
    pick: 'واحد من الاتنين، وبالسر.',
    rules: [
      'كل واحد بيختار بين شغلتين بلا ما يشوف أجوبة الباقيين.',
      'مرّروا التلفون. اكشفوا الاختيارات بعد ما يجاوب الكل.',
      'كل واحد مع الأغلبية بياخد نقطة. والتعادل بلا نقاط.',
    ],
    majority: 'الأغلبية اختارت',
    tie: 'نص بنص!',
    results: 'كل مرة كنت مع الأغلبية، نقطة إلك.',
  },
  en: {
    title: 'This or that',
    prompt: 'If you had to choose…',
    pick: 'Choose one and keep it private.',
    rules: [
      'Everyone chooses between two options without seeing other answers.',
      'Pass the phone. Reveal the choices after everyone answers.',
      'The majority earns one point each. A tie gives no points.',
    ],
    majority: 'The majority chose',
    tie: 'An even split!',
    results: 'Your score counts how often you chose with the majority.',
  },
  nl: {
    title: 'Dit of dat',
    prompt: 'Als je moest kiezen…',
    pick: 'Kies er een en hou het voor je.',
    rules: [
      'Iedereen kiest uit twee dingen zonder de rest te zien.',
      'Geef de telefoon door. Kijk pas als iedereen heeft gekozen.',
      'Wie bij de meerderheid hoort, krijgt een punt. Gelijk levert niks op.',
    ],
    majority: 'De meerderheid koos',
    tie: 'Precies half om half!',
    results: 'Je score is hoe vaak je met de meerderheid koos.',
  },
  de: {
    title: 'Dies oder das',
    prompt: 'Wenn du wählen müsstest …',
    pick: 'Wähle eins und behalt es für dich.',
    rules: [
      'Alle wählen zwischen zwei Dingen, ohne die anderen Antworten zu sehen.',
      'Gebt das Handy weiter. Aufgedeckt wird, wenn alle gewählt haben.',
      'Wer zur Mehrheit gehört, bekommt einen Punkt. Bei Gleichstand gibt es keinen.',
    ],
    majority: 'Die Mehrheit wählte',
    tie: 'Genau halbe-halbe!',
    results: 'Dein Stand zeigt, wie oft du mit der Mehrheit gewählt hast.',
  },
  fr: {
    title: 'Ceci ou cela',
    prompt: 'Si tu devais choisir…',
    pick: 'Choisis, et garde ta réponse pour toi.',
    rules: [
      'Chacun choisit entre deux options sans voir les autres réponses.',
      'Passez le téléphone. On dévoile quand tout le monde a choisi.',
      'Ceux qui votent avec la majorité gagnent un point. En cas d’égalité, personne.',
    ],
    majority: 'La majorité a choisi',
    tie: 'Moitié-moitié !',
    results: 'Ton score : le nombre de fois où tu étais dans la majorité.',
  },
};
