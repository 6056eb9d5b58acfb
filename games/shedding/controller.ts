/*
 * Stands between the screen of a shared phone and the session that stores the game. A controller
 * comes from `create` or `restore`; after that, `revealCurrentPlayer` opens a hand and `dispatch`
 * checks a move, stores it and covers the hand. Operations that write run one at a time through
 * `alone`, and while one runs the models contain no open hand. If a write fails, `retryPending`
 * has to succeed before play goes on.
 */
import { actorPlayer, CardCoreError } from '@/cards/kernel';
import {
  SHEDDING_RULESET_V2_NAME,
  sheddingCommandLimit,
  type SheddingPublicEvent,
} from '@/cards/shedding';
import type { KeyValueStore } from '@/platform/key-value-store';

import { DurableSheddingSession, type SheddingDispatchResult } from './durable-session';
import { allowsMove, commandOf, type SheddingMove, type SheddingMoveResult } from './moves';
import { validateSheddingSetup } from './names';
import { isFace, type SheddingRosterEntry } from './record';
import { createSheddingRenderModel, type SheddingRenderModel } from './screen-models';
import { isSeed } from './seed';
import { createSafeSheddingTable, type LayoutDirection } from './table-model';
import { isAway, type SheddingVisibilityEvent } from './visibility';

export const SHEDDING_SAVE_KEY = 'lumora.shedding.saved.v1';
export const GAME_ID_PREFIX = 'local-shedding-';

export type SheddingSetup = {
  /** In seat order, like the faces. */
  names: readonly string[];
  /**
   * Optional, also for single seats: a missing or unknown face is not stored, and `faces` later
   * gives the seat number instead.
   */
  faces?: readonly number[];
  seedHex: string;
  sessionId: string;
};

export type FinishedSheddingTable = {
  gameId: string;
  finishedAt: string;
  roster: SheddingRosterEntry[];
  winners: string[];
};

type Clock = { now?: () => string };
const deviceClock = () => new Date().toISOString();

/**
 * Codes not listed here, such as the one for a wrong checksum, are reported as `storage_corrupt`.
 */
const storageCodes: Partial<Record<string, string>> = {
  unsupported_schema: 'storage_version',
  ruleset_mismatch: 'ruleset_mismatch',
};

/**
 * Runs the saved game for its screen. A hand is shown only when its player asks for it, and is
 * hidden again after every move.
 */
export class SheddingDurableController {
  /**
   * Both the lock for writing operations and the reason why `getRenderModel` hides the hand
   * meanwhile.
   */
  private working = false;
  /** What the last move did. */
  private feedback: SheddingPublicEvent | null = null;

  private constructor(
    private readonly session: DurableSheddingSession,
    private readonly now: () => string,
  ) {}

  static async create(
    store: KeyValueStore,
    { names, faces = [], seedHex, sessionId }: SheddingSetup,
    { now = deviceClock }: Clock = {},
  ): Promise<SheddingDurableController> {
    // Checked before the session touches the store, so a refused setup writes nothing.
    const checked = validateSheddingSetup(names);
    if (!checked.ok || !isSeed(seedHex)) throw new Error('invalid_setup');
    const session = await DurableSheddingSession.create(store, SHEDDING_SAVE_KEY, {
      game: {
        gameId: `${GAME_ID_PREFIX}${sessionId}`,
        seedHex,
        players: checked.players.map(({ id }) => ({ playerId: id })),
        ruleset: SHEDDING_RULESET_V2_NAME,
      },
      roster: checked.players.map((player) => {
        const face = faces[player.seat];
        return isFace(face) ? { ...player, face } : player;
      }),
    });
    return new SheddingDurableController(session, now);
  }

  static async restore(
    store: KeyValueStore,
    { now = deviceClock }: Clock = {},
  ): Promise<SheddingDurableController | null> {
    try {
      const session = await DurableSheddingSession.restore(store, SHEDDING_SAVE_KEY);
      return session && new SheddingDurableController(session, now);
    } catch (error) {
      // Only errors of the card kernel say something about the saved data. Others, such as a
      // failed read, pass through unchanged, so they are not mistaken for a damaged game.
      if (!(error instanceof CardCoreError)) throw error;
      throw new Error(storageCodes[error.code] ?? 'storage_corrupt');
    }
  }

  static discardStored(store: KeyValueStore): Promise<void> {
    return DurableSheddingSession.discardStored(store, SHEDDING_SAVE_KEY);
  }

  get busy(): boolean {
    return this.working;
  }

  get hasPendingWrite(): boolean {
    return this.session.hasPendingWrite;
  }

  get isDiscarded(): boolean {
    return this.session.isDiscarded;
  }

  get commandLimit(): number {
    return sheddingCommandLimit(this.session.ruleset);
  }

  /** The players' avatars as indexes, by seat. */
  get faces(): number[] {
    // With 3 stored for seat 0 and nothing for seats 1 and 2, this gives [3, 1, 2].
    return this.session.getRoster().map(({ seat, face = seat }) => face);
  }

  finishedTable(): FinishedSheddingTable | null {
    const finishedAt = this.session.getFinishedAt();
    if (this.isDiscarded || finishedAt === null) return null;
    return {
      gameId: this.session.getGameId(),
      finishedAt,
      roster: this.session.getRoster(),
      winners: this.session.getView().publicState.outcome?.winnerPlayerIds ?? [],
    };
  }

  getRenderModel(direction: LayoutDirection = 'rtl'): SheddingRenderModel {
    const { session, feedback } = this;
    const view = session.getView();
    const table = createSafeSheddingTable(view, session.getRoster(), direction, feedback);
    // Without a turn the model falls back to the cover. `dispatch` depends on this: it builds its
    // answer while the lock is still held, so the next player's hand is not in it.
    return createSheddingRenderModel(table, this.working ? null : session.getTurn());
  }

  cover(direction?: LayoutDirection): SheddingRenderModel {
    this.session.cover();
    return this.getRenderModel(direction);
  }

  revealCurrentPlayer(direction?: LayoutDirection): SheddingRenderModel {
    // Ignored during a write or after a failed one; the caller then gets the covered model back,
    // not an error.
    if (!this.working && !this.hasPendingWrite) this.session.revealCurrentPlayer();
    return this.getRenderModel(direction);
  }

  updatePrivacy(event: SheddingVisibilityEvent, direction?: LayoutDirection): SheddingRenderModel {
    return isAway(event) ? this.cover(direction) : this.getRenderModel(direction);
  }

  /** Makes a move, or returns why it was refused. After a move, the player's hand is hidden. */
  async dispatch(move: SheddingMove, direction?: LayoutDirection): Promise<SheddingMoveResult> {
    // The checks below and the taking of the lock run without an await, so nothing can change
    // between them. `busy` and `storage` are tested before `covered`, because the hand is covered
    // in those cases too and the real reason would be lost.
    const model = this.getRenderModel(direction);
    if (this.working) return { ok: false, code: 'busy', model };
    if (this.hasPendingWrite) return { ok: false, code: 'storage', model };
    if (model.screen !== 'turn') return { ok: false, code: 'covered', model };
    const { viewer, table } = model;
    if (move.expectedRevision !== table.revision) {
      return { ok: false, code: 'stale', model: this.cover(direction) };
    }
    if (!allowsMove(model, move)) return { ok: false, code: 'rejected', model };

    const { session } = this;
    // At revision 4 the IDs end in 5. A refused move leaves the revision alone, so the next
    // attempt uses the same IDs.
    const step = table.revision + 1;
    const command = commandOf(move, {
      commandId: `local-command-${step}`,
      gameId: session.getGameId(),
      actorId: viewer.id,
      ruleset: session.ruleset,
    });
    const stamp = { eventId: `local-event-${step}`, occurredAt: this.now() };
    return this.alone(async (): Promise<SheddingMoveResult> => {
      try {
        const { publicEvent } = await session.dispatch(command, actorPlayer(viewer.id), stamp);
        this.feedback = publicEvent ?? null;
        return { ok: true, model: this.getRenderModel(direction) };
      } catch {
        // No write was pending when the move began, so one that is pending now belongs to this
        // move: it waits for `retryPending`. Otherwise the session refused the move.
        const code = this.hasPendingWrite ? 'storage' : 'rejected';
        return { ok: false, code, model: this.cover(direction) };
      }
    });
  }

  async retryPending(): Promise<SheddingDispatchResult> {
    return this.alone(async () => {
      const saved = await this.session.retryPending();
      // The move was not shown when its write failed, so its event becomes the feedback now.
      this.feedback = saved.publicEvent ?? null;
      return saved;
    });
  }

  async restart(seedHex: string, gameId: string): Promise<void> {
    await this.alone(() => this.session.restart(seedHex, gameId));
    // A new round has no last move yet. If the restart throws, this line is not reached and the
    // old feedback stays.
    this.feedback = null;
  }

  async discard(): Promise<void> {
    await this.alone(() => this.session.discard());
  }

  private async alone<Result>(operation: () => Promise<Result>): Promise<Result> {
    // A second operation is refused, not queued, since it was chosen before the first had its
    // effect.
    if (this.working) throw new Error('busy');
    this.working = true;
    try {
      // The await keeps the lock until the operation has settled; returning the bare promise would
      // run `finally` at once. `finally` also frees the lock after an error, so a failed write can
      // be retried.
      return await operation();
    } finally {
      this.working = false;
    }
  }
}
