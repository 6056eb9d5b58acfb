import type { Locale } from '@/contracts/locales';

/**
 * The build that is made from this code. The service announces it to phones, so each new build
 * needs a higher number.
 */
export const release: {
  version: string;
  build: number;
  notes: Record<Locale, string[]>;
} = {
  version: '1.0.0',
  build: 1,
  notes: {
    ar: ['سهرات مع دعوات وردود وألعاب على تلفون واحد أو أكتر.'],
    en: ['Evenings with invitations, replies, and games on one phone or on many.'],
    nl: ['Avonden met uitnodigingen, antwoorden en spellen, op één telefoon of op meer.'],
    de: ['Abende mit Einladungen, Antworten und Spielen, auf einem Handy oder auf mehreren.'],
    fr: ['Des soirées avec invitations, réponses et jeux, sur un téléphone ou plusieurs.'],
  },
};
