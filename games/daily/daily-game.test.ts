/*
 * Drives `DailyGame` without a screen, on a store in memory that can be told to fail. Several
 * games opened on one store stand for leaving the puzzle and coming back.
 */
import { MemoryStore } from '@/platform/memory-store';

import { DailyGame } from './daily-game';

const day = '1970-01-01';

function openOn(store: MemoryStore, lang: 'en' | 'nl' = 'en') {
  return new DailyGame(lang, day, async () => store);
}

test('a guess counts only once it is stored, and is still there when the puzzle is opened again', async () => {
  const store = new MemoryStore();
  const game = openOn(store);
  const { answer } = game.puzzle;
  // Refused because nothing has been loaded yet, even though the word is right.
  expect(await game.guess(answer)).toBe(false);

  await game.load();
  // Not awaited yet, so that the state during storing can be checked.
  const guessing = game.guess(answer);
  expect(game.snapshot()).toMatchObject({ busy: true, record: { guesses: [] } });
  expect(await game.guess(answer)).toBe(false);
  expect(await guessing).toBe(true);

  const again = openOn(store);
  await again.load();
  expect(again.snapshot().record).toEqual({ day, guesses: [answer] });
  expect(await again.guess(answer)).toBe(false);

  // The language is part of the storage key, so the English guess does not appear here.
  const dutch = openOn(store, 'nl');
  await dutch.load();
  expect(dutch.snapshot().record.guesses).toEqual([]);
});

test('a failure to read or store guesses is reported, and the player can try again', async () => {
  const store = new MemoryStore();
  const game = openOn(store);
  store.failure = new Error('full');
  await game.load();
  expect(game.snapshot()).toMatchObject({ loaded: false, busy: false, failure: 'error' });

  store.failure = null;
  await game.load();
  expect(await game.guess('12')).toBe(false);
  expect(game.snapshot().failure).toBe('invalid');

  // The record changes only after the store has accepted the guess, so it stays empty here.
  store.failure = new Error('full');
  expect(await game.guess(game.puzzle.answer)).toBe(false);
  expect(game.snapshot()).toMatchObject({ failure: 'error', record: { guesses: [] } });
});
