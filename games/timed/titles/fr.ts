/*
 * Supplies the French titles and hints that `charades.ts` flattens into its lists. Three
 * categories are filled, one of them with a single film, and the rest are not offered in French.
 */
import type { TitleTable } from './en';

/**
 * `ef-3` keeps its number although it stands alone, because it is the same film as `ef-3` in
 * English. Titles may have 27 characters at most in `content.test.ts`, and `nf-5` uses all of
 * them, so it cannot grow.
 */
export const fr: TitleTable = {
  'egyptian-film': {
    'ef-3': ['Gare centrale', 'Un vendeur de journaux parmi les trains du Caire'],
  },
  hollywood: {
    'hw-1': ['Titanic', 'Un grand bateau, un grand amour et un iceberg'],
    'hw-2': ['Le Roi lion', 'Un lionceau s’enfuit, puis revient prendre sa place'],
    'hw-3': [
      'Maman, j’ai raté l’avion',
      'Un enfant oublié et deux voleurs qui n’apprennent jamais',
    ],
    'hw-4': ['Jurassic Park', 'Des dinosaures et une panne de courant au mauvais moment'],
    'hw-5': ['Harry Potter', 'Des lunettes rondes, une baguette et une école de magie'],
    'hw-6': ['Star Wars', 'Des sabres de lumière et un père inattendu'],
    'hw-7': ['Les Dents de la mer', 'Après ça, plus personne ne s’est baigné tranquille'],
    'hw-8': ['Le Monde de Nemo', 'Un poisson perdu et un père qui traverse l’océan'],
  },
  netflix: {
    'nf-1': ['Enola Holmes', 'Une fille futée dont le frère est un détective célèbre'],
    'nf-2': ['La Casa de papel', 'Des combinaisons rouges, des masques et un homme qui a un plan'],
    'nf-3': ['Stranger Things', 'Des enfants à vélo et un monde à l’envers'],
    'nf-4': ['Mercredi', 'Deux tresses, aucun sourire et une danse célèbre'],
    'nf-5': ['La Chronique des Bridgerton', 'Des bals, des robes et des ragots imprimés'],
    'nf-6': ['The Crown', 'Une reine, sa famille et une très grande maison'],
    'nf-7': ['Lupin', 'Un voleur élégant qui change toujours de visage'],
    'nf-8': ['Le Jeu de la dame', 'Une orpheline qui bat tout le monde aux échecs'],
  },
};
