/*
 * Checks the short delay after “Ready”, in which a button that appears under the finger has no
 * effect. startTurn brings each game to that moment, and the table of buttons feeds both tests:
 * one for the delay, and one for its absence after a restart of the clock.
 */
import { openGame } from './test-party-game';

/** Plays until it is a player's turn to recite, act or answer, and they have tapped “Ready”. */
function startTurn(name: 'charades' | 'banned' | 'chain' | 'yesno') {
  const game = openGame(name, 4);
  const { act, view } = game;
  if (name === 'charades') act(2, 'team-prepare', { text: 'The Long Night' });
  if (name === 'chain') {
    // The first player only has to say one word, and may be that quick.
    act(0, 'party-ready');
    // Works without a wait only in the first turn, so the delay has to be tested with the second
    // player.
    act(0, 'party-done');
    act(1, 'party-correct', { text: 'tea' });
  }
  const player = name === 'chain' ? 1 : 0;
  act(player, view().teamGame ? 'team-ready' : 'party-ready');
  return { ...game, player, phase: () => (view().teamGame ?? view().party)!.phase };
}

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
    // The early tap gives no refusal. It is ignored until 1500 ms have passed.
    expect([act(player, end), phase()]).toEqual([null, 'playing']);
    wait(100);
    expect([act(player, end), phase()]).toEqual([null, after]);
  },
);

test.each(buttonsOfTurns)(
  '%s: “%s” works as soon as the clock runs again after a pause or a break',
  (name, end, after) => {
    const paused = startTurn(name);
    const kind = end.startsWith('team') ? 'team' : 'party';
    paused.wait(5000);
    paused.act(0, `${kind}-pause`);
    paused.act(0, `${kind}-resume`);
    const left = startTurn(name);
    left.wait(5000);
    left.goOn();
    // Both ways to stop the clock must leave the button usable at once.
    for (const { act, player, phase } of [paused, left]) {
      expect([act(player, end), phase()]).toEqual([null, after]);
    }
  },
);
