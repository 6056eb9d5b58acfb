/*
 * Builds a record of game titles for each language from three sources: the catalogue for online
 * games, the score book's texts for three card games, and a general name for any other.
 */
import { eachLocale, type Locale } from '@/contracts/locales';
import { ROOM_GAMES, type RoomGame } from '@/contracts/table/games';
import { gameTitle } from '@/games/library/catalog';
import { scoreCopy } from '@/words/score/score-copy';

type GameNames = Record<RoomGame | 'fortyone' | 'baloot' | 'uno' | 'other', string>;

const cardGame: Record<Locale, string> = {
  ar: 'لعبة ورق',
  en: 'Card game',
  nl: 'Kaartspel',
  de: 'Kartenspiel',
  fr: 'Jeu de cartes',
};

/** The names of the online games, and of some that are played with real cards. */
export const gameNames = eachLocale((lang): GameNames => {
  // `Object.fromEntries` forgets which keys it was given, so the result is cast below;
  // `ROOM_GAMES` supplies them.
  const online = Object.fromEntries(ROOM_GAMES.map((game) => [game, gameTitle(game, lang)]));
  const { fortyone, baloot, uno } = scoreCopy[lang].games;
  // Later entries win, so the two English titles must follow the catalogue's to replace them. In
  // other languages the condition is `false`, and spreading that adds nothing.
  return {
    ...(online as Record<RoomGame, string>),
    ...(lang === 'en' && { write: 'Who said it?', speed: 'Speed question' }),
    fortyone,
    baloot,
    uno,
    other: cardGame[lang],
  };
});
