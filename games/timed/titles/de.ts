/*
 * Supplies the German titles and hints that `charades.ts` flattens into its lists. Only two
 * categories are filled, so `charadesCategoriesFor('de')` offers just those, although the others
 * still have German names.
 */
import type { TitleTable } from './en';

/**
 * Keep the ids in this order, because `content.test.ts` compares them one by one. It also allows
 * at most 27 characters for a title and 74 for a hint. A work goes by its German title: `hw-7` is
 * "Jaws" in the English table.
 */
export const de: TitleTable = {
  hollywood: {
    'hw-1': ['Titanic', 'Ein großes Schiff, eine große Liebe und ein Eisberg'],
    'hw-2': [
      'Der König der Löwen',
      'Ein Junges flieht und kommt zurück, um seinen Platz einzunehmen',
    ],
    'hw-3': [
      'Kevin – Allein zu Haus',
      'Ein vergessener Junge und zwei Einbrecher, die nie dazulernen',
    ],
    'hw-4': ['Jurassic Park', 'Dinosaurier, und der Strom fällt zur falschen Zeit aus'],
    'hw-5': ['Harry Potter', 'Runde Brille, Zauberstab und eine Schule für Magie'],
    'hw-6': ['Star Wars', 'Schwerter aus Licht und ein Vater, mit dem keiner rechnet'],
    'hw-7': ['Der weiße Hai', 'Danach schwamm niemand mehr entspannt'],
    'hw-8': ['Findet Nemo', 'Ein verlorener Fisch und ein Vater, der den Ozean durchquert'],
  },
  netflix: {
    'nf-1': ['Enola Holmes', 'Ein kluges Mädchen, dessen Bruder ein berühmter Detektiv ist'],
    'nf-2': ['Haus des Geldes', 'Rote Overalls, Masken und ein Mann mit Plan'],
    'nf-3': ['Stranger Things', 'Kinder auf Fahrrädern und eine Welt, die kopfsteht'],
    'nf-4': ['Wednesday', 'Zwei Zöpfe, kein Lächeln und ein berühmter Tanz'],
    'nf-5': ['Bridgerton', 'Bälle, Kleider und gedruckter Klatsch'],
    'nf-6': ['The Crown', 'Eine Königin, ihre Familie und ein sehr großes Haus'],
    'nf-7': ['Lupin', 'Ein eleganter Dieb, der immer anders aussieht'],
    'nf-8': ['Das Damengambit', 'Ein Waisenmädchen, das alle im Schach schlägt'],
  },
};
