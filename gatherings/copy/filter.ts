/*
 * Keeps one complete set of strings for each language, to be read as `gatheringFilterCopy[lang]`.
 * The English set serves both as a translation and as the pattern for the others: their type is
 * `typeof en`, so a key that is missing or misspelled in one language does not compile.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Add or rename a key here first; the compiler then points to each language that lacks it. Without
 * `as const` the values have the type `string`, which is what lets the translations differ.
 * `unavailable` holds both the message and the action, so translations need both halves.
 */
const en = {
  viewAll: 'All my gatherings',
  upcoming: 'Upcoming',
  past: 'Past',
  all: 'All',
  unavailable: 'Unavailable gatherings — show all',
  emptyUpcoming: 'No upcoming gatherings. Create one or open an invite.',
  emptyPast: 'Your finished gatherings will appear here.',
};

/** Texts for the list of gatherings and its tabs. */
export const gatheringFilterCopy: Record<Locale, typeof en> = {
  ar: {
    viewAll: 'كل نوفراتي',
    upcoming: 'الجاية',
    past: 'اللي راحت',
    all: 'الكل',
    unavailable: 'نوفرات ما انفتحت — عرض الكل',
    emptyUpcoming: 'لسا ما في نوفرات جاية. نوفرة جديدة أو دعوة من صحابك، ومنبلّش.',
    emptyPast: 'النوفرات اللي خلصت بتطلع هون.',
  },
  en,
  nl: {
    viewAll: 'Al mijn avonden',
    upcoming: 'Komend',
    past: 'Geweest',
    all: 'Alle',
    unavailable: 'Sommige avonden ontbreken — toon alle',
    emptyUpcoming: 'Geen avonden gepland. Plan er een of open een uitnodiging.',
    emptyPast: 'Hier komen je afgelopen avonden te staan.',
  },
  de: {
    viewAll: 'Alle meine Treffen',
    upcoming: 'Demnächst',
    past: 'Vorbei',
    all: 'Alle',
    unavailable: 'Manche Treffen fehlen — alle zeigen',
    emptyUpcoming: 'Keine Treffen geplant. Plan eins oder öffne eine Einladung.',
    emptyPast: 'Hier stehen später deine vergangenen Treffen.',
  },
  fr: {
    viewAll: 'Toutes mes soirées',
    upcoming: 'À venir',
    past: 'Passées',
    all: 'Toutes',
    unavailable: 'Il manque des soirées — tout afficher',
    emptyUpcoming: 'Aucune soirée à venir. Organise-en une ou ouvre une invitation.',
    emptyPast: 'Tes soirées terminées apparaîtront ici.',
  },
};
