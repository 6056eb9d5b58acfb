/*
 * Checks the games that ask questions: the order in which questions return, what stays secret
 * during a round, and how answers earn points. Each test plays through the helper openGame, whose
 * act gives the code of a refusal or null, and whose clock moves only with wait. Later rounds
 * depend on earlier ones, since the host must tap “next” before new answers count.
 */
import { idOf, openGame } from './test-party-game';

test.each(['who', 'two', 'write', 'banned', 'proverb', 'speed'] as const)(
  '%s: no question comes again before all others, and then the oldest come first',
  (name) => {
    const asked: number[] = [];
    const first: unknown[] = [];
    // Each game is told about all questions asked before it, as in a group that plays 40 times in
    // a row.
    const rounds = Array.from({ length: 40 }, () => {
      const game = openGame(name, 4, { asked: [...asked] });
      const { question, teamGame } = game.view();
      first.push(question?.options?.toSorted() ?? question?.prompt ?? teamGame?.card);
      const before = [...asked];
      asked.push(...game.asked());
      return { before, now: game.asked() };
    });
    const size = rounds[0]!.now.length;
    const total = new Set(asked).size;
    for (const { before, now } of rounds) {
      // If 30 questions came up and a game takes 5, the latest 25 may not return, so only the 5
      // oldest are left.
      const recent = before.slice(-(total - size));
      expect(now.filter((question) => recent.includes(question))).toEqual([]);
    }
    const games = Math.floor(total / size);
    expect(games).toBeGreaterThan(2);
    // Texts are compared here, not positions, so two entries with the same text would be noticed
    // too.
    expect(new Set(first.slice(0, games).map(String)).size).toBe(games);
  },
);

test('proverbs: the endings stay secret, and quick answers earn more', () => {
  const keys: number[] = [];
  // A game with the same questions, played only to learn the right answers.
  const peek = openGame('proverb', 2);
  // Voting on anything ends the round and reveals the right place, which is collected for the game
  // against the clock.
  for (let round = 0; round < 5; round += 1) {
    expect(peek.view().question!.correct).toBeUndefined();
    peek.act(0, 'vote', { choice: 0 });
    peek.act(1, 'vote', { choice: 0 });
    keys.push(peek.view().question!.correct!);
    peek.act(0, 'next');
  }
  const { view, act, wait, outcome } = openGame('speed', 3);
  expect(act(0, 'vote', { choice: 0 })).toBe('too_early');
  for (const right of keys) {
    // The countdown takes 3000 ms, so the first vote comes right at the opening and earns 10
    // points. The second comes 4600 ms later and earns 7.
    wait(3000);
    act(1, 'vote', { choice: right });
    expect(act(1, 'vote', { choice: right })).toBe('already_voted');
    wait(4600);
    act(2, 'vote', { choice: right });
    // Goes past the 15 seconds for an answer, so the round ends without the vote of player 0.
    wait(11_000);
    const { phase, votes } = view();
    expect([phase, votes]).toEqual(['reveal', [null, right, right]]);
    expect(act(1, 'next')).toBe('host_only');
    expect(act(0, 'next')).toBeNull();
  }
  expect(outcome()).toEqual({ match: 1, scores: [0, 50, 35], winners: [1] });
});

test('a number: the host asks, the nearest guesses win', () => {
  const { view, act, outcome } = openGame('number', 3);
  const question = { prompt: 'How many steps to the roof?', value: 96 };
  expect(act(1, 'set-question', question)).toBe('host_only');
  expect(act(0, 'set-question', { ...question, value: 0.5 })).toBe('invalid_question');
  for (let round = 0; round < 3; round += 1) {
    act(0, 'set-question', question);
    expect(act(0, 'guess', { value: 96 })).toBe('host_cannot_guess');
    // The phone does not ask this player for a guess, even if another one has become the host.
    expect(view(0).submitted).toBe(true);
    act(1, 'guess', { value: 90 });
    // The asker's number and the first guess must not appear anywhere in the view of a player who
    // has yet to guess.
    expect(JSON.stringify(view(2))).not.toMatch(/96|90/);
    expect(view(2)).toMatchObject({ received: 1, required: 2, submitted: false });
    act(2, 'guess', { value: 102 });
    expect(view()).toMatchObject({ question: { correct: 96 }, votes: [null, 90, 102] });
    act(0, 'next');
  }
  // Both guesses miss by 6, so they share the win with 3 points in each round.
  expect(outcome()).toEqual({ match: 1, scores: [0, 9, 9], winners: [1, 2] });
});

test('who wrote it: answers are shown without their authors, and not to the player who wrote them', () => {
  const { view, act, outcome } = openGame('write', 3);
  for (let round = 0; round < 3; round += 1) {
    expect(act(0, 'authors', { authors: [idOf(1), idOf(2)] })).toBe('wrong_phase');
    for (const seat of [0, 1, 2]) act(seat, 'answer', { text: `answer ${seat}` });
    const cards = view(0).writing!.cards;
    expect(cards.map(({ text }) => text).sort()).toEqual(['answer 1', 'answer 2']);
    expect(cards.some(({ authorId }) => authorId)).toBe(false);
    // Finds the right authors from the digit at the end of each text, whatever the order of the
    // cards.
    const authors = cards.map(({ text }) => idOf(Number(text.at(-1))));
    expect(act(0, 'authors', { authors: [idOf(0), idOf(1)] })).toBe('invalid_choice');
    act(0, 'authors', { authors });
    act(1, 'authors', { authors: [idOf(0), idOf(2)] });
    act(2, 'authors', { authors: [idOf(0), idOf(1)] });
    expect(view(0).writing!.cards.map(({ authorId }) => authorId)).toEqual(authors);
    // Each player gets their own guesses back, to see which of them were right.
    expect(view(0).writing!.cards.map(({ guessId }) => guessId)).toEqual(authors);
    expect(view(2).writing!.cards.map(({ guessId }) => guessId)).toEqual([idOf(0), idOf(1)]);
    act(0, 'next');
  }
  // Only this score is certain: 2 right authors in 3 rounds. The others guess without looking at
  // the cards.
  expect(outcome()!.scores[0]).toBe(6);
});
