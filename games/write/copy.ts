/*
 * Holds the texts of the writing game in five languages, each with its list of questions from
 * `writePrompts`. The English texts also serve as the pattern for the others, so a language in
 * which a text is missing does not compile. The screen picks an entry by language, and a running
 * game keeps the one in which it was started.
 */
import type { Locale } from '@/contracts/locales';

import { writePrompts } from './prompts';

/**
 * The limits in these texts are written out by hand. They repeat `WRITE_SEATS`, `MAX_ANSWER` and
 * `WRITE_ROUND`, so a change to one of those needs new wording in every language. The scoring they
 * describe is that of `addGuess`: with three players, each is shown two answers and can earn at
 * most 2 points in a round.
 */
const en = {
  title: 'Who said that?',
  rules:
    '3–8 players on one phone. Each person writes privately, then matches the other answers to their authors. Choose a face for each answer. Three rounds; one point per correct author. Your own answer is excluded. Similar answers can make it harder.',
  answer: 'Your secret answer',
  write: 'Write your answer',
  match: 'Who wrote each answer?',
  select: 'Choose an answer, then its author',
  invalid: 'Write an answer of 1–120 characters.',
  pickError: 'Assign a different player to every answer before submitting.',
  namesError: 'Enter 3–8 different names, up to 24 characters each.',
  questions: writePrompts.en,
};

/**
 * The `Record` type demands an entry for each `Locale`, so a new language needs its texts here
 * before the code compiles. The `questions` of all entries must have the same order, because a
 * saved game stores positions: position 4 has to be the same question everywhere.
 */
export const writeCopy: Record<Locale, typeof en> = {
  ar: {
    title: 'مين قال هالشي؟',
    rules:
      '3–8 لاعبين على تلفون واحد. كل واحد بيكتب جوابه بالسر، وبعدها بيحزر مين كتب باقي الأجوبة. اختاروا وجه لكل جواب. 3 جولات؛ نقطة عن كل كاتب بتحزروه صح. جوابك ما بيطلعلك. الأجوبة المتشابهة بتصعّب اللعبة.',
    answer: 'جوابك السرّي',
    write: 'شو جوابك؟',
    match: 'مين كتب كل جواب؟',
    select: 'أول شي الجواب، وبعده صاحبه',
    invalid: 'بدنا جواب، لحد 120 حرف.',
    pickError: 'كل جواب بده صاحب، وكل صاحب إله جواب واحد.',
    namesError: 'بدنا من 3 لـ8 أسماء مختلفة، وكل اسم لحد 24 حرف.',
    questions: writePrompts.ar,
  },
  en,
  nl: {
    title: 'Wie zei dat?',
    rules:
      '3–8 spelers op één telefoon. Iedereen schrijft stiekem een antwoord en raadt daarna wie de andere antwoorden schreef. Kies bij elk antwoord een gezicht. Drie rondes; één punt per juiste schrijver. Je eigen antwoord doet niet mee. Antwoorden die op elkaar lijken maken het lastiger.',
    answer: 'Je geheime antwoord',
    write: 'Schrijf je antwoord',
    match: 'Wie schreef welk antwoord?',
    select: 'Kies een antwoord en dan de schrijver',
    invalid: 'Schrijf een antwoord van 1–120 tekens.',
    pickError: 'Kies eerst bij elk antwoord een andere speler.',
    namesError: 'Vul 3–8 verschillende namen in, van hooguit 24 tekens.',
    questions: writePrompts.nl,
  },
  de: {
    title: 'Wer hat das gesagt?',
    rules:
      '3–8 Leute an einem Handy. Alle schreiben heimlich eine Antwort und raten dann, von wem die anderen sind. Wählt zu jeder Antwort ein Gesicht. Drei Runden; ein Punkt für jede richtige Zuordnung. Die eigene Antwort ist nicht dabei. Ähnliche Antworten machen es schwerer.',
    answer: 'Deine geheime Antwort',
    write: 'Schreib deine Antwort',
    match: 'Von wem ist welche Antwort?',
    select: 'Wähle eine Antwort, dann die Person dazu',
    invalid: 'Schreib eine Antwort mit 1–120 Zeichen.',
    pickError: 'Ordne erst jeder Antwort eine andere Person zu.',
    namesError: 'Gebt 3–8 verschiedene Namen ein, höchstens 24 Zeichen lang.',
    questions: writePrompts.de,
  },
  fr: {
    title: 'Qui a dit ça ?',
    rules:
      '3 à 8 joueurs sur un téléphone. Chacun écrit sa réponse en secret, puis devine qui a écrit les autres. Choisis un visage pour chaque réponse. Trois manches ; un point par auteur trouvé. Ta propre réponse ne compte pas. Si les réponses se ressemblent, ça se corse.',
    answer: 'Ta réponse secrète',
    write: 'Écris ta réponse',
    match: 'Qui a écrit chaque réponse ?',
    select: 'Choisis une réponse, puis son auteur',
    invalid: 'Écris une réponse de 120 caractères au plus.',
    pickError: 'Trouve d’abord un joueur différent pour chaque réponse.',
    namesError: 'Il faut de 3 à 8 noms différents, de 24 caractères au plus.',
    questions: writePrompts.fr,
  },
};
