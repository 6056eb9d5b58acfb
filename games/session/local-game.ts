import { useEffect } from 'react';

import { useTapGuard } from '@/packages/ui/use-tap-guard';
import type { DeviceStoreHandle, OpenDeviceStore } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable, useObservable } from '@/platform/observable';

import type { LocalSession, SessionState } from './local-session';

/** The part of a session that every game has, however it keeps its record. */
type LoadableSession<Saved extends object> = Pick<LocalSession<Saved>, 'load' | 'snapshot'>;

export type LocalGameState<Saved> = SessionState<Saved> & {
  /** The store is ours: the saved game can be discarded, even one that cannot be read. */
  opened: boolean;
  loading: boolean;
  /** Why the saved game could not be loaded, as a code. */
  loadFailure: string | null;
  /** Nothing is kept on this device, as the players know: the game is gone with the page. */
  unsaved: boolean;
  /** A step is under way: every other tap is ignored. */
  busy: boolean;
  stepFailure: string | null;
  /** A game was found that the players have not gone on with yet. */
  resuming: boolean;
  /** The players are asked whether to give the game up. */
  discarding: boolean;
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
};

type Visit<Session> = {
  handle?: DeviceStoreHandle;
  session?: Session;
  /** What was started last. Never rejects. */
  task: Promise<unknown>;
};

/**
 * A saved game as its screen plays it: opened when the screen shows, one step at a time, released
 * when it closes. Each game has one for good, since a change of language shows the screen anew: the
 * new screen has to wait until the old one has let go of the store.
 *
 *     const ludo = new LocalGame(openLocalLudoDeviceStore, (store) =>
 *       createLocalLudoSession(store, { id: randomUuid }),
 *     );
 *
 *     const { saved, busy } = useLocalGame(ludo);
 *     const roll = async () => (await ludo.run((session) => session.roll())) && onStep();
 */
export class LocalGame<
  Saved extends object,
  Session extends LoadableSession<Saved>,
> extends Observable<LocalGameState<Saved>> {
  /** The screen that shows. What an earlier one still waited for changes nothing any more. */
  private visit: Visit<Session> | null = null;
  private released: Promise<unknown> = Promise.resolve();
  private unsaved = false;

  constructor(
    private readonly openStore: OpenDeviceStore,
    private readonly createSession: (store: KeyValueStore) => Session & LoadableSession<Saved>,
  ) {
    super(closed);
  }

  /** Opens the game for a screen, which calls the result when it closes. */
  enter(): () => void {
    const visit: Visit<Session> = { task: Promise.resolve() };
    this.visit = visit;
    this.change(closed);
    visit.task = this.load(visit);
    return () => {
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

  /** Goes on where the device keeps nothing. */
  playUnsaved(): Promise<void> {
    this.unsaved = true;
    return this.reload();
  }

  /** Does one step, unless another is under way. Tells whether it was done and the screen shows. */
  async run(step: (session: Session) => Promise<unknown>): Promise<boolean> {
    const { visit } = this;
    if (!visit?.session || this.isWorking()) return false;
    this.change({ busy: true, stepFailure: null });
    const stepping = step(visit.session).then(
      () =>
        this.show(visit, { busy: false, loadFailure: null, resuming: false, discarding: false }),
      (error) => this.show(visit, { busy: false, stepFailure: codeOf(error) }),
    );
    visit.task = stepping;
    await stepping;
    return this.visit === visit && this.snapshot().stepFailure === null;
  }

  /** Changes what the players see, such as an open hand, and saves nothing. Ignored during a step. */
  changeView(change: (session: Session) => void): void {
    const { visit } = this;
    if (!visit?.session || this.isWorking()) return;
    change(visit.session);
    this.show(visit, {});
  }

  /** Takes back what the players were told of a failed step. */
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
      visit.handle ??= await this.openStore(this.unsaved);
      if (this.visit !== visit) return;
      visit.session ??= this.createSession(visit.handle.store);
      const saved = await visit.session.load();
      this.show(visit, { loading: false, resuming: saved !== null, discarding: false });
    } catch (error) {
      this.show(visit, { loading: false, loadFailure: codeOf(error) });
    }
  }

  private show(visit: Visit<Session>, next: Partial<LocalGameState<Saved>>): void {
    if (this.visit !== visit) return;
    const { session } = visit;
    const { unsaved } = this;
    this.change({ ...session?.snapshot(), unsaved, opened: session !== undefined, ...next });
  }
}

const codeOf = (error: unknown) => (error as Error).message || 'storage_write';

/** A game without phases asks for the same thing from its first move to the last. */
type Played = { game: { phase?: string; turn: number | string } };

export function useLocalGame<Saved extends Played, Session extends LocalSession<Saved>>(
  game: LocalGame<Saved, Session>,
): LocalGameState<Saved> {
  useEffect(() => game.enter(), [game]);
  const state = useObservable(game);
  const { loading, loadFailure, resuming, discarding, saved } = state;
  const { phase, turn } = saved?.game ?? {};
  useTapGuard(
    loading,
    loadFailure,
    resuming,
    discarding,
    saved !== null,
    phase && `${phase} ${turn}`,
  );
  return state;
}
