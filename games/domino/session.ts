/*
 * Runs a saved domino game: it starts a match, applies moves and deals further hands, each time
 * turning one snapshot into the next. The rules are functions that return new states; the session
 * adds ids, revisions, the end time and the source of random numbers. A move that ends a hand also
 * scores it, so `nextHand` finds the match already up to date.
 */
import {
  deepCopy,
  expectUnfinished,
  LocalSession,
  type RefusedRecord,
} from '@/games/session/local-session';
import { namesOf, normalPlayers, type Player } from '@/games/session/roster';
import type { SessionSources } from '@/games/session/sources';
import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';

import { dominoFormat, type DominoSnapshot, rosterRule } from './record';
import { type DominoAction, dominoStep, isSeatOrder, newDomino } from './rules/hand';
import {
  DOMINO_DEFAULT_TARGET,
  DOMINO_TARGETS,
  dominoMatchOver,
  type DominoTarget,
  newDominoMatch,
  nextDominoHand,
  scoreDominoHand,
} from './rules/match';
import type { DominoMode } from './rules/state';
import { keepUnreadable } from './unreadable';

/**
 * The settings of a match. `order` lists the seats in the order of their turns; only pairs need it.
 */
export type DominoMatchSetup = { mode: DominoMode; target: DominoTarget; order?: number[] };

const plainSetup: DominoMatchSetup = { mode: 'solo', target: DOMINO_DEFAULT_TARGET };

/**
 * Pairs need exactly four players and an explicit order. In `solo` the order may be left out, but
 * a given one must still name each seat once.
 */
function isValidSetup({ mode, target, order }: DominoMatchSetup, players: number): boolean {
  return (
    DOMINO_TARGETS.includes(target) &&
    (order ? isSeatOrder(order, players) : mode === 'solo') &&
    (mode === 'solo' || players === 4)
  );
}

/** A move names the revision that the player saw, and fails if the game has changed since then. */
export class DominoSession extends LocalSession<DominoSnapshot> {
  constructor(store: KeyValueStore, sources?: SessionSources) {
    super(dominoFormat, store, sources);
  }

  start(players: readonly Player[], setup = plainSetup): Promise<DominoSnapshot> {
    // The arguments are copied at once, so later changes by the caller cannot reach the match.
    const entered = deepCopy(players);
    const { mode, target, order } = deepCopy(setup);
    return this.begin(() => {
      const seats = normalPlayers(entered, rosterRule);
      if (!isValidSetup({ mode, target, order }, seats.length)) throw new Error('invalid_setup');
      const ids = this.identify(seats);
      const terms = { rules: 'levantine', mode, order } as const;
      const game = newDomino(namesOf(seats), this.sources.random, terms);
      return { ...ids, game, revision: 0, finishedAt: null, match: newDominoMatch(game, target) };
    });
  }

  dispatch(action: DominoAction, revision: number): Promise<DominoSnapshot> {
    const asked = deepCopy(action);
    return this.advance((saved) => {
      // This check comes first, so a move repeated from an old position is reported as stale, not
      // as a move against the rules.
      expectRevision(saved, revision);
      expectUnfinished(saved.game.phase === 'finished', revision);
      const game = dominoStep(saved.game, asked);
      // The rules return the same object for a refused action.
      if (game === saved.game) throw new Error('invalid_action');

      const handOver = game.phase === 'finished';
      const match = saved.match && handOver ? scoreDominoHand(saved.match, game) : saved.match;
      // A classic game has no match and ends with its hand. A match ends when a side reaches the
      // target or the hand limit is met: with a target of 51, a side at 40 that wins 13 points
      // finishes it.
      const over = handOver && (!match || dominoMatchOver(match));
      const finishedAt = over ? this.sources.now() : null;
      return { ...saved, game, revision: revision + 1, finishedAt, match };
    });
  }

  nextHand(revision: number): Promise<DominoSnapshot> {
    return this.advance((saved) => {
      expectRevision(saved, revision);
      const { game, match } = saved;
      if (!match || game.phase !== 'finished') throw new Error('invalid_action');
      expectUnfinished(dominoMatchOver(match), revision);
      const next = nextDominoHand(game, match, this.sources.random);
      return { ...saved, game: next, revision: revision + 1 };
    });
  }

  /**
   * A failure to keep the copy is passed on, so that the game is not discarded without one.
   */
  protected override setAside(refused: RefusedRecord): Promise<void> {
    return keepUnreadable(this.store, refused);
  }
}

function expectRevision(saved: DominoSnapshot, revision: number): void {
  if (saved.revision !== revision) throw new Error('stale_revision');
}

export const createLocalDominoSession = (store: KeyValueStore, sources?: SessionSources) =>
  new DominoSession(store, sources);

export const openLocalDominoDeviceStore = deviceStoreOpener(textStore, 'domino');
