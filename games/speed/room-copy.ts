/*
 * Supplies the words for the proverb game at a table, from the rules and the countdown to the
 * result of a question, in five languages. A caller picks a whole set by `Locale` and reads the
 * texts by key. The English set defines which keys exist, and the type of `speedRoomCopy` makes
 * the compiler ask for the same keys in each translation. It compares only keys and types, so the
 * meaning and the figures have to be kept equal by hand.
 */
import type { Locale } from '@/contracts/locales';

/**
 * The figures in `rules` depend on each other: ten points that drop by one every 1.5 seconds last
 * 10 × 1.5 = 15 seconds, which is the time given for a question. Change one of them and the others
 * must follow, in all languages. `network` states the opposite of the solo rules in copy.ts: here
 * the clock runs on while the app is closed, whereas there it pauses. The two sets of texts are
 * therefore not interchangeable.
 */
const en = {
  rules:
    '2–8 players, five starter proverbs. You have 15 seconds per question. Correct answers earn 1–10 points, losing one point every 1.5 seconds. Wrong or missing answers earn zero. Answers reveal when everyone responds or time runs out.',
  ready: 'Ready? Next question in…',
  seconds: 'seconds',
  expired: 'Time is up — waiting for the result',
  correct: 'Correct answer',
  missed: 'No answer in time',
  practice: 'Solo practice on one phone',
  network:
    'Time is measured when your answer reaches the server. Connection delay counts; the timer continues outside the app.',
};

/**
 * Texts for the game at an online table, some of which are also shown before a practice game on one
 * phone.
 */
export const speedRoomCopy: Record<Locale, typeof en> = {
  ar: {
    rules:
      '2–8 لاعبين، 5 أمثال من مجموعة البداية. عندكم 15 ثانية لكل سؤال. الجواب الصح من 1 إلى 10 نقاط؛ كل ثانية ونص تنقص نقطة. الغلط أو عدم الجواب صفر. بتنكشف الأجوبة لما يجاوب الكل أو يخلص الوقت.',
    ready: 'جاهزين؟ السؤال بعد…',
    seconds: 'ثانية',
    expired: 'خلص الوقت — ناطرين تثبيت النتيجة',
    correct: 'الجواب الصحيح',
    missed: 'ما وصل جواب ضمن الوقت',
    practice: 'تدريب لحالك على تلفون واحد',
    network: 'الوقت حسب وصول جوابك للخادم. تأخير الاتصال محسوب، والمؤقت بيكمل لو طلعت من التطبيق.',
  },
  en,
  nl: {
    rules:
      '2–8 spelers, vijf spreekwoorden uit de startcollectie. Per vraag heb je 15 seconden. Goed: 1–10 punten, elke 1,5 seconde één punt minder. Fout of geen antwoord: nul. Antwoorden verschijnen zodra iedereen antwoordt of de tijd om is.',
    ready: 'Klaar? De vraag over…',
    seconds: 'seconden',
    expired: 'Tijd voorbij — wachten op de uitslag',
    correct: 'Juiste antwoord',
    missed: 'Geen antwoord op tijd',
    practice: 'Alleen oefenen op één telefoon',
    network:
      'De server meet wanneer je antwoord aankomt. Verbindingsvertraging telt mee; de timer loopt buiten de app door.',
  },
  de: {
    rules:
      '2–8 Personen, fünf Sprichwörter aus der Startsammlung. 15 Sekunden pro Frage. Richtig: 1–10 Punkte, alle 1,5 Sekunden ein Punkt weniger. Falsch oder keine Antwort: null. Auflösung, sobald alle antworten oder die Zeit abläuft.',
    ready: 'Bereit? Nächste Frage in…',
    seconds: 'Sekunden',
    expired: 'Zeit vorbei — Ergebnis wird geladen',
    correct: 'Richtige Antwort',
    missed: 'Keine rechtzeitige Antwort',
    practice: 'Allein auf einem Handy üben',
    network:
      'Es zählt die Ankunft deiner Antwort auf dem Server. Verbindungsverzögerung zählt mit; die Uhr läuft außerhalb der App weiter.',
  },
  fr: {
    rules:
      '2 à 8 joueurs, cinq proverbes de départ. 15 secondes par question. Bonne réponse : 1 à 10 points, un point de moins toutes les 1,5 seconde. Réponse fausse ou absente : zéro. Révélation après toutes les réponses ou à la fin du temps.',
    ready: 'Prêts ? Question dans…',
    seconds: 'secondes',
    expired: 'Temps écoulé — résultat en attente',
    correct: 'Bonne réponse',
    missed: 'Pas de réponse à temps',
    practice: 'Entraînement solo sur un téléphone',
    network:
      'Le temps est mesuré à la réception sur le serveur. Le délai de connexion compte ; le chrono continue hors de l’application.',
  },
};
