/*
 * Supplies the Dutch titles and hints that `charades.ts` flattens into its lists. As in German,
 * two categories are filled and the others are not offered.
 */
import type { TitleTable } from './en';

/**
 * Some works keep their English title, such as `hw-7`, while `hw-2` has a Dutch one; the id ties
 * them together across languages. A title must be unique within this table, or `content.test.ts`
 * fails.
 */
export const nl: TitleTable = {
  hollywood: {
    'hw-1': ['Titanic', 'Een groot schip, een grote liefde en een ijsberg'],
    'hw-2': ['De Leeuwenkoning', 'Een welp vlucht en komt terug om zijn plek op te eisen'],
    'hw-3': ['Home Alone', 'Een vergeten jongetje en twee inbrekers die het nooit leren'],
    'hw-4': ['Jurassic Park', 'Dinosaurussen, en de stroom valt op het verkeerde moment uit'],
    'hw-5': ['Harry Potter', 'Een rond brilletje, een toverstok en een school vol magie'],
    'hw-6': ['Star Wars', 'Zwaarden van licht en een vader die niemand zag aankomen'],
    'hw-7': ['Jaws', 'Hierna zwom niemand meer rustig'],
    'hw-8': ['Finding Nemo', 'Een verdwaalde vis en een vader die de oceaan overzwemt'],
  },
  netflix: {
    'nf-1': ['Enola Holmes', 'Een slim meisje met een beroemde detective als broer'],
    'nf-2': ['La Casa de Papel', 'Rode overalls, maskers en een man met een plan'],
    'nf-3': ['Stranger Things', 'Kinderen op de fiets en een wereld ondersteboven'],
    'nf-4': ['Wednesday', 'Twee vlechten, geen glimlach en een beroemd dansje'],
    'nf-5': ['Bridgerton', 'Bals, jurken en roddels op papier'],
    'nf-6': ['The Crown', 'Een koningin, haar familie en een erg groot huis'],
    'nf-7': ['Lupin', 'Een chique dief die er steeds anders uitziet'],
    'nf-8': ['The Queen’s Gambit', 'Een weesmeisje dat iedereen verslaat met schaken'],
  },
};
