/*
 * Drives FinishedGame with a clock that is set by hand and a reporter whose promises the test
 * resolves itself. That lets a test decide whether an answer arrives before or after the next game
 * begins. The last table checks the words for an award, both shown and spoken.
 */
import { flushPromises } from '@/account/test-service';

import { xpEarnedWords } from './copy';
import { FinishedGame } from './finished-game';
import type { XpAward } from './queue';

const award: XpAward = { amount: 12, capped: false };

function screen() {
  const clock = { now: 1_000 };
  // Holds one resolver for each report, in the order of the calls, so `answers[0]` belongs to the
  // first game.
  const answers: ((award: XpAward | null) => void)[] = [];
  const report = jest.fn(
    (_game: string, _startedAt: number, _gameId?: string) =>
      new Promise<XpAward | null>((resolve) => answers.push(resolve)),
  );
  const game = new FinishedGame({ reporter: () => ({ report }), now: () => clock.now });
  return { clock, answers, report, game };
}

// Each list holds the successive values of `finished`, where null means still loading. The
// repeated true in the first row must not cause a second report.
test.each([
  ['once if the screen saw it begin', [null, false, true, true], undefined, 1],
  ['never if it had ended before the screen opened', [null, true], undefined, 0],
  ['once if it was restored and has an id', [null, true, true], 'own', 1],
  ['twice for two games in a row', [false, true, false, false, true], undefined, 2],
])('how often a finished game is reported: %s', (_, steps, gameId, times) => {
  const { game, report } = screen();
  for (const finished of steps) game.follow('xo', finished, { gameId });
  expect(report).toHaveBeenCalledTimes(times);
});

test('each game is reported with its own start, and shows only its own award', async () => {
  const { clock, answers, report, game } = screen();
  game.follow('xo', false);
  clock.now = 2_000;
  game.follow('xo', true);
  clock.now = 3_000;
  game.follow('xo', false);
  // The first game's answer arrives when the second has already begun. The round has moved on, so
  // the award is ignored.
  answers[0](award);
  await flushPromises();
  expect(game.snapshot().award).toBeNull();

  game.follow('xo', true);
  answers[1](award);
  await flushPromises();
  expect(game.snapshot().award).toEqual(award);
  game.follow('xo', false);
  expect(game.snapshot().award).toBeNull();
  // A start that the game remembers itself takes precedence over the clock: 500 is reported, not
  // 3000.
  game.follow('xo', true, { startedAt: 500, gameId: 'own' });
  expect(report.mock.calls).toEqual([
    ['xo', 1_000, undefined],
    ['xo', 3_000, undefined],
    ['xo', 500, 'own'],
  ]);
});

// U+2066 and U+2069 isolate the Arabic chip text as left-to-right, which keeps the plus sign in
// front of the number.
test.each([
  ['en', award, '+12 XP', 'You earned 12 XP'],
  ['ar', award, '\u2066+12 XP\u2069', 'كسبت 12 نقطة XP'],
  ['ar', { amount: 5, capped: false }, '\u2066+5 XP\u2069', 'كسبت 5 نقاط XP'],
  ['de', { amount: 40, capped: true }, 'Tageslimit für XP erreicht', 'Tageslimit für XP erreicht'],
  ['en', { amount: 0, capped: false }, "Today's XP limit reached", "Today's XP limit reached"],
] as const)('in "%s" %p reads %s', (lang, result, text, label) => {
  expect(xpEarnedWords(lang, result)).toEqual({ text, label });
});
