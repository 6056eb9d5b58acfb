/*
 * Holds the Dutch texts of the Tarneeb table, with the keys of the English one. A single player is
 * addressed as "je" or "jij", and the team in the scoring rule as "jullie".
 */
import type { TarneebWords } from './en';

/**
 * `scoring` must agree with how points are counted. By its words, a bid of 3 asks for 9 tricks:
 * with 10 taken the team gets 10 points, and with 8 it loses 9 while the others get 5. The points
 * for all 13 tricks and for kabout are places, so those numbers are not fixed in the text.
 */
export const nl: TarneebWords = {
  bidPrompt: 'Hoeveel slagen haal je?',
  bidWaiting: '{name} is aan het bieden',
  pass: 'Pas',
  passed: 'Gepast',
  kabout: 'Kabout',
  kaboutHint: 'alle 13 · {n} als het lukt',
  bidHint: '1 is 7 slagen; 7 is kabout — alle 13',
  dealerMatch: 'Jij deelt: hetzelfde bod mag ook',
  highest: 'Hoogste bod: {n} van {name}',
  noBid: 'Nog geen bod',
  wonBid: '{name} won het bod met {n}',
  bidPart: 'Bod {n} ({tricks})',
  declaredBy: 'voor {name}',
  scoring:
    'Halen jullie het bod, dan is elke slag van jullie een punt. Lukt het niet, dan kost elke geboden slag een punt en krijgt het andere team een punt voor elke slag die het pakte. Alle 13 zonder kabout te bieden: {sweep} punten. Kabout levert er {kabout} op of kost er {lost}.',

  trumpPrompt: 'Kies de troef',
  trumpWaiting: '{name} kiest de troef',
  trumpPart: 'Troef {suit}',
  trumpRule:
    'Speel dezelfde kleur als de eerste kaart. Heb je die niet, dan mag je troeven: troef wint van elke andere kleur, en de hoogste troef pakt de slag.',

  yourTurn: 'Jouw beurt',
  yourLead: 'Jij komt uit',
  follow: 'Jouw beurt — beken {suit}',
  waiting: '{name} is aan de beurt',
  lastTrick: 'De laatste slag was voor {name}',
  takenLine: 'Slagen: wij {us} · zij {them}',
  partnerTag: 'Partner',

  tricksNone: 'geen slagen',
  tricksOne: '1 slag',
  tricksTwo: '2 slagen',
  tricksFew: '{n} slagen',
  tricksMany: '{n} slagen',

  us: 'Wij',
  them: 'Zij',
  to: 'tot {n}',
  allPassed: 'Iedereen paste — opnieuw delen.',
  nextHand: 'Deel de volgende hand',
  tie: 'Gelijk — beide teams kwamen samen aan',

  hidden: 'We hebben je kaarten afgedekt toen je de app verliet.',
  show: 'Toon mijn kaarten',

  rejected: 'Dat ging niet door — kijk nog eens naar de tafel.',
  recovered: 'De tafel was je voor; hier staat het nu.',
};
