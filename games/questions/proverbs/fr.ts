/*
 * Holds the French proverbs in the row format shared with the other languages; a row's position
 * becomes the proverb's index when it is dealt.
 */
import type { ProverbRow } from './en';

/**
 * "or" has two letters, the fewest the test allows for an answer. "dansent" and "mangeant" are
 * longer than six, so 13 of 15 count as short. The gap is written with four underscores and must
 * occur exactly once in a prompt.
 */
export const fr: readonly ProverbRow[] = [
  ['Petit à petit, l’oiseau fait son ____', 'nid', 'lit', 'café', 'CV'],
  ['Qui vivra ____', 'verra', 'paiera', 'dansera', 'fera la vaisselle'],
  ['Après la pluie, le beau ____', 'temps', 'gosse', 'frère', 'parapluie'],
  ['Mieux vaut tard que ____', 'jamais', 'tôt', 'lundi', 'sans dessert'],
  ['Il n’y a pas de fumée sans ____', 'feu', 'merguez', 'voisins', 'alarme'],
  ['La nuit, tous les chats sont ____', 'gris', 'perdus', 'affamés', 'sur mon lit'],
  ['Chat échaudé craint l’eau ____', 'froide', 'gazeuse', 'de la piscine', 'minérale'],
  ['À cheval donné, on ne regarde pas les ____', 'dents', 'sabots', 'papiers', 'kilomètres'],
  ['L’union fait la ____', 'force', 'fête', 'sieste', 'vaisselle'],
  ['La parole est d’argent, le silence est d’____', 'or', 'ascenseur', 'hiver', 'une tristesse'],
  ['Les bons comptes font les bons ____', 'amis', 'desserts', 'voisins', 'comptables'],
  ['Il faut battre le fer pendant qu’il est ____', 'chaud', 'tard', 'en promo', 'encore là'],
  ['Qui dort ____', 'dîne', 'ronfle', 'paie', 'rate le dessert'],
  [
    'Quand le chat n’est pas là, les souris ____',
    'dansent',
    'dorment',
    'télétravaillent',
    'commandent des sushis',
  ],
  ['L’appétit vient en ____', 'mangeant', 'cuisinant', 'vacances', 'retard'],
];
