/*
 * Renders the speed, quiz and writing panels with made-up rooms and checks what a player can see,
 * press and send. The `view` helper of a group turns a few changed room fields into an element; a
 * test renders it, and `rerender` with other fields plays the part of the next view from the
 * service. Results are read from the screen or from the mock callbacks. Seats are counted from 0,
 * and seat 0 is the host.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';

import { RemoteQuiz } from './RemoteQuiz';
import { RemoteSpeed } from './RemoteSpeed';
import { RemoteWriting } from './RemoteWriting';
import { NOW, testRoom } from './test-room';
import { button, press, shown } from './test-screen';

const names = ['Rima', 'Sami', 'Nour'];
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

describe('speed proverbs', () => {
  const onVote = jest.fn();
  const onNext = jest.fn();
  const question = {
    id: 'p1',
    version: 1,
    prompt: 'Better late',
    options: ['than never', 'than early'],
  };
  // Counted from `serverNow`, the question opens after 3 seconds and closes after 18, which leaves
  // 15 seconds to answer.
  const speed = { opensAt: NOW + 3_000, deadline: NOW + 18_000, serverNow: NOW };
  const view = (self: number, more: Partial<RoomView>, busy = false) => (
    <RemoteSpeed
      busy={busy}
      lang="en"
      onNext={onNext}
      onVote={onVote}
      room={testRoom(names, self, { question, speed, ...more })}
    />
  );
  const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

  beforeEach(() => {
    // The fake clock has to be installed before its time can be set. It drives both the intervals
    // and `Date.now()`.
    jest.useFakeTimers();
    // The phone's clock is an hour ahead, which must not matter.
    jest.setSystemTime(NOW + 3_600_000);
    onVote.mockClear();
  });

  test('a question opens and closes on time, without a new view from the service', () => {
    render(view(1, {}));
    expect(shown('Ready? Next question in…')).toBe(true);
    press('than never');
    expect(onVote).not.toHaveBeenCalled();

    wait(3_000);
    expect(shown('15')).toBe(true);
    press('than early');
    expect(onVote).toHaveBeenCalledWith(1);

    // A view with the same `serverNow` does not set the clock back.
    screen.rerender(view(1, { received: 1 }));
    // This makes 18 seconds in total. Had the second view restarted the count, 18 − 15 = 3 seconds
    // would still be left and the buttons would be enabled.
    wait(15_000);
    expect(shown('Time is up — waiting for the result')).toBe(true);
    expect(button('than never')).toBeDisabled();

    // A new `serverNow` does restart the count: 18 − 16 = 2 seconds remain, so the question can be
    // answered again.
    screen.rerender(view(1, { speed: { ...speed, serverNow: NOW + 16_000 } }));
    expect(shown('2')).toBe(true);
    expect(button('than never')).toBeEnabled();
  });

  // Rounds count from 0, so of the 5 rounds in `testRoom` round 4 is the last and leads to the
  // results, while round 3 leads to another question. The `null` in `votes` is Sami, who did not
  // answer.
  test('the reveal shows who gave no answer in time, and only the host can continue', () => {
    const revealed: Partial<RoomView> = {
      phase: 'reveal',
      round: 4,
      votes: [0, null, 1],
      question: { ...question, correct: 0 },
    };
    render(view(1, revealed));
    expect(shown('No answer in time')).toBe(true);
    expect(shown('The host will show the results.')).toBe(true);
    screen.rerender(view(1, { ...revealed, round: 3 }));
    expect(shown('The host will move to the next question.')).toBe(true);
    screen.rerender(view(0, revealed));
    press('Table results');
    expect(onNext).toHaveBeenCalled();
  });
});

describe('the quiz', () => {
  const onQuestion = jest.fn();
  const onGuess = jest.fn();
  const onVote = jest.fn();
  const onNext = jest.fn();
  const view = (self: number, more: Partial<RoomView>) => (
    <RemoteQuiz
      onQuestion={onQuestion}
      onGuess={onGuess}
      onVote={onVote}
      onNext={onNext}
      busy={false}
      lang="en"
      room={testRoom(names, self, { game: 'number', rounds: 3, ...more })}
    />
  );
  const question = { id: 'n1', version: 1, prompt: 'How many stairs?' };

  test('the host sets a question, the others wait', () => {
    render(view(1, { phase: 'prompt' }));
    expect(shown('The host is preparing a question…')).toBe(true);
    screen.rerender(view(0, { phase: 'prompt' }));
    type('Your question for the table', '  How many stairs? ');
    expect(button('Send question')).toBeDisabled();
    // Arabic-Indic digits are read as a number too, and the preview shows it grouped as 3,300.
    type('Correct answer — kept secret', '٣٣٠٠');
    expect(shown('= 3,300')).toBe(true);
    press('Send question');
    expect(onQuestion).toHaveBeenCalledWith('How many stairs?', 3300);
  });

  test.each([
    ['3,300', 3300, false],
    ['\u22125', -5, false],
    ['3,3', null, true],
    ['33 stairs', null, false],
    ['1000001', null, false],
  ])('a guess of "%s" is read as %p', (typed, value, hint) => {
    onGuess.mockClear();
    render(view(1, { question }));
    type('Your guess', typed);
    press('Lock my guess');
    expect(onGuess.mock.calls).toEqual(value === null ? [] : [[value]]);
    expect(screen.queryByText(/Whole numbers only/) !== null).toBe(hint);
  });

  // Without `askedBy`, a host who has no guess counts as the one who knows the answer, so Rima is
  // left out. Nour, who could have guessed but did not, keeps a line with nothing after the name.
  test('the player who knows the number neither guesses nor appears in the results', () => {
    render(view(0, { question }));
    expect(screen.queryByLabelText('Your guess')).toBeNull();
    screen.rerender(
      view(1, {
        phase: 'reveal',
        votes: [null, 30, null],
        scores: [0, 3, 0],
        question: { ...question, correct: 31 },
      }),
    );
    expect(shown('Correct answer: 31')).toBe(true);
    expect(shown('Sami: 30')).toBe(true);
    expect(shown('Nour:')).toBe(true);
    expect(screen.queryAllByText(/Rima/)).toEqual([]);
  });

  // With 31 as the answer, 30 is off by 1 and 40 by 9, so one guess earns points; 30 and 32 are
  // both off by 1, and both get the full 3. The scores in these rooms are all 0, so the mark comes
  // from the guesses.
  test('the closest guesses are marked with their points', () => {
    const guessed = (votes: (number | null)[]) =>
      view(1, { phase: 'reveal', votes, question: { ...question, correct: 31 } });
    render(guessed([null, 30, 40]));
    expect(screen.getAllByText('+3')).toHaveLength(1);
    screen.rerender(guessed([null, 30, 32]));
    expect(screen.getAllByText('+3')).toHaveLength(2);
    screen.rerender(guessed([null, null, null]));
    expect(screen.queryByText('+3')).toBeNull();
  });

  // Rima is the host in this room, but the 96 in `votes` keeps Rima in the results: being host is
  // not enough to be left out.
  test('a player who became host after guessing keeps the guess and the points', () => {
    const led = {
      votes: [96, null, 50],
      scores: [6, 0, 0],
      question: { ...question, correct: 96 },
    };
    render(view(2, { phase: 'reveal', ...led }));
    expect(shown('Rima: 96')).toBe(true);
    screen.rerender(view(2, { phase: 'finished', ...led }));
    expect(shown('Rima')).toBe(true);
  });

  // `askedBy` takes precedence over the host: seat 1 asked, so Sami is left out and Rima guesses.
  test('a player who is host only while the asker is absent still guesses', () => {
    const asked = { question: { ...question, askedBy: 1 } };
    render(view(0, asked));
    expect(screen.queryByText(/know the answer/)).toBeNull();
    expect(screen.getByLabelText('Your guess')).toBeVisible();
    screen.rerender(
      view(0, { ...asked, phase: 'reveal', votes: [30, null, 40], scores: [0, 0, 3] }),
    );
    expect(shown('Rima: 30')).toBe(true);
    expect(screen.queryAllByText(/Sami/)).toEqual([]);
  });

  test('a proverb is answered with one of its endings', () => {
    const options = ['than never', 'than early'];
    render(view(0, { game: 'proverb', question: { ...question, options } }));
    press('than early');
    expect(onVote).toHaveBeenCalledWith(1);
  });
});

describe('the writing game', () => {
  const onAnswer = jest.fn();
  const onAuthors = jest.fn();
  const question = { id: 'w1', version: 1, prompt: 'Your worst dish?' };
  const cards = [
    { id: playerId(7), text: 'Burnt rice' },
    { id: playerId(8), text: 'Cold soup' },
  ];
  const view = (more: Partial<RoomView>) => (
    <RemoteWriting
      busy={false}
      lang="en"
      onAnswer={onAnswer}
      onAuthors={onAuthors}
      onNext={jest.fn()}
      room={testRoom(names, 0, { game: 'write', rounds: 3, question, ...more })}
    />
  );

  const pick = (player: string) => fireEvent.press(screen.getByLabelText(player));

  test('sends a trimmed answer and no blank one', () => {
    render(view({ phase: 'writing' }));
    type('Your secret answer', '   ');
    expect(button('Lock my answer')).toBeDisabled();
    type('Your secret answer', ' Burnt rice\n');
    press('Lock my answer');
    expect(onAnswer).toHaveBeenCalledWith('Burnt rice');
  });

  // The first card is selected at the start, and a pick moves on to the next one. Sami goes to the
  // first card, then to the second, which empties the first again; that leaves one question mark
  // and blocks sending. Once Nour is picked for the first, the ids are sent in the order of the
  // cards: Nour (2), then Sami (1).
  test('a player who is picked as an author again is removed from the other answer', () => {
    render(view({ phase: 'guessing', writing: { cards } }));
    pick('Sami');
    expect(button(/Cold soup/)).toBeSelected();
    pick('Sami');
    expect(screen.getAllByText('?')).toHaveLength(1);
    expect(button('Lock my answer')).toBeDisabled();
    press(/Burnt rice/);
    pick('Nour');
    press('Lock my answer');
    expect(onAuthors).toHaveBeenCalledWith([playerId(2), playerId(1)]);

    screen.rerender(view({ phase: 'guessing', writing: { cards }, submitted: true }));
    expect(screen.queryByRole('button', { name: 'Lock my answer' })).toBeNull();
    expect(screen.queryByText('?')).toBeNull();
  });

  test('at the end of a round, the player sees which authors they guessed', () => {
    const authorId = playerId(1);
    const [burnt, cold] = cards.map((card) => ({ ...card, authorId }));
    const guessed = [
      { ...burnt, guessId: playerId(1) },
      { ...cold, guessId: playerId(2) },
    ];
    render(view({ phase: 'reveal', writing: { cards: guessed } }));
    expect(button('1: Burnt rice · Sami · Sami: Right')).toBeVisible();
    expect(button('2: Cold soup · Sami · Nour: Wrong')).toBeVisible();
    // An older service does not tell.
    screen.rerender(view({ phase: 'reveal', writing: { cards: [burnt, cold] } }));
    expect(screen.queryByLabelText(/Right|Wrong/)).toBeNull();
  });

  // The room has no `writing` here, so a pick has no card to go to, and an empty list must not
  // count as completely filled in.
  test('without answers there is nothing to send', () => {
    render(view({ phase: 'guessing' }));
    pick('Sami');
    expect(button('Lock my answer')).toBeDisabled();
  });
});
