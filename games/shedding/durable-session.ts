/*
 * Keeps a card game in memory in step with one text entry of a key-value store. Commands, restarts
 * and discards are queued, turned into a complete write with the next record, state and text, and
 * end in the same saving step, which replaces the fields only after the store has accepted the
 * text. A failed write stays pending and can be repeated as it is. Which hand is open is known
 * only in memory, and each of these operations closes it first.
 */
import { type CardActor, CardCoreError } from '@/cards/kernel';
import {
  createSheddingEventLog,
  createSheddingGame,
  createSheddingSnapshot,
  decodeSheddingCommand,
  type EventStamp,
  executeSheddingCommand,
  SHEDDING_RULESET_V2_NAME,
  type SheddingCommand,
  type SheddingGameSetup,
  type SheddingPublicEvent,
  type SheddingRuleset,
  type SheddingState,
  type SheddingView,
} from '@/cards/shedding';
import { deepCopy } from '@/games/session/local-session';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

import { nextStarter } from './next-starter';
import {
  decodeRecord,
  encodeRecord,
  LocalSheddingEmpty,
  type LocalSheddingRecord,
  newRecord,
  type SheddingRosterEntry,
} from './record';
import type { SheddingOptions } from './screen-models';
import { isSeed } from './seed';
import { optionsOf, viewOf } from './turn';

export type DurableSheddingSetup = { game: SheddingGameSetup; roster: SheddingRosterEntry[] };

/**
 * Holds all that is needed to repeat a write, so a retry does not run the card rules again or take
 * a new time stamp.
 */
export type SheddingPendingWrite = {
  operation: 'command' | 'restart' | 'discard';
  record: LocalSheddingRecord;
  state: SheddingState;
  encoded: string;
  /**
   * Identifies the command. It is empty for the other operations, so that no command matches them.
   */
  fingerprint: string;
  actorId: string;
  publicEvent?: SheddingPublicEvent;
};

export type SheddingDispatchResult = {
  /** Whether the command had already been applied, so that nothing changed now. */
  duplicate: boolean;
  /**
   * For a duplicate, the revision that the command led to back then, which may be lower than the
   * one in `view`.
   */
  appliedRevision: number;
  /**
   * What a spectator sees, even for the player who made the move.
   */
  view: SheddingView;
  publicEvent?: SheddingPublicEvent;
  discarded?: true;
};

export type SheddingTurn = SheddingOptions & { view: SheddingView };

type DecodedCommand = { command: SheddingCommand; fingerprint: string };

/**
 * A saved game on one phone that is passed round. Every change is written before it takes effect.
 * If writing fails, no other change is accepted until the write has been repeated. Errors have a
 * code as their message, or come from the card rules.
 */
export class DurableSheddingSession {
  private readonly chain = new OperationChain();
  /** How many operations are waiting or running. */
  private queued = 0;
  /** The id of the player whose hand is open on the phone; null while all hands are hidden. */
  private revealed: string | null = null;
  /**
   * Set before the store is called and cleared only on success, so it outlives a failed write.
   */
  private pending: SheddingPendingWrite | null = null;
  private discarded = false;

  /**
   * Private, because `record` and `state` must describe the same game; `create` and `restore` see
   * to that.
   */
  private constructor(
    private readonly store: KeyValueStore,
    private readonly key: string,
    private record: LocalSheddingRecord,
    private state: SheddingState,
  ) {}

  /** Deals a game, or fails if one is stored already, even if it cannot be read. */
  static async create(
    store: KeyValueStore,
    key: string,
    setup: DurableSheddingSetup,
  ): Promise<DurableSheddingSession> {
    expectKey(key);
    // Copied before the first wait, so that later changes to the caller's objects do not reach the
    // game.
    const { game, roster } = deepCopy(setup);
    const stored = await readFrom(store, key);
    // A failed read has already thrown by now, so a game is not overwritten just because the store
    // did not answer.
    if (stored !== null && stored !== LocalSheddingEmpty) throw new Error('occupied');
    const state = createSheddingGame(game);
    const record = newRecord(state, roster);
    // The session is handed out only once the deal is stored. If this fails, the caller gets no
    // session.
    await writeTo(store, key, encodeRecord(record));
    return new DurableSheddingSession(store, key, record, state);
  }

  /** Returns the stored game, or null if there is none. */
  static async restore(store: KeyValueStore, key: string): Promise<DurableSheddingSession | null> {
    expectKey(key);
    const stored = await readFrom(store, key);
    if (stored === null || stored === LocalSheddingEmpty) return null;
    // Text that cannot be decoded throws here and stays in the store; `discardStored` can still
    // clear it.
    const { record, state } = decodeRecord(stored);
    return new DurableSheddingSession(store, key, record, state);
  }

  /** Deletes what is stored without reading it. */
  static async discardStored(store: KeyValueStore, key: string): Promise<void> {
    expectKey(key);
    await writeTo(store, key, LocalSheddingEmpty);
  }

  get hasPendingWrite(): boolean {
    return this.pending !== null;
  }

  get pendingOperation(): SheddingPendingWrite['operation'] | null {
    return this.pending?.operation ?? null;
  }

  get isDiscarded(): boolean {
    return this.discarded;
  }

  get ruleset(): SheddingRuleset {
    return this.state.ruleset;
  }

  getRoster(): SheddingRosterEntry[] {
    return deepCopy(this.record.roster);
  }

  getGameId(): string {
    return this.state.gameId;
  }

  getFinishedAt(): string | null {
    if (this.state.phase !== 'finished') return null;
    // The game ended with its last event, so that event's time is returned.
    return this.record.log.events.at(-1)?.occurredAt ?? null;
  }

  /**
   * Returns the game as the player with the open hand sees it; without an open hand, what everybody
   * may see.
   */
  getView(): SheddingView {
    this.expectKept();
    return deepCopy(viewOf(this.state, this.revealed));
  }

  cover(): SheddingView {
    // Comes before the check in `getView`, so the hand is closed even if that throws.
    this.revealed = null;
    return this.getView();
  }

  revealCurrentPlayer(): SheddingView {
    // A hand must not be opened while a move is being saved, since the move may change whose turn
    // it is.
    this.expectIdle();
    const { phase, players, currentSeat } = this.state;
    const current = players.find(({ seat }) => seat === currentSeat);
    // Without a current seat nobody is found, and the view falls back to what everybody may see.
    this.revealed = phase === 'playing' && current ? current.playerId : null;
    return this.getView();
  }

  /**
   * Returns what the player with the open hand may do; null while no hand is open or a change is
   * not saved yet.
   */
  getTurn(): SheddingTurn | null {
    if (this.revealed === null || this.pending || this.queued > 0) return null;
    return deepCopy({ ...optionsOf(this.state, this.revealed), view: this.getView() });
  }

  async dispatch(
    command: unknown,
    principal: CardActor,
    stamp: EventStamp,
  ): Promise<SheddingDispatchResult> {
    // Closes the hand before any check, so even a refused command leaves it hidden.
    this.revealed = null;
    this.expectKept();
    // Decoded before queueing, so a malformed command fails without waiting for its turn.
    const judged = decodeSheddingCommand(command);
    if (!judged.ok) throw judged.error;
    // The operation may run later, when the caller could have changed these objects.
    const [actor, time] = deepCopy([principal, stamp] as const);
    return this.enqueue(() => this.apply(judged, actor, time));
  }

  /** Deals the next game to the players of a finished one. */
  async restart(seedHex: string, gameId: string): Promise<SheddingDispatchResult> {
    this.revealed = null;
    this.expectKept();
    // Must come before `enqueue`, which raises the count that this check looks at.
    this.expectIdle();
    return this.enqueue(() => {
      const { phase, players, serverOnly } = this.state;
      if (phase !== 'finished') throw new Error('unfinished');
      if (gameId === this.state.gameId) throw new Error('game_id_reused');
      if (!isSeed(seedHex) || seedHex === serverOnly.seedHex) throw new Error('invalid_setup');
      // Players who left keep that status. The starter is counted from the seat that began the
      // finished game, not from the one that made its last move: after a start at seat 0, seat 1
      // is next if still active.
      const state = createSheddingGame({
        gameId,
        seedHex,
        players: players.map(({ playerId, status }) => ({ playerId, status })),
        ruleset: SHEDDING_RULESET_V2_NAME,
        starterSeat: nextStarter(players, this.record.initial.state.currentSeat ?? 0),
      });
      const record = newRecord(state, this.record.roster);
      const encoded = encodeRecord(record);
      return this.save({ operation: 'restart', record, state, encoded, ...noCommand });
    });
  }

  async discard(): Promise<void> {
    this.revealed = null;
    if (this.discarded) return;
    this.expectIdle();
    // The old record and state go along unchanged, because the saving step still needs a state for
    // its result.
    const { record, state } = this;
    const encoded = LocalSheddingEmpty;
    await this.enqueue(() =>
      this.save({ operation: 'discard', record, state, encoded, ...noCommand }),
    );
  }

  async retryPending(): Promise<SheddingDispatchResult> {
    this.revealed = null;
    return this.enqueue(() => {
      // Checked inside the queue, because an operation ahead of this one may settle the pending
      // write or leave one behind.
      if (!this.pending) throw new Error('no_pending_write');
      return this.save(this.pending);
    });
  }

  private expectKept(): void {
    if (this.discarded) throw new Error('discarded');
  }

  private expectIdle(): void {
    // Tested first: during a save `pending` is set too, and callers should hear that it is still
    // running, not that it failed.
    if (this.queued > 0) throw new Error('busy');
    if (this.pending) throw new Error('pending_write');
  }

  private async enqueue<Result>(operation: () => Promise<Result>): Promise<Result> {
    // Raised before anything is awaited, so a caller's very next line already sees the session as
    // busy.
    this.queued += 1;
    try {
      return await this.chain.run(operation);
    } finally {
      // Lowered after a failure as well; otherwise the session would stay busy for good.
      this.queued -= 1;
    }
  }

  private async apply(
    { command, fingerprint }: DecodedCommand,
    principal: CardActor,
    stamp: EventStamp,
  ): Promise<SheddingDispatchResult> {
    // Checked again, because a discard that was queued earlier may have finished in the meantime.
    this.expectKept();
    const { state, record, pending } = this;
    const { actorId, commandId } = command;
    // The principal must be the very player named in the command, and the next line also asks that
    // this player belongs to the game.
    const isActor = principal.kind === 'player' && principal.playerId === actorId;
    if (!isActor || !state.players.some(({ playerId }) => playerId === actorId)) {
      throw new CardCoreError('unauthorized');
    }
    if (command.gameId !== state.gameId) throw new CardCoreError('game_mismatch');
    // Comes before the log is searched, since a move that is not saved yet is not in it. Sending
    // the same command again repeats its write; a different one has to wait.
    if (pending) {
      const same = pending.fingerprint === fingerprint && pending.actorId === actorId;
      if (!same) throw new Error('pending_write');
      return this.save(pending);
    }
    // Searches the log, because the state remembers only the latest commands.
    const earlier = record.log.events.find((event) => event.commandId === commandId);
    // Must come before the rules are applied, as a repeated command still names its old revision.
    // If one made at revision 0 arrives again at revision 2, it is answered with revision 1 and
    // changes nothing.
    if (earlier) {
      const same = earlier.commandFingerprint === fingerprint && earlier.actorId === actorId;
      if (!same) throw new CardCoreError('request_conflict');
      return { duplicate: true, appliedRevision: earlier.revision, view: this.spectatorView() };
    }

    const executed = executeSheddingCommand(state, command, principal, stamp);
    if (!executed.ok) throw executed.error;
    const { event, publicEvent } = executed;
    // The deal and the roster are kept; only the snapshot and the log move on, and they must do so
    // together, because a restored game is checked by replaying the log.
    const next: LocalSheddingRecord = {
      ...record,
      current: createSheddingSnapshot(executed.state),
      log: createSheddingEventLog(record.initial.state, [...record.log.events, event]),
    };
    // The text is encoded before `save` is entered, so a failure there leaves no pending write.
    return this.save({
      operation: 'command',
      record: next,
      state: executed.state,
      encoded: encodeRecord(next),
      fingerprint,
      actorId,
      publicEvent,
    });
  }

  private async save(write: SheddingPendingWrite): Promise<SheddingDispatchResult> {
    this.pending = write;
    // If this throws, the lines below are skipped: the session keeps its old state, and `pending`
    // blocks other changes.
    await writeTo(this.store, this.key, write.encoded);
    // Nothing is awaited from here on, so no other code can see the new record with the old state.
    this.record = write.record;
    this.state = write.state;
    this.pending = null;
    this.revealed = null;
    this.discarded = write.operation === 'discard';
    return {
      duplicate: false,
      appliedRevision: this.state.revision,
      view: this.spectatorView(),
      ...(write.publicEvent && { publicEvent: deepCopy(write.publicEvent) }),
      ...(this.discarded && { discarded: true }),
    };
  }

  /**
   * Leaves out the check for a discarded game, because the result of a discard needs a view as
   * well.
   */
  private spectatorView(): SheddingView {
    return deepCopy(viewOf(this.state, null));
  }
}

const noCommand = { fingerprint: '', actorId: '' };

function expectKey(key: string): void {
  // Between 1 and 160 characters; a space or a slash is refused before the store is touched.
  if (!/^[A-Za-z0-9._-]{1,160}$/.test(key)) throw new Error('invalid_key');
}

async function readFrom(store: KeyValueStore, key: string): Promise<string | null> {
  try {
    // The `await` is needed: without it, a rejected promise would leave the function without
    // passing through `catch`.
    return await store.get(key);
  } catch {
    throw new Error('storage_read');
  }
}

async function writeTo(store: KeyValueStore, key: string, text: string): Promise<void> {
  try {
    await store.set(key, text);
  } catch {
    throw new Error('storage_write');
  }
}
