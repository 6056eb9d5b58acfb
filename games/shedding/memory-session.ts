/*
 * Plays a shedding game in memory, with the state and the visibility kept as two separate values.
 * Each render model is built afresh from both, and it holds the options of the current player only
 * while that player is the one revealed. A move passes the checks of `dispatch` before it becomes
 * a command for the card rules, and the state is replaced only if they accept it. Each accepted
 * move and each new round reports `turn-changed` to the visibility reducer.
 */
import { actorPlayer } from '@/cards/kernel';
import {
  createSheddingGame,
  executeSheddingCommand,
  playerAtSeat,
  SHEDDING_RULESET_V2_NAME,
  type SheddingPublicEvent,
  type SheddingState,
} from '@/cards/shedding';

import { GAME_ID_PREFIX } from './controller';
import { allowsMove, commandOf, type SheddingMove, type SheddingMoveResult } from './moves';
import { normalizeSheddingName, validateSheddingSetup } from './names';
import { nextStarter } from './next-starter';
import { createSheddingRenderModel, type SheddingRenderModel } from './screen-models';
import { isSeed } from './seed';
import { createSafeSheddingTable, type LayoutDirection, type SheddingSeat } from './table-model';
import { optionsOf, viewOf } from './turn';
import {
  reduceSheddingVisibility,
  type SheddingVisibility,
  type SheddingVisibilityEvent,
} from './visibility';

/**
 * The names may be as typed, because the constructor normalizes them. `seedHex` must pass
 * `isSeed`, or the constructor throws `invalid_setup`.
 */
type Setup = { names: readonly string[]; seedHex: string; sessionId?: string };

/**
 * A game that is not saved: it lasts only as long as the app keeps it in memory. No screen uses it.
 */
export class LocalSheddingSession {
  private readonly roster: SheddingSeat[];
  private readonly sessionId: string;
  private state: SheddingState;
  /**
   * A null viewer equals no player's id, so a new session shows no options until someone reveals.
   */
  private visibility: SheddingVisibility = { mode: 'covered', viewerPlayerId: null, version: 0 };
  private feedback: SheddingPublicEvent | null = null;
  /**
   * The round is part of the game, command and event ids, which keeps the ids of two rounds apart.
   */
  private round = 1;
  private starterSeat = 0;

  constructor({ names, seedHex, sessionId = 'local-1' }: Setup) {
    const checked = validateSheddingSetup(names);
    if (!checked.ok) throw new Error('invalid_setup');
    this.roster = checked.players;
    // The result goes into the game id, so `table 1/a` becomes `table-1-a`.
    this.sessionId = normalizeSheddingName(sessionId)
      .replace(/[^A-Za-z0-9-]/g, '-')
      .slice(0, 32);
    // Must come last, because `deal` reads the roster and the session id.
    this.state = this.deal(seedHex);
  }

  getRenderModel(direction: LayoutDirection = 'rtl'): SheddingRenderModel {
    const { state, roster, feedback, visibility } = this;
    const table = createSafeSheddingTable(viewOf(state, null), roster, direction, feedback);
    const viewer = table.currentPlayer;
    // Comparing ids, not just the mode, means that a reveal for one player does not open the turn
    // of another.
    const isOpen = viewer !== null && viewer.id === visibility.viewerPlayerId;
    return createSheddingRenderModel(table, isOpen ? optionsOf(state, viewer.id) : null);
  }

  revealCurrentPlayer(direction?: LayoutDirection): SheddingRenderModel {
    const { phase, currentSeat } = this.state;
    if (phase === 'finished') return this.getRenderModel(direction);
    const { playerId } = playerAtSeat(this.state, currentSeat);
    return this.updatePrivacy({ type: 'reveal', playerId }, direction);
  }

  cover(direction?: LayoutDirection): SheddingRenderModel {
    return this.updatePrivacy({ type: 'manual-cover' }, direction);
  }

  updatePrivacy(event: SheddingVisibilityEvent, direction?: LayoutDirection): SheddingRenderModel {
    this.visibility = reduceSheddingVisibility(this.visibility, event);
    return this.getRenderModel(direction);
  }

  dispatch(move: SheddingMove, direction?: LayoutDirection): SheddingMoveResult {
    const model = this.getRenderModel(direction);
    if (model.screen !== 'turn') return { ok: false, code: 'covered', model };
    // A function, because the model must be built after `state` and `feedback` have been replaced.
    const covered = () => this.updatePrivacy({ type: 'turn-changed' }, direction);
    const { viewer, table } = model;
    if (move.expectedRevision !== table.revision) {
      return { ok: false, code: 'stale', model: covered() };
    }
    if (!allowsMove(model, move)) return { ok: false, code: 'rejected', model };

    const { state, round } = this;
    // Ids and time come from the round and revision, not from a clock: revision 4 in round 2 gives
    // `local-command-2-5` and five seconds after the epoch.
    const step = table.revision + 1;
    const { gameId, ruleset } = state;
    const commandId = `local-command-${round}-${step}`;
    const executed = executeSheddingCommand(
      state,
      commandOf(move, { commandId, gameId, actorId: viewer.id, ruleset }),
      actorPlayer(viewer.id),
      {
        eventId: `local-event-${round}-${step}`,
        occurredAt: new Date(step * 1000).toISOString(),
      },
    );
    if (!executed.ok) return { ok: false, code: 'rejected', model: covered() };
    this.state = executed.state;
    this.feedback = executed.publicEvent;
    return { ok: true, model: covered() };
  }

  /** Deals the next round, whether this one has ended or not. */
  restart(seedHex: string, direction?: LayoutDirection): SheddingRenderModel {
    const { players, serverOnly } = this.state;
    // Checked before any field changes, so a refused seed leaves the current round as it was.
    if (seedHex === serverOnly.seedHex || !isSeed(seedHex)) throw new Error('invalid_setup');
    this.round += 1;
    // Needs the players of the old round, so it runs before the deal. With three players and
    // starter 2, the search begins at seat 0.
    this.starterSeat = nextStarter(players, this.starterSeat);
    this.state = this.deal(seedHex);
    this.feedback = null;
    return this.updatePrivacy({ type: 'turn-changed' }, direction);
  }

  private deal(seedHex: string): SheddingState {
    if (!isSeed(seedHex)) throw new Error('invalid_setup');
    return createSheddingGame({
      gameId: `${GAME_ID_PREFIX}${this.sessionId}-round-${this.round}`,
      seedHex,
      players: this.roster.map(({ id }) => ({ playerId: id })),
      ruleset: SHEDDING_RULESET_V2_NAME,
      starterSeat: this.starterSeat,
    });
  }
}
