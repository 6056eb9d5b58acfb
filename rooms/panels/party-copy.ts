/*
 * Holds the texts of games with timed turns in Arabic, English, Dutch, German and French, and
 * words the outcome of a team's turn. Both tables are constants that a caller indexes with a
 * `Locale`, and `turnTask` also with the kind of party game. Typing them as `Record` makes the
 * compiler reject a missing language or kind, so a lookup needs no fallback. `teamTurnResult`
 * takes its wording from `timedCopy` instead, so a change to the tables does not affect it.
 */
import type { Locale } from '@/contracts/locales';
import type { PartyView } from '@/contracts/table/party';
import { colon } from '@/packages/ui/text';
import { timedCopy } from '@/words/timed';

/**
 * The English texts also define the shape of the other languages through `typeof en`. Without `as
 * const` the values have the type `string`, so translations may differ while the keys must match:
 * a key added here fails to compile until `ar`, `nl`, `de` and `fr` have it as well. The compiler
 * does not compare contents, so a change to the limit of 2–8 has to be made in all five by hand.
 * The panel tests find buttons by texts such as `Pause for everyone`.
 */
const en = {
  minimum: '2–8 players, each on their own phone.',
  voice:
    'Play in the same room or on a call. The next player referees; the app does not record audio.',
  referee: 'Referee',
  turn: 'Turn',
  ready: 'Ready — start my timer',
  pause: 'Pause for everyone',
  timeout: 'Confirm time is up',
  expired: 'Time is up. Confirm the result to continue.',
  waiting: 'Waiting for the player or referee',
  waitingForHost: 'Waiting for the host to go on',
  hidden: 'The chain stays hidden from the active player, including during judging.',
  observe: 'Check the chain in order',
  verdict: 'Referee decision',
};

/**
 * The texts of games of timed turns in which everybody has their own phone: the word chain, yes or
 * no and, for the pause, the team games.
 */
export const remotePartyCopy: Record<Locale, typeof en> = {
  ar: {
    minimum: '2–8 لاعبين، كل واحد من تلفونه.',
    voice:
      'العبوا بنفس القعدة أو عبر مكالمة بينكم. الحكم البشري هو اللاعب التالي؛ التطبيق ما بيسجّل صوت.',
    referee: 'الحَكَم',
    turn: 'الدور',
    ready: 'جاهز، بلّش وقتي',
    pause: 'وقّف المؤقت للجميع',
    timeout: 'ثبّت انتهاء الدور',
    expired: 'انتهى الوقت. ثبّت النتيجة وانتقلوا للدور التالي.',
    waiting: 'بانتظار صاحب الدور أو الحَكَم',
    waitingForHost: 'ناطرين المضيف ليكمّل',
    hidden: 'السلسلة مخفية عن صاحب الدور، حتى أثناء التحكيم.',
    observe: 'راجعوا السلسلة بالترتيب',
    verdict: 'قرار الحَكَم',
  },
  en,
  nl: {
    minimum: '2–8 spelers, ieder op de eigen telefoon.',
    voice:
      'Speel samen in dezelfde ruimte of via een gesprek. De volgende speler beoordeelt; de app neemt geen geluid op.',
    referee: 'Scheidsrechter',
    turn: 'Beurt',
    ready: 'Klaar — start mijn timer',
    pause: 'Pauzeer voor iedereen',
    timeout: 'Bevestig dat de tijd om is',
    expired: 'De tijd is om. Bevestig de uitslag om verder te gaan.',
    waiting: 'Wachten op de speler of scheidsrechter',
    waitingForHost: 'De host gaat zo verder',
    hidden: 'De ketting blijft verborgen voor de actieve speler, ook tijdens de beoordeling.',
    observe: 'Controleer de volgorde',
    verdict: 'Beslissing scheidsrechter',
  },
  de: {
    minimum: '2–8 Personen, jede am eigenen Handy.',
    voice:
      'Spielt im selben Raum oder in einem Anruf. Die nächste Person urteilt; die App nimmt keinen Ton auf.',
    referee: 'Schiedsrichter',
    turn: 'Am Zug',
    ready: 'Bereit — starte meine Zeit',
    pause: 'Für alle pausieren',
    timeout: 'Zeitablauf bestätigen',
    expired: 'Die Zeit ist um. Bestätige das Ergebnis, um fortzufahren.',
    waiting: 'Warten auf Spieler oder Schiedsrichter',
    waitingForHost: 'Der Gastgeber macht gleich weiter',
    hidden: 'Die Kette bleibt für die aktive Person auch beim Urteilen verborgen.',
    observe: 'Prüft die Reihenfolge',
    verdict: 'Entscheidung des Schiedsrichters',
  },
  fr: {
    minimum: '2 à 8 joueurs, chacun sur son téléphone.',
    voice:
      'Jouez ensemble ou en appel. Le joueur suivant arbitre ; l’application n’enregistre pas le son.',
    referee: 'Arbitre',
    turn: 'Tour',
    ready: 'Prêt — lance mon chrono',
    pause: 'Pause pour tout le monde',
    timeout: 'Confirmer la fin du temps',
    expired: 'Le temps est écoulé. Confirme le résultat pour continuer.',
    waiting: 'En attente du joueur ou de l’arbitre',
    waitingForHost: 'On attend que l’hôte continue',
    hidden: 'La chaîne reste cachée au joueur actif, même pendant l’arbitrage.',
    observe: 'Vérifiez l’ordre de la chaîne',
    verdict: 'Décision de l’arbitre',
  },
};

/** Tells the player on turn what to do. */
export const turnTask: Record<Locale, Record<PartyView['kind'], string>> = {
  ar: {
    chain: 'السلسلة كلها من الأول بصوت عالي، وبعدها كلمة جديدة من عندك.',
    yesno: 'هلّق الكل بيسألك، والجواب بلا هالكلمات.',
  },
  en: {
    chain: 'Say the whole chain aloud, then add a word.',
    yesno: 'The others ask you. Answer without these words.',
  },
  nl: {
    chain: 'Zeg de hele ketting hardop op en plak er een woord achteraan.',
    yesno: 'De anderen stellen je vragen. Antwoord zonder deze woorden.',
  },
  de: {
    chain: 'Sag die ganze Kette laut auf und häng ein Wort an.',
    yesno: 'Die anderen fragen dich aus. Antworte ohne diese Wörter.',
  },
  fr: {
    chain: 'Récite toute la chaîne à voix haute, puis ajoute un mot.',
    yesno: 'Les autres te posent des questions. Réponds sans ces mots.',
  },
};

/** Returns how a turn of a team has ended. */
export function teamTurnResult(lang: Locale, award: number): string {
  // Both texts come from the same language as the separator that `colon(lang)` puts between label
  // and number.
  const { correct, turnScore } = timedCopy[lang];
  // Only a positive award counts as a correct answer, and its size is not shown. Zero takes the
  // other branch, so in English 1 gives “Correct — they got it!” and 0 gives “Points this turn:
  // 0”. A negative award would keep its minus sign. A missing award would be printed as the word
  // `undefined`, so the caller has to check for it first.
  return award > 0 ? correct : `${turnScore}${colon(lang)}${award}`;
}
