/*
 * Plays charades and the game of banned words with six people, seats 0 to 2 against seats 3 to 5.
 * The tests follow who acts, who judges and who sees the card, above all when players go missing
 * and come back. `miss` replaces the whole list of absent players, so `miss()` brings everyone
 * back.
 */
import { openGame } from './test-party-game';

test.each(['charades', 'banned'] as const)(
  '%s: only the acting player and the judge see the card',
  (name) => {
    const { view, act, wait, outcome } = openGame(name, 6);
    const actors = [];
    for (let turn = 0; turn < 6; turn += 1) {
      const { actor, referee, activeTeam } = view().teamGame!;
      actors.push(actor);
      if (name === 'charades') act(referee, 'team-prepare', { text: 'The Long Night' });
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
    // Team 0 guesses in each of its three turns, and each of its players is given the team's 3
    // points.
    expect(outcome()).toEqual({ match: 1, scores: [3, 3, 3, 0, 0, 0], winners: [0, 1, 2] });
  },
);

test.each(['charades', 'banned'] as const)(
  '%s: nobody sees the card after guessing, and a judge who comes back can still judge',
  (name) => {
    const { view, act, miss } = openGame(name, 6);
    const isSeen = () => [0, 1, 2, 3, 4, 5].filter((seat) => view(seat).teamGame!.card);
    // The first player's phone is in a pocket, and a friend acts instead.
    miss(0);
    if (name === 'charades') act(3, 'team-prepare', { text: 'The Long Night' });
    miss();
    // Seat 1 took over from seat 0 before there was a card. Now that there is one, seat 1 keeps
    // the role although seat 0 is back.
    expect(isSeen()).toEqual([1, 3]);
    expect(act(0, 'team-ready')).toBe('not_your_turn');
    expect(act(1, 'team-ready')).toBeNull();
    // Seat 0 may pause as the host. No time has passed since “Ready”, but only a second tap by the
    // actor is ignored, and that is seat 1.
    act(0, 'team-pause');
    miss(1);
    expect(isSeen()).toEqual([1, 3]);
    act(0, 'team-resume');

    miss(3);
    // Seat 4 joins seat 3 as a judge. Seat 0 is told of the first judge who is present.
    expect(view().teamGame!.referee).toBe(4);
    miss();
    // Both may judge now. Each of them sees their own seat as the referee, and everyone else sees
    // seat 3.
    expect([0, 3, 4].map((seat) => view(seat).teamGame!.referee)).toEqual([3, 3, 4]);
    expect(act(5, 'team-correct')).toBe('referee_only');
    expect(act(3, 'team-correct')).toBeNull();

    act(0, 'team-next');
    expect(view().teamGame).toMatchObject({ actor: 3, referee: 0 });
  },
);

test('charades: until there is a title, a player who picks up the phone a moment late still gets their role', () => {
  const { view, act, miss } = openGame('charades', 6);
  const refereeOf = (seat: number) => view(seat).teamGame!.referee;
  miss(0, 3);
  expect(view().teamGame).toMatchObject({ actor: 1, referee: 4 });
  miss();
  expect(view().teamGame!.actor).toBe(0);
  // The player who has stood in as the judge may be typing a title.
  expect([refereeOf(3), refereeOf(4)]).toEqual([3, 4]);
  expect(act(4, 'team-prepare', { text: 'The Long Night' })).toBeNull();
  expect([0, 1, 2, 3, 4, 5].filter((seat) => view(seat).teamGame!.card)).toEqual([0, 3, 4]);
  expect(act(0, 'team-ready')).toBeNull();
  expect(act(3, 'team-correct')).toBeNull();
});
