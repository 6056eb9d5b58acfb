import { useEffect } from 'react';

import type { GameResult } from '@/contracts/results';
import { keepSessionResult } from '@/games/history/keep-session-result';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import type { DeviceStoreHandle, OpenDeviceStore } from '@/platform/device-store';
import { diskSpace } from '@/platform/disk-space';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable, useObservable } from '@/platform/observable';
import type { Mishap } from '@/platform/touch-pause';

import type { LocalSession, SessionState } from './local-session';

/** What `LocalGame` needs of a session, whether it extends `LocalSession` or not. */
type LoadableSession<Saved extends object> = Pick<LocalSession<Saved>, 'load' | 'snapshot'> & {
  discard: () => Promise<unknown>;
};

export type LocalGameState<Saved> = SessionState<Saved> & {
  /**
   * Whether this screen holds the game's store. The saved game can then be discarded, even if it
   * cannot be read.
   */
  opened: boolean;
  loading: boolean;
  /** Why the saved game could not be loaded, as a code. */
  loadFailure: string | null;
  /**
   * Whether closing the page or the app loses the game: the players chose to play although this
   * device saves nothing, or the phone's disk is full.
   */
  unsaved: boolean;
  /** Whether an action given to `run` is running; `run` ignores others meanwhile. */
  busy: boolean;
  stepFailure: string | null;
  /** Whether a saved game was found that the players have not resumed yet. */
  resuming: boolean;
  /** Whether the players are being asked if they want to discard the game. */
  discarding: boolean;
  /** Whether the saved game has a result in the history. */
  kept: boolean;
};

const closed = {
  saved: null,
  writeFailed: false,
  opened: false,
  loading: true,
  loadFailure: null,
  unsaved: false,
  busy: false,
  stepFailure: null,
  resuming: false,
  discarding: false,
  kept: false,
};

type Visit<Session> = {
  handle?: DeviceStoreHandle;
  session?: Session;
  /** The load or action that was started last. Never rejects. */
  task: Promise<unknown>;
};

/**
 * Connects a saved game with its screen: opens the game's store with the screen, runs one action at
 * a time, and releases the store when the screen closes. Create one object for each game and keep
 * it: when the language changes, a new screen opens and has to wait for the old one's store.
 *
 * `resultOf` returns the result as soon as the game has one, and null before. It is then saved in the
 * history at once, because the players may leave in any way, or discard the game later.
 *
 *     const ludo = new LocalGame(
 *       openLocalLudoDeviceStore,
 *       (store) => createLocalLudoSession(store, { id: randomUuid }),
 *       ludoResult,
 *     );
 *
 *     const { saved, busy } = useLocalGame(ludo, 'repeat');
 *     const roll = async () => (await ludo.run((session) => session.roll())) && onStep();
 */
export class LocalGame<
  Saved extends object,
  Session extends LoadableSession<Saved>,
> extends Observable<LocalGameState<Saved>> {
  /**
   * The screen that is open now. Results that an earlier screen was still waiting for are ignored.
   */
  private visit: Visit<Session> | null = null;
  private released: Promise<unknown> = Promise.resolve();
  /** Whether the players chose to play although this device saves nothing. */
  private playsUnsaved = false;

  constructor(
    private readonly openStore: OpenDeviceStore,
    private readonly createSession: (store: KeyValueStore) => Session & LoadableSession<Saved>,
    private readonly resultOf: (saved: Saved) => GameResult | null,
  ) {
    super(closed);
  }

  /** Opens the game for a screen. Returns a function that the screen calls when it closes. */
  enter(): () => void {
    const visit: Visit<Session> = { task: Promise.resolve() };
    this.visit = visit;
    this.change(closed);
    visit.task = this.load(visit);
    const stopWatching = diskSpace.subscribe(() => {
      if (this.visit === visit) this.change({ unsaved: this.isUnsaved() });
    });
    return () => {
      stopWatching();
      if (this.visit === visit) {
        this.visit = null;
        this.change(closed);
      }
      this.released = visit.task.then(() => visit.handle?.release());
    };
  }

  /** Tries again after a failed load. */
  async reload(): Promise<void> {
    const { visit } = this;
    if (!visit || this.isWorking()) return;
    this.change({ loading: true, loadFailure: null, stepFailure: null });
    visit.task = this.load(visit);
    await visit.task;
  }

  /** Lets the players play although this device cannot save their game. */
  playUnsaved(): Promise<void> {
    this.playsUnsaved = true;
    return this.reload();
  }

  /**
   * Runs an action, unless the game is loading or another action runs. Returns whether it succeeded
   * and the screen is still open.
   */
  async run(step: (session: Session) => Promise<unknown>): Promise<boolean> {
    const { visit } = this;
    if (!visit?.session || this.isWorking()) return false;
    this.change({ busy: true, stepFailure: null });
    const stepping = step(visit.session).then(
      () => {
        const done = { busy: false, loadFailure: null, resuming: false };
        this.show(visit, { ...done, kept: false });
        this.keepInPassing(visit);
      },
      (error) => this.show(visit, { busy: false, stepFailure: codeOf(error) }),
    );
    visit.task = stepping;
    await stepping;
    return this.visit === visit && this.snapshot().stepFailure === null;
  }

  /**
   * Discards a game that is over, but only once its result is in the history. `end` can end the game
   * first. Returns the same as `run`.
   */
  finish(end?: (session: Session) => Promise<unknown>): Promise<boolean> {
    return this.run(async (session) => {
      await end?.(session);
      await this.keepResult(session).catch(() => {
        throw new Error('history_save');
      });
      await session.discard();
    });
  }

  /**
   * Changes what the players see, such as an open hand, without saving. Ignored while the game is
   * loading or an action runs.
   */
  changeView(change: (session: Session) => void): void {
    const { visit } = this;
    if (!visit?.session || this.isWorking()) return;
    change(visit.session);
    this.show(visit, {});
  }

  /** Removes the message about a failed action. */
  forgetFailure(): void {
    this.change({ stepFailure: null });
  }

  resume(): void {
    this.change({ resuming: false });
  }

  askToDiscard(discarding: boolean): void {
    this.change({ discarding });
  }

  private isWorking(): boolean {
    const { loading, busy } = this.snapshot();
    return loading || busy;
  }

  private async load(visit: Visit<Session>): Promise<void> {
    try {
      await this.released;
      if (this.visit !== visit) return;
      visit.handle ??= await this.openStore(this.playsUnsaved);
      if (this.visit !== visit) return;
      visit.session ??= this.createSession(visit.handle.store);
      const saved = await visit.session.load();
      this.show(visit, { loading: false, resuming: saved !== null });
      this.keepInPassing(visit);
    } catch (error) {
      this.show(visit, { loading: false, loadFailure: codeOf(error) });
    }
  }

  /** Saves the result in the history, or fails if there is none yet. */
  private async keepResult(session: LoadableSession<Saved>): Promise<void> {
    const { saved } = session.snapshot();
    const result = saved && this.resultOf(saved);
    if (!result) throw new Error('no_result');
    await keepSessionResult(result);
  }

  /**
   * Saves the result, if there is one, while the players go on. If that fails, `finish` and the next
   * visit to the game try again.
   */
  private keepInPassing(visit: Visit<Session>): void {
    this.keepResult(visit.session!).then(
      () => this.show(visit, { kept: true }),
      () => undefined,
    );
  }

  private show(visit: Visit<Session>, next: Partial<LocalGameState<Saved>>): void {
    if (this.visit !== visit) return;
    const { session } = visit;
    const unsaved = this.isUnsaved();
    this.change({ ...session?.snapshot(), unsaved, opened: session !== undefined, ...next });
  }

  private isUnsaved(): boolean {
    return this.playsUnsaved || diskSpace.snapshot().isFull;
  }
}

const codeOf = (error: unknown) => (error as Error).message || 'storage_write';

/** `phase` is missing in games that ask for the same thing from the first move to the last. */
type Played = {
  id: string;
  finishedAt: string | null;
  game: { phase?: string; turn: number | string };
};

/**
 * `mishap` is what one tap too many would do at the next turn. Where all players see everything, it
 * is `repeat`, so that the next player may press the same button at once.
 */
export function useLocalGame<Saved extends Played, Session extends LocalSession<Saved>>(
  game: LocalGame<Saved, Session>,
  mishap: Mishap,
): LocalGameState<Saved> {
  useEffect(() => game.enter(), [game]);
  const state = useObservable(game);
  const { saved } = state;
  const { phase, turn } = saved?.game ?? {};
  useTapGuard(mishap, `${phase} ${turn}`);
  // One tap too many would make the first move.
  useTapGuard('skip', saved?.id);
  // One tap too many would leave the game before the players have seen its result.
  useTapGuard('harm', saved?.finishedAt);
  return state;
}
