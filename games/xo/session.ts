/*
 * Runs a series of rounds for two players on one phone. Each public method hands `begin` or
 * `advance` a step that returns the next snapshot or throws an error code. Steps that change the
 * moves or the round go through `seriesOf`, which replays the moves, so the board and the scores
 * cannot drift from the stored fields.
 */
import { deepCopy, LocalSession } from '@/games/session/local-session';
import { normalPlayers, type Player } from '@/games/session/roster';
import type { SessionSources } from '@/games/session/sources';
import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';

import { MAX_ROUNDS, rosterRule, seriesOf, xoFormat, type XoSnapshot } from './record';
import { isRoundOver, xoMove } from './rules';

/** The players end a series themselves, at any time after its first complete round. */
export class XoSession extends LocalSession<XoSnapshot> {
  constructor(store: KeyValueStore, sources?: SessionSources) {
    super(xoFormat, store, sources);
  }

  start(players: readonly Player[]): Promise<XoSnapshot> {
    // Copied at the call, so that later changes to the caller's list cannot reach the series.
    const entered = deepCopy(players);
    return this.begin(() =>
      seriesOf({
        ...this.identify(normalPlayers(entered, rosterRule)),
        roundIndex: 0,
        priorScores: [0, 0],
        moves: [],
        status: 'active',
        finishedAt: null,
      }),
    );
  }

  move(cell: number): Promise<XoSnapshot> {
    return this.advance((series) => {
      expectActive(series);
      // `xoMove` returns the same object for a refused move, so comparing identity is enough.
      if (xoMove(series.game, cell) === series.game) throw new Error('invalid_move');
      return seriesOf({ ...series, moves: [...series.moves, cell] });
    });
  }

  nextRound(): Promise<XoSnapshot> {
    return this.advance((series) => {
      expectActive(series);
      const { game, roundIndex } = series;
      if (!isRoundOver(game)) throw new Error('round_incomplete');
      // Indexes end at `MAX_ROUNDS` - 1: after round 9999, the next index would be 10,000, which
      // the saved format refuses.
      if (roundIndex + 1 >= MAX_ROUNDS) throw new Error('round_limit');
      return seriesOf({
        ...series,
        roundIndex: roundIndex + 1,
        priorScores: game.scores,
        moves: [],
      });
    });
  }

  finish(): Promise<XoSnapshot> {
    return this.advance((series) => {
      // Finishing twice keeps the first end time.
      if (series.status === 'finished') return series;
      if (series.completedRounds === 0) throw new Error('no_completed_rounds');
      // The computed fields stay valid without a replay, since neither the moves nor the round
      // change.
      return { ...series, status: 'finished', finishedAt: this.sources.now() };
    });
  }
}

function expectActive({ status }: XoSnapshot): void {
  if (status === 'finished') throw new Error('session_finished');
}

export const createLocalXoSession = (store: KeyValueStore, sources?: SessionSources) =>
  new XoSession(store, sources);

export const openLocalXoDeviceStore = deviceStoreOpener(textStore, 'xo');
