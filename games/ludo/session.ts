/*
 * Plays a saved game of ludo, one record after another. `roll` and `dispatch` each take the latest
 * record through `advance`, apply the rules to it and return the next record, with its revision
 * one higher. A record rests only where a player has something to do or the game is over: in the
 * phase "roll", "move" or "finished". The phases between two turns are skipped before saving, so
 * `last` keeps what happened in the turn for the screen to tell.
 */
import { deepCopy, expectUnfinished, LocalSession } from '@/games/session/local-session';
import { namesOf, normalPlayers, type Player } from '@/games/session/roster';
import type { SessionSources } from '@/games/session/sources';
import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';

import { ludoFormat, type LudoLastTurn, rosterRule, type SavedLudo } from './record';
import { ludoMoves, type LudoState, ludoStep, newLudo, skipToNextRoll, YARD } from './rules';

/**
 * Returns the pawn to move when the player has only one choice, otherwise null. Pawns that have
 * come equally far, such as all those in the yard, count as one choice.
 */
export function sameMove(game: LudoState): number | null {
  const pawns = ludoMoves(game);
  // With a 6, pawns at YARD, YARD and 10 give two places, so the player has to choose; four pawns
  // in the yard give one place, and the first pawn stands for them all. No movable pawn gives an
  // empty set and therefore null.
  const places = new Set(pawns.map((pawn) => game.pieces[game.turn][pawn]));
  return places.size === 1 ? pawns[0] : null;
}

function turnRecord(before: LudoState, after: LudoState, pawn: number | null): LudoLastTurn {
  const { turn: player, die, pieces } = before;
  // A pawn that was out before and is in the yard after must have been sent back, as no other step
  // leads there. The seat is listed once per pawn, so two pawns of seat 1 give [1, 1]. The first
  // entry is enough for `victim`, because pawns of two opponents can only share a star, where
  // nobody is sent back.
  const victims = pieces.flatMap((pawns, index) =>
    pawns.flatMap((progress, other) =>
      progress !== YARD && after.pieces[index][other] === YARD ? [index] : [],
    ),
  );
  return {
    player,
    die,
    pawn,
    from: pawn === null ? null : pieces[player][pawn],
    victim: victims[0] ?? null,
    sent: victims.length,
  };
}

export class LudoSession extends LocalSession<SavedLudo> {
  constructor(store: KeyValueStore, sources?: SessionSources) {
    super(ludoFormat, store, sources);
  }

  start(players: readonly Player[]): Promise<SavedLudo> {
    // Copied before `begin` is called, so that later changes to the caller's list cannot reach the
    // new game.
    const entered = deepCopy(players);
    return this.begin(() => {
      const seats = normalPlayers(entered, rosterRule);
      return {
        ...this.identify(seats),
        game: skipToNextRoll(newLudo(namesOf(seats))),
        revision: 0,
        finishedAt: null,
        last: null,
      };
    });
  }

  /** Rolls the die. A roll that leaves the player no choice is played at once. */
  roll(): Promise<SavedLudo> {
    return this.advance((saved) => {
      expectUnfinished(saved.game.phase === 'finished', saved.revision);
      if (saved.game.phase !== 'roll') throw new Error('invalid_action');
      const rolled = ludoStep(saved.game, { type: 'roll', value: this.sources.die() });
      if (rolled.phase === 'no-move') {
        // No pawn moves, so the same state serves as before and after, and no victims are found.
        return this.nextRecord(saved, rolled, turnRecord(rolled, rolled, null));
      }
      const pawn = sameMove(rolled);
      // While the player still has to choose, the turn is not over, so the record keeps the
      // previous `last`.
      return pawn === null
        ? this.nextRecord(saved, rolled, saved.last)
        : this.movePawn(saved, rolled, pawn);
    });
  }

  dispatch(action: { type: 'move'; pawn: number }): Promise<SavedLudo> {
    const { pawn } = action;
    return this.advance((saved) => {
      expectUnfinished(saved.game.phase === 'finished', saved.revision);
      return this.movePawn(saved, saved.game, pawn);
    });
  }

  private movePawn(saved: SavedLudo, game: LudoState, pawn: number): SavedLudo {
    const next = ludoStep(game, { type: 'move', pawn });
    // The rules return the same object for a refused action, so this comparison catches a wrong
    // pawn as well as a wrong phase.
    if (next === game) throw new Error('invalid_action');
    return this.nextRecord(saved, next, turnRecord(game, next, pawn));
  }

  /**
   * Takes the game right after the action, whose phase still shows whether it was won. A finished
   * game or one waiting for a move passes through `skipToNextRoll` unchanged, since both of its
   * actions are refused there.
   */
  private nextRecord(saved: SavedLudo, game: LudoState, last: LudoLastTurn | null): SavedLudo {
    return {
      ...saved,
      game: skipToNextRoll(game),
      revision: saved.revision + 1,
      finishedAt: game.phase === 'finished' ? this.sources.now() : null,
      last,
    };
  }
}

export const createLocalLudoSession = (store: KeyValueStore, sources?: SessionSources) =>
  new LudoSession(store, sources);

export const openLocalLudoDeviceStore = deviceStoreOpener(textStore, 'ludo');
