import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import { MAX_REVISION } from './fields';
import { readRecord, type SessionFormat } from './record';
import type { Player, RosterEntry } from './roster';
import { CheckedSources, type SessionSources } from './sources';

export type SessionState<Saved> = {
  /** The game as it was last read from the device or written to it; null if there was none. */
  saved: Saved | null;
  /** Whether the last change could not be written. Only `retry` and `discard` are possible then. */
  writeFailed: boolean;
};

type PendingWrite<Saved> = { payload: string; record: Saved | null };

/** A stored text that could not be read, with the code that says why. */
export type RefusedRecord = { error: string; raw: string };

/**
 * The saved game of one kind on this phone; there is at most one. Every change is saved before the
 * players see it, so they can leave at any moment, unless the phone's disk is full.
 *
 * A game adds its own moves:
 *
 *     class LudoSession extends LocalSession<SavedLudo> {
 *       constructor(store: KeyValueStore, sources?: SessionSources) {
 *         super(ludoFormat, store, sources);
 *       }
 *       start(players: Player[]) {
 *         const entered = deepCopy(players);
 *         return this.begin(() => {
 *           const seats = normalPlayers(entered, { min: 2, max: 4 });
 *           return { ...this.identify(seats), game: newLudo(…), revision: 0, finishedAt: null };
 *         });
 *       }
 *       roll() {
 *         return this.advance((saved) => {
 *           expectUnfinished(saved.game.phase === 'finished', saved.revision);
 *           return afterRoll(saved, this.sources.die());
 *         });
 *       }
 *     }
 *
 * The function given to `advance` throws a code to refuse a move. If it returns the game it was
 * given, nothing is written. Each new record is checked like a stored one before it is written. The
 * `SessionFormat` says how the game is stored; fields.ts and `expectSavedRoster` help to read it.
 *
 * Every error has a code as its message, such as "storage_pending", or comes from the store.
 */
export abstract class LocalSession<Saved extends object> extends Observable<SessionState<Saved>> {
  protected readonly sources: CheckedSources;
  private readonly chain = new OperationChain();
  private loadAsked = false;
  private loaded = false;
  private refused: RefusedRecord | null = null;
  private pending: PendingWrite<Saved> | null = null;

  constructor(
    private readonly format: SessionFormat<Saved>,
    protected readonly store: KeyValueStore,
    sources: SessionSources = {},
  ) {
    super({ saved: null, writeFailed: false });
    this.sources = new CheckedSources(sources);
  }

  /** A copy of the stored game, for the caller to change freely. */
  current(): Saved | null {
    return deepCopy(this.snapshot().saved);
  }

  hasPending(): boolean {
    return this.pending !== null;
  }

  load(): Promise<Saved | null> {
    return this.chain.run(() => this.read());
  }

  /** Repeats a failed write; without one, reads the saved game again. */
  retry(): Promise<Saved | null> {
    return this.chain.run(() => (this.pending ? this.write(this.pending) : this.read()));
  }

  /** Deletes the saved game, even one that cannot be read. */
  discard(): Promise<null> {
    return this.chain.run(async () => {
      if (!this.loadAsked) throw new Error('not_loaded');
      if (this.refused) await this.setAside(this.refused);
      await this.commit(null);
      return null;
    });
  }

  /**
   * Called before `discard` replaces a record that could not be read. A game can override it to
   * keep a copy.
   */
  protected async setAside(_refused: RefusedRecord): Promise<void> {}

  /** Starts a game, or fails if one is already saved. */
  protected begin(build: () => Saved): Promise<Saved> {
    return this.chain.run(() => {
      this.expectReady();
      if (this.snapshot().saved) throw new Error('session_exists');
      return this.commit(build()) as Promise<Saved>;
    });
  }

  /** Changes the saved game. */
  protected advance(step: (saved: Saved) => Saved): Promise<Saved> {
    return this.chain.run(() => {
      this.expectReady();
      const { saved } = this.snapshot();
      if (!saved) throw new Error('no_session');
      const next = step(saved);
      return next === saved ? deepCopy(saved) : (this.commit(next) as Promise<Saved>);
    });
  }

  /** Creates the ids of a new game and of its players, in seat order. */
  protected identify(players: readonly Player[]): { id: string; roster: RosterEntry[] } {
    const [id, ...seats] = this.sources.ids(1 + players.length);
    return { id, roster: players.map((player, seat) => ({ id: seats[seat], ...player })) };
  }

  private expectReady(): void {
    if (this.pending) throw new Error('storage_pending');
    if (this.refused) throw new Error(this.refused.error);
    if (!this.loaded) throw new Error('not_loaded');
  }

  private async read(): Promise<Saved | null> {
    if (this.pending) throw new Error('storage_pending');
    this.loadAsked = true;
    this.loaded = false;
    const text = await this.store.get(this.format.key);
    let saved: Saved | null;
    try {
      saved = readRecord(this.format, text);
    } catch (error) {
      this.refused = { error: (error as Error).message, raw: text! };
      throw error;
    }
    this.adopt(saved);
    return this.current();
  }

  private commit(next: Saved | null): Promise<Saved | null> {
    const payload = JSON.stringify(this.format.record(next));
    this.pending = { payload, record: readRecord(this.format, payload) };
    return this.write(this.pending);
  }

  private async write({ payload, record }: PendingWrite<Saved>): Promise<Saved | null> {
    try {
      await this.store.set(this.format.key, payload);
    } catch (error) {
      this.change({ writeFailed: true });
      throw error;
    }
    this.pending = null;
    this.adopt(record);
    return this.current();
  }

  private adopt(saved: Saved | null): void {
    this.loaded = true;
    this.refused = null;
    this.change({ saved, writeFailed: false });
  }
}

/**
 * Returns an independent copy, so that a caller can change what it passed to the game or got from
 * it without changing the game.
 */
export function deepCopy<T>(record: T): T {
  return JSON.parse(JSON.stringify(record));
}

/** Fails if a game accepts no more moves: it has finished, or has reached the limit of changes. */
export function expectUnfinished(finished: boolean, revision: number): void {
  if (finished) throw new Error('session_finished');
  if (revision >= MAX_REVISION) throw new Error('session_limit');
}
