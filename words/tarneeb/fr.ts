/*
 * Holds the French texts of the Tarneeb table, with the keys of the English one. A single player
 * is addressed as "tu", while the scoring rule speaks to a team and says "vous".
 */
import type { TarneebWords } from './en';

/**
 * Apostrophes are typographic, which also keeps them from ending the quoted strings. No text here
 * has "de" right before {name}, so none depends on the name's first letter. One that needs it
 * could be written with "d’{name}" and passed through `fill`, which restores "de" before a
 * consonant. French puts a space before a colon, semicolon or question mark.
 */
export const fr: TarneebWords = {
  bidPrompt: 'Tu feras combien de plis ?',
  bidWaiting: '{name} annonce',
  pass: 'Passer',
  passed: 'Passe',
  kabout: 'Kabout',
  kaboutHint: 'les 13 · {n} si c’est réussi',
  bidHint: '1 veut dire 7 plis ; 7, c’est kabout — les 13',
  dealerMatch: 'Tu donnes : le même chiffre suffit',
  highest: 'Plus haute annonce : {n} par {name}',
  noBid: 'Pas encore d’annonce',
  wonBid: '{name} remporte l’annonce à {n}',
  bidPart: 'Annonce {n} ({tricks})',
  declaredBy: 'par {name}',
  scoring:
    'Annonce réussie : chaque pli que vous prenez vaut un point. Ratée : chaque pli annoncé vous coûte un point, et l’autre équipe marque un point pour chacun de ses plis. Les 13 plis sans annoncer kabout : {sweep} points. Un kabout réussi rapporte {kabout}, un kabout raté coûte {lost}.',

  trumpPrompt: 'Choisis l’atout',
  trumpWaiting: '{name} choisit l’atout',
  trumpPart: 'Atout {suit}',
  trumpRule:
    'Fournis la couleur de la première carte. Si tu n’en as pas, tu peux jouer atout : il bat toutes les autres couleurs, et l’atout le plus fort prend le pli.',

  yourTurn: 'À toi',
  yourLead: 'À toi d’entamer',
  follow: 'À toi — fournis à {suit}',
  waiting: 'À {name} de jouer',
  lastTrick: 'Dernier pli pour {name}',
  takenLine: 'Plis : nous {us} · eux {them}',
  partnerTag: 'Partenaire',

  tricksNone: 'aucun pli',
  tricksOne: '1 pli',
  tricksTwo: '2 plis',
  tricksFew: '{n} plis',
  tricksMany: '{n} plis',

  us: 'Nous',
  them: 'Eux',
  to: 'à {n}',
  allPassed: 'Tout le monde a passé — on redonne.',
  nextHand: 'Donner la manche suivante',
  tie: 'Égalité — les deux équipes arrivent ensemble',

  hidden: 'On a caché tes cartes quand tu as quitté l’appli.',
  show: 'Montrer mes cartes',

  rejected: 'Ça n’est pas passé — regarde encore la table.',
  recovered: 'La partie a avancé sans toi ; voilà où elle en est.',
};
