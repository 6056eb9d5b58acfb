/*
 * Plays many rounds with decks from changing packs and levels, and checks which questions are
 * dealt. Each round follows the same path as in the app: build a deck, pick with the seen numbers,
 * then remember what was dealt.
 */
import { packById } from '@/games/packs/packs';
import type { Level } from '@/games/packs/question-pack';
import { pickNext } from '@/games/questions/question-order';
import { SeenStore } from '@/games/questions/seen-store';
import { MemoryStore } from '@/platform/memory-store';

import { deckOf, positionInPack } from './deck';

test('no question is asked twice while its pack and level have new ones', async () => {
  // Stored by an older app, in which the packs did not have separate numbers yet.
  const store = new MemoryStore(new Map([['seen.v1', '{"who":[0,1,2,100000]}']]));
  const seen = new SeenStore(async () => store);
  await seen.load();
  const own = { id: '1', game: 'who', text: 'Who sings?', locale: 'ar' } as const;
  const heard: string[] = [];
  const play = async (name: string, voteLevel: Level) => {
    const pack = packById(name)!;
    const deck = deckOf({ voteGame: 'who', voteLevel }, pack, 'ar', [own]);
    const dealt = pickNext(deck, seen.seen('who'));
    // The next pick reads what is stored here, so it has to be finished before another round
    // starts.
    await seen.remember('who', dealt);
    const questions = dealt.map((id) => pack.questions[positionInPack(id)]!);
    expect(questions.map(({ level }) => level)).toEqual(dealt.map(() => voteLevel));
    heard.push(...questions.map(({ id }) => id));
  };
  // The first two packs return at the end with the same level, after others were played in
  // between.
  for (const [pack, level] of [
    ['ramadan', 1],
    ['wedding', 1],
    ['ramadan', 2],
    ['who-among-us', 1],
    ['ramadan', 1],
    ['wedding', 1],
  ] as const) {
    await play(pack, level);
  }
  // The set drops repeats, so equal sizes mean that nothing was heard twice in 42 questions.
  expect(new Set(heard).size).toBe(heard.length);
  expect(heard).toHaveLength(42);
});

test('own questions come again after the others, also if packs and levels take turns', async () => {
  const store = new MemoryStore();
  const seen = new SeenStore(async () => store);
  const own = ['Sings?', 'Cooks?', 'Drives?'].map(
    (text) => ({ id: text, game: 'who', text, locale: 'en' }) as const,
  );
  const rounds: number[][] = [];
  for (let round = 0; round < 60; round += 1) {
    // Two levels and three packs give all six combinations within six rounds.
    const voteLevel = ((round % 2) + 1) as Level;
    const pack = packById(['who-among-us', 'ramadan', 'wedding'][round % 3]!)!;
    const deck = deckOf({ voteGame: 'who', voteLevel }, pack, 'en', own);
    const dealt = pickNext(deck, seen.seen('who'));
    await seen.remember('who', dealt);
    // `rounds` still ends with the previous round here, so no number may appear in two rounds in a
    // row.
    expect(dealt.filter((id) => rounds.at(-1)?.includes(id))).toEqual([]);
    rounds.push(dealt);
  }
  expect(rounds.slice(-25).flat()).toEqual(expect.arrayContaining([100_000, 100_001, 100_002]));
});
