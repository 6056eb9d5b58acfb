/*
 * Holds the German texts of the Tarneeb table, from the first bid to the final score. Its keys
 * come from the English table, so a text added there must be added here before the types agree
 * again.
 */
import type { TarneebWords } from './en';

/**
 * German needs only a singular and a plural, but the shape asks for all the forms that Arabic has,
 * so `tricksFew` and `tricksMany` are the same. In `takenLine`, {us} and {them} are places for the
 * trick counts, not for the texts `us` and `them`: "wir" and "Gegner" are already written out
 * there. With 5 and 3 it reads "Stiche: wir 5 · Gegner 3".
 */
export const de: TarneebWords = {
  bidPrompt: 'Wie viele Stiche?',
  bidWaiting: '{name} bietet',
  pass: 'Passen',
  passed: 'Gepasst',
  kabout: 'Kabout',
  kaboutHint: 'alle 13 · {n}, wenn es klappt',
  bidHint: '1 heißt 7 Stiche; 7 ist Kabout — alle 13',
  dealerMatch: 'Als Geber darfst du gleichziehen',
  highest: 'Höchstes Gebot: {n} von {name}',
  noBid: 'Noch kein Gebot',
  wonBid: '{name} bekommt den Zuschlag bei {n}',
  bidPart: 'Gebot {n} ({tricks})',
  declaredBy: 'von {name}',
  scoring:
    'Schafft ihr das Gebot, bringt jeder eurer Stiche einen Punkt. Verfehlt ihr es, kostet jeder gebotene Stich einen Punkt, und die Gegner bekommen einen für jeden ihrer Stiche. Alle 13, ohne Kabout zu bieten: {sweep} Punkte. Kabout bringt {kabout} oder kostet {lost}.',

  trumpPrompt: 'Wähle den Trumpf',
  trumpWaiting: '{name} wählt den Trumpf',
  trumpPart: 'Trumpf {suit}',
  trumpRule:
    'Bediene die Farbe der ersten Karte. Hast du keine davon, darfst du Trumpf spielen: Er sticht jede andere Farbe, und der höchste Trumpf bekommt den Stich.',

  yourTurn: 'Du bist dran',
  yourLead: 'Du spielst aus',
  follow: 'Du bist dran — bediene {suit}',
  waiting: '{name} ist dran',
  lastTrick: 'Der letzte Stich ging an {name}',
  takenLine: 'Stiche: wir {us} · Gegner {them}',
  partnerTag: 'Partner',

  tricksNone: 'keine Stiche',
  tricksOne: '1 Stich',
  tricksTwo: '2 Stiche',
  tricksFew: '{n} Stiche',
  tricksMany: '{n} Stiche',

  us: 'Wir',
  them: 'Gegner',
  to: 'bis {n}',
  allPassed: 'Alle haben gepasst — es wird neu gegeben.',
  nextHand: 'Nächste Runde geben',
  tie: 'Gleichstand — beide Seiten sind zusammen angekommen',

  hidden: 'Wir haben deine Karten verdeckt, als du die App verlassen hast.',
  show: 'Meine Karten zeigen',

  rejected: 'Das hat nicht geklappt — sieh noch einmal auf den Tisch.',
  recovered: 'Der Tisch war schneller als du; so steht es jetzt.',
};
