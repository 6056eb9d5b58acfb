/*
 * Plays whole party games through the interface of the service, and checks what each seat sees,
 * which actions are refused and who wins. The function open keeps the state, the clock and the
 * current round of one game in a closure, and the tests reach them only through the functions it
 * returns. An action goes through act, which first reads the round from a view and then either
 * replaces the state or returns the code of the refusal. Time stands still until wait moves it,
 * and chance is one fixed number, so each run deals, rolls and orders in the same way.
 */
import type { RoomAction, RoomActionType } from '@/contracts/table/action';
import type { RoomGame } from '@/contracts/table/games';
import { roomView, type RoomView } from '@/contracts/table/view';
import { Refusal } from '@/service/refusal';
import type { Moment } from '@/service/tables/game';
import { games } from '@/service/tables/games';

/**
 * Games fill different parts of a view, so a field may be missing here, but a field that is
 * present must still fit the contract.
 */
const viewSchema = roomView.partial();

/**
 * The seat takes the place of one digit, so this gives a well-formed id only for seats 0 to 9.
 */
const idOf = (seat: number) => `0000000${seat}-0000-4000-8000-000000000000`;

/**
 * The questions of earlier games, oldest first, and the number that each call of random returns.
 */
type Given = { asked?: readonly number[]; chance?: number };

/** A game among people, whose host sits first. */
function open(name: RoomGame, count: number, { asked = [], chance = 0.4 }: Given = {}) {
  const game = games[name];
  // One object serves the whole game. When wait changes its time, the next action, view or due
  // step sees the new time.
  const moment: Moment = { now: 1000, random: () => chance };
  const players = Array.from({ length: count }, (_, seat) => ({
    id: idOf(seat),
    name: `P${seat}`,
    avatarId: 1,
  }));
  // The first half of the seats is team 0: with six players, seats 0 to 2 against 3 to 5. With
  // three players, seats 0 and 1 are below 1.5 and only seat 2 is in team 1.
  const teams = players.map((_, seat) => (seat < count / 2 ? 0 : 1) as 0 | 1);
  const table = {
    code: '0123456789AB',
    locale: 'en',
    speed: 'normal',
    first: null,
    asked,
  } as const;
  let state = game.start({ ...table, players, teams, options: {} }, moment);
  let round = 0;
  const view = (seat = 0): RoomView => {
    // Each look at the game also checks the view against the contract, so a test fails on a
    // malformed view even if it reads only one field of it.
    const { error, data } = viewSchema.safeParse(game.view(state, seat, moment.now));
    expect(error).toBeUndefined();
    // Kept for act, which must name the round that the player is looking at. Games without rounds
    // get 0.
    round = data!.round ?? 0;
    return data as RoomView;
  };
  return {
    view,
    // Adds the whole time first and then runs at most one due step. A test that needs two steps,
    // or the state between them, must therefore wait twice. Games without timed steps only see the
    // clock move.
    wait: (milliseconds: number) => {
      moment.now += milliseconds;
      const due = game.dueAt?.(state) ?? null;
      if (due !== null && due <= moment.now) state = game.runDue!(state, moment);
    },
    /** Returns the code of the refusal, or null if the action was accepted. */
    act: (player: number, type: RoomActionType, more: Partial<RoomAction> = {}) => {
      // Called only to refresh the round. Without it, an action after “next” would still carry the
      // number of the previous round.
      view();
      // All actions share one request id, whose digit belongs to no seat in these tests. The extra
      // fields come last, so they can replace the round as well.
      const action = { requestId: idOf(9), type, round, ...more };
      try {
        // If the game throws, nothing is assigned, so a refused action leaves the state as it was.
        state = game.act(state, { player, host: player === 0, action }, moment);
        return null;
      } catch (error) {
        // Only refusals are expected results. Any other error is a bug in the game and must fail
        // the test.
        if (!(error instanceof Refusal)) throw error;
        return error.code;
      }
    },
    /** Lets the players go on after a break in which all phones were put away. */
    goOn: () => {
      state = game.restartClock!(state, moment);
    },
    /** Makes only these players absent. */
    miss: (...absent: number[]) => {
      // Each call replaces the whole list of absent players, so miss() brings everybody back. Seat
      // 0 stays the host, even while absent.
      state = game.setAttendance!(state, { absent, host: 0 }, moment);
    },
    outcome: () => game.outcome!(state),
    asked: () => game.askedQuestions!(state),
  };
}

test.each(['who', 'two', 'write', 'banned', 'proverb', 'speed'] as const)(
  '%s: no question comes again before all others, and then the oldest come first',
  (name) => {
    const asked: number[] = [];
    const first: unknown[] = [];
    const rounds = Array.from({ length: 40 }, () => {
      // The game gets a copy, because the list grows below while earlier rounds are still to be
      // compared.
      const game = open(name, 4, { asked: [...asked] });
      const { question, teamGame } = game.view();
      // The options are sorted because their order may differ between games. Without that, the
      // same question could look like a new one. Games without options are told apart by their
      // prompt or their first card.
      first.push(question?.options?.toSorted() ?? question?.prompt ?? teamGame?.card);
      const before = [...asked];
      asked.push(...game.asked());
      return { before, now: game.asked() };
    });
    const size = rounds[0]!.now.length;
    // Counts the different questions that came up in the 40 games.
    const total = new Set(asked).size;
    for (const { before, now } of rounds) {
      // Only the oldest questions may return. With 20 questions and 5 in a game, the last 15 asked
      // are forbidden, which leaves exactly the 5 that were asked longest ago. In the first games
      // the list is shorter, and then nothing in it may return.
      const recent = before.slice(-(total - size));
      expect(now.filter((question) => recent.includes(question))).toEqual([]);
    }
    const games = Math.floor(total / size);
    // With fewer games before the questions run out, the checks of the order would prove little.
    expect(games).toBeGreaterThan(2);
    // Until the questions run out, each game must also open with a different one, as the players
    // see it.
    expect(new Set(first.slice(0, games).map(String)).size).toBe(games);
  },
);

test('proverbs: the endings stay secret, and quick answers earn more', () => {
  const keys: number[] = [];
  // A game with the same questions, played only to learn the right answers.
  const peek = open('proverb', 2);
  // The answer becomes visible only when both players have voted. Their own votes do not matter,
  // so both choose the first option.
  for (let round = 0; round < 5; round += 1) {
    expect(peek.view().question!.correct).toBeUndefined();
    peek.act(0, 'vote', { choice: 0 });
    peek.act(1, 'vote', { choice: 0 });
    keys.push(peek.view().question!.correct!);
    peek.act(0, 'next');
  }
  const { view, act, wait, outcome } = open('speed', 3);
  // The clock is at 1000 and the question opens at 4000, so this vote comes during the countdown.
  expect(act(0, 'vote', { choice: 0 })).toBe('too_early');
  for (const right of keys) {
    // Exactly the length of the countdown, so player 1 votes in the first millisecond and gets the
    // full 10 points.
    wait(3000);
    act(1, 'vote', { choice: right });
    expect(act(1, 'vote', { choice: right })).toBe('already_voted');
    // After 4600 ms, three full steps of 1500 ms have passed, so this right answer earns 10 - 3 =
    // 7 points.
    wait(4600);
    act(2, 'vote', { choice: right });
    // Now 15,600 ms have passed since the opening. The 15 seconds are over, and the due step
    // reveals the answer although player 0 never voted.
    wait(11_000);
    const { phase, votes } = view();
    expect([phase, votes]).toEqual(['reveal', [null, right, right]]);
    expect(act(1, 'next')).toBe('host_only');
    expect(act(0, 'next')).toBeNull();
  }
  // Five rounds of 10 and 7 points give 50 and 35.
  expect(outcome()).toEqual({ match: 1, scores: [0, 50, 35], winners: [1] });
});

test('a number: the host asks, the nearest guesses win', () => {
  const { view, act, outcome } = open('number', 3);
  const question = { prompt: 'How many steps to the roof?', value: 96 };
  expect(act(1, 'set-question', question)).toBe('host_only');
  // A fraction is refused as the answer to a question.
  expect(act(0, 'set-question', { ...question, value: 0.5 })).toBe('invalid_question');
  for (let round = 0; round < 3; round += 1) {
    act(0, 'set-question', question);
    expect(act(0, 'guess', { value: 96 })).toBe('host_cannot_guess');
    // The phone does not ask this player for a guess, even if another one has become the host.
    expect(view(0).submitted).toBe(true);
    act(1, 'guess', { value: 90 });
    // Searches the whole view as text, so neither the answer nor the guess of another player can
    // leak through any field. The clock never moves in this test, so no time can contain these
    // digits by accident.
    expect(JSON.stringify(view(2))).not.toMatch(/96|90/);
    // Two guesses are required from three players, because the one who asked does not guess.
    expect(view(2)).toMatchObject({ received: 1, required: 2, submitted: false });
    act(2, 'guess', { value: 102 });
    expect(view()).toMatchObject({ question: { correct: 96 }, votes: [null, 90, 102] });
    act(0, 'next');
  }
  // The guesses 90 and 102 are both 6 away from 96, so both players get the 3 points of each of
  // the three rounds.
  expect(outcome()).toEqual({ match: 1, scores: [0, 9, 9], winners: [1, 2] });
});

test('who wrote it: answers are shown without their authors, and not to the player who wrote them', () => {
  const { view, act, outcome } = open('write', 3);
  for (let round = 0; round < 3; round += 1) {
    // Nobody can name authors before the answers are in.
    expect(act(0, 'authors', { authors: [idOf(1), idOf(2)] })).toBe('wrong_phase');
    for (const seat of [0, 1, 2]) act(seat, 'answer', { text: `answer ${seat}` });
    const cards = view(0).writing!.cards;
    expect(cards.map(({ text }) => text).sort()).toEqual(['answer 1', 'answer 2']);
    expect(cards.some(({ authorId }) => authorId)).toBe(false);
    // The order of the cards is not known in advance, so the right authors are read from the last
    // character of each text: “answer 2” belongs to seat 2.
    const authors = cards.map(({ text }) => idOf(Number(text.at(-1))));
    // A player cannot name themselves as an author, since their own answer is not among their
    // cards.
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
  // Two right guesses in each of three rounds. The other scores depend on the order of the cards,
  // because those players guess in a fixed order.
  expect(outcome()!.scores[0]).toBe(6);
});

test.each([
  ['host', 0.4, 0],
  ['guest', 0.6, 1],
])('xo: chance lets the %s begin', (_, chance, first) => {
  const { act, view } = open('xo', 2, { chance });
  // The player who does not begin tries first. The refusal leaves the square free for the move
  // below.
  expect(act(1 - first, 'move', { choice: 4 })).toBe('not_your_turn');
  expect(act(first, 'move', { choice: 4 })).toBeNull();
  expect(view().board).toMatchObject({ turn: 1 - first, cells: expect.arrayContaining([first]) });
});

test('xo and memory: only the player on turn moves, and hidden pictures stay hidden', () => {
  const xo = open('xo', 2);
  expect(xo.act(1, 'move', { choice: 0 })).toBe('not_your_turn');
  // The index decides the player: seat 0 takes squares 0, 1 and 2, which make a row, and seat 1
  // takes 3 and 4.
  for (const [turn, choice] of [0, 3, 1, 4, 2].entries()) xo.act(turn % 2, 'move', { choice });
  expect(xo.view().board).toMatchObject({ done: true, winner: 0 });
  expect(xo.act(1, 'move', { choice: 8 })).toBe('game_over');

  const memory = open('memory', 2);
  expect(memory.view().board!.cards!.every((card) => card === null)).toBe(true);
  // The pictures seen so far, by place. Both players share this memory, which keeps the game
  // short.
  const seen = new Map<number, number>();
  for (let steps = 0; !memory.outcome(); steps += 1) {
    // Stops the test if the game makes no progress, instead of looping forever.
    expect(steps).toBeLessThan(500);
    const { turn, cards, open: up } = memory.view().board!;
    if (up!.length === 2) {
      expect(memory.act(1 - turn, 'hide')).toBe('not_your_turn');
      // However early this is, the other player sees the second card for a while.
      expect(memory.act(turn, 'hide')).toBeNull();
      // The early request is accepted but not carried out yet: the cards stay open until 1200 ms
      // have passed, and only then does the turn change.
      memory.wait(1199);
      expect(memory.view().board).toMatchObject({ turn, open: up });
      memory.wait(1);
      expect(memory.view().board).toMatchObject({ turn: 1 - turn, open: [] });
      continue;
    }
    const closed = cards!.flatMap((card, place) => (card === null ? [place] : []));
    // A closed place known to hold the picture of the single open card. The check of the length
    // matters: with no open card, the picture to look for is undefined, and so is the entry of
    // each place not yet seen, so they would count as twins.
    const twin = closed.find((place) => seen.get(place) === cards![up![0]!] && up!.length === 1);
    // Without a known twin, an unseen place teaches the most. If all closed places have been seen,
    // the first one will do.
    const choice = twin ?? closed.find((place) => !seen.has(place)) ?? closed[0]!;
    memory.act(turn, 'move', { choice });
    const picture = memory.view().board!.cards![choice];
    if (picture !== null) seen.set(choice, picture!);
  }
  // Each pair counts for one player, so the scores add up to the ten pairs, however they are
  // shared.
  expect(memory.outcome()!.scores.reduce((sum, pairs) => sum + pairs)).toBe(10);
});

test('memory: two cards that do not match are turned back after a while, if the player forgets it', () => {
  const { view, act, wait } = open('memory', 2);
  // Opens neighbours until two of them differ. A matching pair does not stay in the open list and
  // leaves the turn with player 0, who goes on with the next two places.
  for (let pair = 0; view().board!.open!.length < 2; pair += 1) {
    act(0, 'move', { choice: 2 * pair });
    act(0, 'move', { choice: 2 * pair + 1 });
  }
  // Just before and exactly at 15 seconds: the cards are still open at 14,900 ms and turned back
  // at 15,000 ms.
  wait(14_900);
  expect(view().board).toMatchObject({ turn: 0, open: [expect.any(Number), expect.any(Number)] });
  wait(100);
  expect(view().board).toMatchObject({ turn: 1, open: [] });
});

test('ludo: a turn ends by itself, and a late tap on “Next turn” does not end the next one', () => {
  // Everybody rolls a three, and nobody can move a pawn.
  const { view, act, wait } = open('ludo', 2);
  act(0, 'roll');
  // The result of the roll stays on the table for two seconds, and only then is it the other
  // player's turn.
  wait(1500);
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'no-move' } });
  wait(500);
  expect(view().table).toMatchObject({ turn: 1, game: { phase: 'roll' } });
  // A late tap is accepted without a refusal, but changes nothing. This is checked both before and
  // after player 1 rolls, because in the second case the button really works for the player on
  // turn.
  expect(act(0, 'table-next')).toBeNull();
  act(1, 'roll');
  expect(act(0, 'table-next')).toBeNull();
  expect(view().table).toMatchObject({ turn: 1, game: { phase: 'no-move' } });
  expect(act(1, 'table-next')).toBeNull();
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
});

test('ludo: after a six, the same player rolls again, and the choice of a pawn has no time limit', () => {
  // With this chance, each roll is a six.
  const { view, act, wait } = open('ludo', 2, { chance: 0.9 });
  act(0, 'roll');
  wait(60_000);
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'move', die: 6 } });
  act(0, 'table-move', { choice: 0 });
  wait(2000);
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
  // Before the roll there is nothing to end, so the tap must not give away the extra turn.
  expect(act(0, 'table-next')).toBeNull();
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
});

test('the word chain: the next player judges, and a player who forgets a word is out', () => {
  const { view, act, wait, outcome } = open('chain', 3);
  // The wait is longer than the short time after “Ready” in which “Done” has no effect.
  const recite = (player: number) => {
    act(player, 'party-ready');
    wait(5000);
    act(player, 'party-done');
  };
  recite(0);
  expect(act(2, 'party-correct', { text: 'tea' })).toBe('referee_only');
  expect(act(1, 'party-correct', { text: 'two words' })).toBe('invalid');
  act(1, 'party-correct', { text: 'Tea' });
  // The word is stored in lower case. The judge recites next, so the list is hidden from them but
  // not from the others.
  expect([view(0).party!.words, view(1).party!.words]).toEqual([['tea'], undefined]);
  recite(1);
  act(2, 'party-wrong');
  // Player 1 is out now, so player 2 recites.
  act(2, 'party-ready');
  expect(act(0, 'party-timeout')).toBe('too_early');
  act(0, 'party-pause');
  // A minute of pause does not use up the time to recite. Only the 20 seconds after it do, and
  // they are enough for the timeout.
  wait(60_000);
  act(0, 'party-resume');
  wait(20_000);
  expect(act(2, 'party-timeout')).toBeNull();
  expect(outcome()).toMatchObject({ winners: [0] });
});

test('the word chain: a player who is out judges while the others are absent, until one player is left', () => {
  const { view, act, wait, miss, outcome } = open('chain', 4);
  const recite = (player: number) => {
    act(player, 'party-ready');
    wait(5000);
    act(player, 'party-done');
  };
  recite(0);
  act(1, 'party-wrong');
  recite(1);
  miss(2, 3);
  // Both players who are still in the game besides the one reciting are absent, so the judge has
  // to be someone who is out.
  expect(view().party!.referee).toBe(0);
  expect(outcome()).toBeNull();
  act(0, 'party-wrong');
  // Only the absent players can still win, and they may come back.
  expect([outcome(), view().party!.alive]).toEqual([null, [false, false, true, true]]);
  // Player 2 comes back and recites while player 3 stays away.
  miss(3);
  recite(2);
  expect(view().party!.referee).toBe(0);
  expect(act(0, 'party-correct', { text: 'tea' })).toBeNull();
  expect(view().party!.words).toEqual(['tea']);
  // Player 3 is still alive but absent, so a right answer from the only player present ends the
  // game.
  expect(outcome()).toMatchObject({ winners: [2] });

  const two = open('chain', 2);
  two.act(0, 'party-ready');
  two.act(0, 'party-done');
  two.miss(1);
  // Nobody judges their own words, even when no one else is there. The game waits for the opponent
  // instead.
  expect(two.act(0, 'party-correct', { text: 'tea' })).toBe('referee_only');
  expect(two.outcome()).toBeNull();
});

test('yes and no for two: a player whose opponent is gone can settle the dispute alone', () => {
  const { view, act, miss } = open('yesno', 2);
  act(0, 'party-ready');
  act(1, 'party-claim');
  expect(act(0, 'party-reject')).toBe('referee_only');
  // With the opponent away, the player who answers becomes the judge. The role goes back as soon
  // as the opponent returns, and has to be lost again before the rejection is accepted.
  miss(1);
  expect(view().party!.referee).toBe(0);
  miss();
  expect(view().party!.referee).toBe(1);
  miss(1);
  expect(act(0, 'party-reject')).toBeNull();
  expect(view().party!.phase).toBe('playing');
});

test('yes and no: a point for each second without the forbidden words', () => {
  const { view, act, wait, outcome } = open('yesno', 2);
  act(0, 'party-ready');
  wait(10_000);
  // Players cannot accuse themselves of a forbidden word.
  expect(act(0, 'party-claim')).toBe('invalid_choice');
  act(1, 'party-claim');
  // The clock stands still during the dispute. Only 10 + 5.5 seconds of play count, and the half
  // second is dropped, which gives 15 points.
  wait(30_000);
  act(1, 'party-reject');
  wait(5500);
  act(1, 'party-claim');
  act(1, 'party-confirm');
  expect(view().party).toMatchObject({ phase: 'result', award: 15 });
  act(0, 'party-next');
  act(1, 'party-ready');
  // Nobody objects in the full minute, which is worth 60 points.
  wait(60_000);
  act(0, 'party-timeout');
  act(0, 'party-next');
  expect(outcome()).toEqual({ match: 1, scores: [15, 60], winners: [1] });
});

test.each(['charades', 'banned'] as const)(
  '%s: only the acting player and the judge see the card',
  (name) => {
    const { view, act, wait, outcome } = open(name, 6);
    const actors = [];
    for (let turn = 0; turn < 6; turn += 1) {
      const { actor, referee, activeTeam } = view().teamGame!;
      actors.push(actor);
      // In charades the judge has to write a title before there is a card to show. In the other
      // game the card is there from the start.
      if (name === 'charades') act(referee, 'team-prepare', { text: 'The Long Night' });
      // Asks each seat for its own view, so a card shown to any player besides these two fails the
      // test.
      const holders = [0, 1, 2, 3, 4, 5].filter((seat) => view(seat).teamGame!.card);
      expect(holders).toEqual([actor, referee].sort());
      expect(view().teamGame!.award).toBeUndefined();
      act(actor, 'team-ready');
      expect(act(actor, 'team-correct')).toBe(actor === referee ? null : 'referee_only');
      // The second team never guesses anything: the service ends its turns.
      if (activeTeam === 0) act(referee, 'team-correct');
      else wait(60_000);
      const award = activeTeam === 0 ? 1 : 0;
      expect(view().teamGame).toMatchObject({ phase: 'result', award });
      act(0, 'team-next');
    }
    expect(actors.sort()).toEqual([0, 1, 2, 3, 4, 5]);
    // Team 0 guesses one card in each of its three turns, and each member gets the score of the
    // team.
    expect(outcome()).toEqual({ match: 1, scores: [3, 3, 3, 0, 0, 0], winners: [0, 1, 2] });
  },
);

test.each(['charades', 'banned'] as const)(
  '%s: nobody sees the card after guessing, and a judge who comes back can still judge',
  (name) => {
    const { view, act, miss } = open(name, 6);
    const isSeen = () => [0, 1, 2, 3, 4, 5].filter((seat) => view(seat).teamGame!.card);
    // The first player's phone is in a pocket, and a friend acts instead.
    miss(0);
    if (name === 'charades') act(3, 'team-prepare', { text: 'The Long Night' });
    miss();
    // Player 1 has taken over and knows the card. Player 0, who is back, has to guess and must not
    // see it.
    expect(isSeen()).toEqual([1, 3]);
    expect(act(0, 'team-ready')).toBe('not_your_turn');
    expect(act(1, 'team-ready')).toBeNull();
    act(0, 'team-pause');
    // While the game is paused, the card does not pass to a teammate when the actor leaves.
    miss(1);
    expect(isSeen()).toEqual([1, 3]);
    act(0, 'team-resume');

    miss(3);
    expect(view().teamGame!.referee).toBe(4);
    miss();
    // Player 3 returns after player 4 took over as the judge. Each of them sees themselves in the
    // role, everybody else sees player 3, and either may judge.
    expect([0, 3, 4].map((seat) => view(seat).teamGame!.referee)).toEqual([3, 3, 4]);
    expect(act(5, 'team-correct')).toBe('referee_only');
    expect(act(3, 'team-correct')).toBeNull();

    act(0, 'team-next');
    // The next turn takes its roles from the normal order again, whoever stood in before.
    expect(view().teamGame).toMatchObject({ actor: 3, referee: 0 });
  },
);

/** Plays until it is a player's turn to recite, act or answer, and they have tapped “Ready”. */
function startTurn(name: 'charades' | 'banned' | 'chain' | 'yesno') {
  const game = open(name, 4);
  const { act, view } = game;
  if (name === 'charades') act(2, 'team-prepare', { text: 'The Long Night' });
  if (name === 'chain') {
    // The first player only has to say one word, and may be that quick.
    act(0, 'party-ready');
    act(0, 'party-done');
    act(1, 'party-correct', { text: 'tea' });
  }
  const player = name === 'chain' ? 1 : 0;
  act(player, view().teamGame ? 'team-ready' : 'party-ready');
  // A view has either a team game or a party part, so one function can read the phase of all four
  // games.
  return { ...game, player, phase: () => (view().teamGame ?? view().party)!.phase };
}

/**
 * The game, the button that appears in the place of “Ready”, and the phase that follows when it
 * works.
 */
const buttonsOfTurns = [
  ['charades', 'team-skip', 'result'],
  ['banned', 'team-skip', 'result'],
  ['chain', 'party-done', 'judge'],
  ['charades', 'team-pause', 'paused'],
  ['banned', 'team-pause', 'paused'],
  ['yesno', 'party-pause', 'paused'],
] as const;

test.each(buttonsOfTurns)(
  '%s: a second tap on “Ready” does not press the button that appears there, such as “%s”',
  (name, end, after) => {
    const { act, wait, player, phase } = startTurn(name);
    wait(1400);
    // At 1400 ms the tap is accepted but has no effect, so the player sees no error. From 1500 ms
    // on it counts.
    expect([act(player, end), phase()]).toEqual([null, 'playing']);
    wait(100);
    expect([act(player, end), phase()]).toEqual([null, after]);
  },
);

test.each(buttonsOfTurns)(
  '%s: “%s” works as soon as the clock runs again after a pause or a break',
  (name, end, after) => {
    const paused = startTurn(name);
    // The two kinds of game use their own names for the pause, and the button's own prefix tells
    // which.
    const kind = end.startsWith('team') ? 'team' : 'party';
    paused.wait(5000);
    paused.act(0, `${kind}-pause`);
    paused.act(0, `${kind}-resume`);
    const left = startTurn(name);
    left.wait(5000);
    // Here the clock restarts without a pause that a player asked for.
    left.goOn();
    for (const { act, player, phase } of [paused, left]) {
      // No time passes between the restart and the tap: the delay belongs to “Ready” only.
      expect([act(player, end), phase()]).toEqual([null, after]);
    }
  },
);

test('charades: until there is a title, a player who picks up the phone a moment late still gets their role', () => {
  const { view, act, miss } = open('charades', 6);
  const refereeOf = (seat: number) => view(seat).teamGame!.referee;
  // Seats 0 and 3 come first in their teams, so the next ones, 1 and 4, stand in for them.
  miss(0, 3);
  expect(view().teamGame).toMatchObject({ actor: 1, referee: 4 });
  miss();
  expect(view().teamGame!.actor).toBe(0);
  // The player who has stood in as the judge may be typing a title.
  expect([refereeOf(3), refereeOf(4)]).toEqual([3, 4]);
  expect(act(4, 'team-prepare', { text: 'The Long Night' })).toBeNull();
  // Both judges see the title, because either of them may have to judge with it.
  expect([0, 1, 2, 3, 4, 5].filter((seat) => view(seat).teamGame!.card)).toEqual([0, 3, 4]);
  expect(act(0, 'team-ready')).toBeNull();
  expect(act(3, 'team-correct')).toBeNull();
});

test.each([
  ['chain', 'party-done', 'party-wrong'],
  ['yesno', 'party-claim', 'party-confirm'],
] as const)(
  '%s: a judge who picks up the phone a moment late still judges, if nobody has begun to',
  (name, stop, judge) => {
    const { view, act, miss } = open(name, 4);
    miss(1);
    act(0, 'party-ready');
    expect(view().party!.referee).toBe(2);
    miss();
    // The role is settled when the turn stops, not at “Ready”. Player 1 is back by then and judges
    // instead of player 2. In the second game player 3 objects, who is not one of the two possible
    // judges.
    act(name === 'chain' ? 0 : 3, stop);
    expect(view().party!.referee).toBe(1);
    expect(act(1, judge)).toBeNull();
  },
);

test.each([
  ['chain', 'party-done', 'party-wrong'],
  ['yesno', 'party-claim', 'party-confirm'],
] as const)(
  '%s: the judge stays the same until the turn is over, unless they go',
  (name, stop, judge) => {
    const { view, act, miss } = open(name, 4);
    act(0, 'party-ready');
    miss(1);
    // This time the turn stops while player 1 is away, so player 2 has the role and keeps it when
    // player 1 returns.
    act(name === 'chain' ? 0 : 3, stop);
    expect(view().party!.referee).toBe(2);
    miss();
    expect(act(1, judge)).toBe('referee_only');
    miss(1, 2);
    // Only the absence of the judge passes the role on, and it does not go back to player 2
    // afterwards.
    expect(view().party!.referee).toBe(3);
    miss();
    expect(act(2, judge)).toBe('referee_only');

    act(3, judge);
    if (name === 'yesno') act(0, 'party-next');
    // The next turn chooses its judge afresh. A wrong answer in the chain leads there directly,
    // while the other game shows a result first.
    expect(view().party).toMatchObject({ turn: 1, referee: 2 });
  },
);
