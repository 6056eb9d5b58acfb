/*
 * Holds the wording for the choice of a table theme in each language. The types require every
 * locale to have every phrase, so a new language or phrase does not compile until it is filled in
 * throughout.
 */
import type { Locale } from '@/contracts/locales';

type ThemeWords = Record<
  'title' | 'shared' | 'fromHost' | 'personal' | 'current' | 'wide' | 'applied',
  string
>;

/**
 * `{name}` in `applied` is ordinary text here, and has to be replaced with a theme's name before
 * the sentence is shown. The compiler sees only strings: a translation that loses or renames the
 * placeholder still compiles.
 */
export const themeWords: Record<Locale, ThemeWords> = {
  ar: {
    title: 'ثيم الطاولة',
    shared: 'ثيم الطاولة للكل',
    fromHost: 'الثيم من المضيف وبيبين عند الكل.',
    personal: 'ثيمك الشخصي',
    current: 'مختار',
    wide: 'الوجه العريض — حروف أكبر على كل طقم',
    applied: '{name} صار عالطاولة',
  },
  en: {
    title: 'Table theme',
    shared: 'Theme for everyone',
    fromHost: "The host's theme is shared by everyone.",
    personal: 'Your personal theme',
    current: 'Selected',
    wide: 'Wide face — larger print on every theme',
    applied: '{name} is on the table',
  },
  nl: {
    title: 'Tafelthema',
    shared: 'Thema voor iedereen',
    fromHost: 'Iedereen ziet het thema van de host.',
    personal: 'Je persoonlijke thema',
    current: 'Gekozen',
    wide: 'Brede druk — grotere letters op elk thema',
    applied: '{name} ligt nu op tafel',
  },
  de: {
    title: 'Tischdesign',
    shared: 'Design für alle',
    fromHost: 'Alle sehen das Design des Gastgebers.',
    personal: 'Dein persönliches Design',
    current: 'Gewählt',
    wide: 'Breite Schrift — größere Zeichen in jedem Design',
    applied: '{name} liegt jetzt auf dem Tisch',
  },
  fr: {
    title: 'Thème de table',
    shared: 'Thème pour tout le monde',
    fromHost: 'Tout le monde voit le thème de l’hôte.',
    personal: 'Ton thème personnel',
    current: 'Choisi',
    wide: 'Grandes cartes — caractères plus grands sur chaque thème',
    applied: '{name} est sur la table',
  },
};
