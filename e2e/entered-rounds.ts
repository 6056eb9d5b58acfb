import type { SheetGame } from '@/contracts/results';
import { currentStep, entryReducer, startEntry } from '@/scorebook/engine/entry/entry';
import type { EntryAction } from '@/scorebook/engine/entry/form';
import type { SheetMode } from '@/scorebook/engine/games';
import { SCORE_SHEET_OPEN_KEY, sheetKey } from '@/scorebook/engine/storage/open-list';
import { after, ID, newSheet, type TableOptions } from '@/scorebook/engine/test-sheets';

type EnteredRound = TableOptions & { game: SheetGame; mode: SheetMode; answers: EntryAction[] };

/** Rounds of the score book that only have to be recorded, from the games that need most space. */
export const enteredRounds: Record<string, EnteredRound> = {
  'the queens of trix': {
    game: 'trix',
    mode: 'teams',
    answers: [
      { type: 'contract', contract: 'queens' },
      { type: 'rest', seat: 1 },
    ],
  },
  'the ladder of trix': {
    game: 'trix',
    mode: 'teams',
    answers: [
      { type: 'contract', contract: 'ladder' },
      { type: 'place', seat: 2 },
      { type: 'place', seat: 0 },
      { type: 'place', seat: 1 },
    ],
  },
  tarneeb: {
    game: 'tarneeb',
    mode: 'teams',
    answers: [
      { type: 'seat', seat: 1 },
      { type: 'bid', value: 8 },
      { type: 'trump', suit: 'hearts' },
      { type: 'tricks', value: 9 },
    ],
  },
  'forty-one': { game: 'fortyone', mode: 'teams', answers: [{ type: 'rest', seat: 1 }] },
  'eight players’ points': {
    game: 'other',
    mode: 'solo',
    players: 8,
    answers: Array.from({ length: 8 }, (_, side) => ({ type: 'points', side, value: 10 })),
  },
};

/** A round that ends its game once it is recorded. */
export const lastRound = (mode: SheetMode, players: number): EnteredRound => ({
  game: 'other',
  mode,
  players,
  rules: { target: 50 },
  // The second player or team wins, whose name is the longest.
  answers: Array.from({ length: mode === 'teams' ? 2 : players }, (_, side) => ({
    type: 'points',
    side,
    value: side === 1 ? 90 : side,
  })),
});

/** Some names are as long as the score book allows. */
const names = {
  ar: ['ليلى', 'عبد الرحمن الخطيب الكبير', 'سلمى', 'رامي', 'نور', 'هبة', 'زياد', 'كريم'],
  de: ['Lena', 'Maximilian von Hohenfeld', 'Jürgen', 'Sieglinde', 'Otto', 'Paul', 'Ida', 'Emma'],
};

/** Returns the names and texts with which a browser stores the score sheet of an entered round. */
export function storedRound({ answers, ...options }: EnteredRound, lang: keyof typeof names) {
  const empty = newSheet(options.game, options);
  const sheet =
    options.game === 'fortyone' ? after(empty, { type: 'bids', bids: [4, 3, 7, 3] }) : empty;
  const facts = answers.reduce(
    (entry, action) => entryReducer(sheet, entry, action),
    startEntry(sheet),
  );
  const players = sheet.players.map((one, seat) => ({ ...one, name: names[lang][seat] }));
  const draft = { step: currentStep(sheet, facts), facts };
  return [
    [SCORE_SHEET_OPEN_KEY, { kind: 'lumora-score-sheet-open', schemaVersion: 1, ids: [ID] }],
    [sheetKey(ID), { ...sheet, players, draft }],
  ].map(([key, record]) => [`lumora-text:${key}`, JSON.stringify(record)]);
}
