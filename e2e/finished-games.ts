/*
 * Builds saved games as pairs of a storage name and a JSON text, ready to be put into a browser's
 * storage. The functions produce positions with the games' own rules where they can, add an id, a
 * roster and a date from `savedBy`, and let the game's format turn the whole into a record.
 */
import { dominoFormat, LOCAL_DOMINO_SESSION_KEY } from '@/games/domino/record';
import { dominoMoves, dominoStep, newDomino } from '@/games/domino/rules/hand';
import { newDominoMatch, scoreDominoHand } from '@/games/domino/rules/match';
import { LOCAL_LUDO_SESSION_KEY, ludoFormat } from '@/games/ludo/record';
import { HOME, newLudo, YARD } from '@/games/ludo/rules';
import { LOCAL_TAWLA_SESSION_KEY, tawlaFormat } from '@/games/tawla/record';
import { randomMatch } from '@/games/tawla/rules/test-play';
import { LOCAL_WRITE_SESSION_KEY, writeFormat } from '@/games/write/record';
import { startWrite, writeStep } from '@/games/write/rules';

const names = ['Lina', 'Omar', 'Salma', 'Rami'];
const finishedAt = new Date().toISOString();
/**
 * Makes new ids on each call, and numbers the faces by seat: Lina has face 0, Omar face 1.
 */
const savedBy = (players: readonly string[]) => ({
  id: crypto.randomUUID(),
  roster: players.map((name, face) => ({ id: crypto.randomUUID(), name, face })),
  revision: 9,
  finishedAt,
});

/** Returns the name and the text with which a browser stores a saved game. */
const entry = (key: string, record: unknown) => [`lumora-text:${key}`, JSON.stringify(record)];

export function finishedLudo() {
  const yard = [YARD, YARD, YARD, YARD];
  const pieces = [[HOME, HOME, HOME, HOME], yard, yard, yard];
  // The later properties replace those of the new game. Seat 0, Lina, has all four pieces home and
  // is therefore the winner.
  const game = { ...newLudo(names), pieces, die: 1, phase: 'finished' as const, winner: 0 };
  return entry(LOCAL_LUDO_SESSION_KEY, ludoFormat.record({ ...savedBy(names), game, last: null }));
}

export function finishedTawla() {
  // The spread plays the random match to its end, and only the last position is kept.
  const game = [...randomMatch({ matchTo: 1 }, Math.random)].at(-1)!;
  const terms = { opponent: 'person', level: 'normal', startedAt: null } as const;
  const saved = { ...savedBy(names.slice(0, 2)), ...terms, game };
  return entry(LOCAL_TAWLA_SESSION_KEY, tawlaFormat.record(saved));
}

/** A match of domino after its first hand, which ends a match to 51 points. */
export function playedDomino(target: 51 | 201) {
  // A constant instead of a random number gives the same deal on each run.
  let game = newDomino(names, () => 0.9, { rules: 'levantine' });
  while (game.phase !== 'finished') {
    const action = game.phase === 'handoff' ? 'open' : 'play';
    // Takes the first possible move at each turn until the hand is over.
    game = dominoStep(game, { type: action, ...dominoMoves(game)[0] });
  }
  const match = scoreDominoHand(newDominoMatch(game, target), game);
  // A match to 201 goes on after this hand, so null replaces the date; for 51, spreading `false`
  // adds nothing and the date stays.
  const saved = { ...savedBy(names), game, match, ...(target === 201 && { finishedAt: null }) };
  return entry(LOCAL_DOMINO_SESSION_KEY, dominoFormat.record(saved));
}

/** The game "Who said that?" after its last round, before the final scores. */
export function playedWrite(players: readonly string[]) {
  let game = { ...startWrite(players), round: 2 };
  while (game.phase !== 'result') {
    // All seats but the one whose turn it is: with the order 0, 1, 2 and turn 1, the authors are 0
    // and 2.
    const authors = game.order.filter((seat) => seat !== game.turn);
    // Applies the three actions in this order, each to the result of the one before. The phase is
    // looked at only between two such passes.
    game = [
      { type: 'open' } as const,
      { type: 'write', answer: 'A cup of tea, and the key under the sofa' } as const,
      { type: 'guess', authors } as const,
    ].reduce(writeStep, game);
  }
  const { id, roster } = savedBy(players);
  // The final scores are still to come, so the game is stored as active and without a date; only
  // the id and roster of `savedBy` are used.
  const terms = { locale: 'en', status: 'active', finishedAt: null } as const;
  return entry(
    LOCAL_WRITE_SESSION_KEY,
    writeFormat.record({ id, roster, ...terms, prompts: [0, 1, 2], game }),
  );
}
