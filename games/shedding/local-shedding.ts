import { SHEDDING_COMMAND_LIMITS, SHEDDING_RULESET_V2_NAME } from '@/cards/shedding';
import type { DeviceStoreHandle, OpenDeviceStore } from '@/platform/device-store';
import { Observable } from '@/platform/observable';

import {
  type FinishedSheddingTable,
  GAME_ID_PREFIX,
  SheddingDurableController,
} from './controller';
import type { SheddingMove, SheddingRefusal } from './moves';
import type { SheddingRenderModel } from './screen-models';
import { newSeed } from './seed';
import type { LayoutDirection } from './table-model';
import type { SheddingVisibilityEvent } from './visibility';

/** What the players are told after a step. */
export type SheddingNotice = 'saveError' | 'recovered' | 'busy' | 'rejected';

export type LocalSheddingState = {
  loading: boolean;
  /** A step is under way: every other tap is ignored. */
  running: boolean;
  /** Why the saved game could not be loaded or begun, as a code. */
  loadFailure: string | null;
  /** Nothing is kept on this device, as the players know: the game is gone with the page. */
  unsaved: boolean;
  /** The store is ours: even a game that cannot be read can be given up. */
  opened: boolean;
  writePending: boolean;
  model: SheddingRenderModel | null;
  /** Those of the saved game, by seat. */
  faces: readonly number[] | null;
  finished: FinishedSheddingTable | null;
  commandLimit: number;
  /** A game was found that the players have not gone on with yet. */
  resuming: boolean;
  /** The players are asked whether to give the game up. */
  discarding: boolean;
  /** They are asked whether to leave. */
  leaving: boolean;
  notice: SheddingNotice | null;
  /** As they are typed; null for the ones that a new game starts with. */
  names: readonly string[] | null;
  namesRefused: boolean;
};

const noGame = {
  loadFailure: null,
  resuming: false,
  discarding: false,
  leaving: false,
  notice: null,
  names: null,
  namesRefused: false,
};

const closed: LocalSheddingState = {
  ...noGame,
  loading: true,
  running: false,
  unsaved: false,
  opened: false,
  writePending: false,
  model: null,
  faces: null,
  finished: null,
  commandLimit: SHEDDING_COMMAND_LIMITS[SHEDDING_RULESET_V2_NAME],
};

const noticeOf: Record<SheddingRefusal, SheddingNotice> = {
  storage: 'saveError',
  stale: 'recovered',
  busy: 'busy',
  covered: 'rejected',
  rejected: 'rejected',
};

type Visit = {
  direction: LayoutDirection;
  handle?: DeviceStoreHandle;
  controller: SheddingDurableController | null;
  /** What was started last. Never rejects. */
  task: Promise<unknown>;
};

type Ports = { openStore: OpenDeviceStore; uuid: () => string };
type Change = Partial<LocalSheddingState>;

/**
 * The game of this phone from the setup to the result, one step at a time. There is one for good: a
 * change of language shows the screen anew, and the new one waits until the old one has let go of
 * the store.
 */
export class LocalShedding extends Observable<LocalSheddingState> {
  /** The screen that shows. What an earlier one still waited for changes nothing any more. */
  private visit: Visit | null = null;
  private released: Promise<unknown> = Promise.resolve();
  private unsaved = false;

  constructor(private readonly ports: Ports) {
    super(closed);
  }

  /** Opens the saved game for a screen, which calls the result when it closes. */
  enter(direction: LayoutDirection): () => void {
    const visit: Visit = { direction, controller: null, task: Promise.resolve() };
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

  async reload(): Promise<void> {
    const { visit } = this;
    if (!visit || this.isWorking()) return;
    this.change({ loading: true, notice: null });
    visit.task = this.load(visit);
    await visit.task;
  }

  /** Goes on where the device keeps nothing. */
  playUnsaved(): Promise<void> {
    this.unsaved = true;
    return this.reload();
  }

  rename(names: readonly string[]): void {
    this.change({ names });
  }

  start(names: readonly string[], faces: readonly number[]): Promise<void> {
    return this.step(
      async (visit) => {
        const { uuid } = this.ports;
        const setup = { names, faces, seedHex: newSeed(uuid), sessionId: uuid() };
        visit.controller = await SheddingDurableController.create(visit.handle!.store, setup);
        return { namesRefused: false, resuming: false };
      },
      (code) => (code === 'invalid_setup' ? { namesRefused: true } : { loadFailure: code }),
    );
  }

  resume(): void {
    this.visit?.controller?.cover();
    this.refresh({ resuming: false });
  }

  reveal(): void {
    this.visit?.controller?.revealCurrentPlayer();
    this.refresh({ notice: null });
  }

  cover(): void {
    this.visit?.controller?.cover();
    this.refresh({ notice: null });
  }

  /** Covers the hand as soon as the players look away from the app. */
  watch(event: SheddingVisibilityEvent): void {
    const { visit } = this;
    if (!visit?.controller || visit.controller.isDiscarded) return;
    visit.controller.updatePrivacy(event);
    this.refresh();
  }

  move(move: SheddingMove): Promise<void> {
    return this.step(async ({ controller, direction }) => {
      const result = await controller!.dispatch(move, direction);
      return { notice: result.ok ? null : noticeOf[result.code] };
    });
  }

  newRound(): Promise<void> {
    const { uuid } = this.ports;
    return this.step(async ({ controller }) => {
      await controller!.restart(newSeed(uuid), `${GAME_ID_PREFIX}${uuid()}`);
      return {};
    });
  }

  askToDiscard(discarding: boolean): void {
    this.change({ discarding });
  }

  discard(): Promise<void> {
    return this.step(async (visit) => {
      if (visit.controller) await visit.controller.discard();
      else await SheddingDurableController.discardStored(visit.handle!.store);
      visit.controller = null;
      return noGame;
    });
  }

  /** Writes again what could not be written. */
  retry(): Promise<void> {
    return this.step(async (visit) => {
      const { discarded } = await visit.controller!.retryPending();
      if (!discarded) return {};
      visit.controller = null;
      return noGame;
    });
  }

  askToLeave(leaving: boolean): void {
    if (leaving) this.visit?.controller?.cover();
    this.refresh({ leaving });
  }

  /** The phone's back key. Tells whether the screen is to close. */
  back(): boolean {
    const { discarding, resuming, model, writePending } = this.snapshot();
    if (this.isWorking() || writePending) return false;
    if (discarding) this.askToDiscard(false);
    else if (resuming || !model) return true;
    else this.askToLeave(true);
    return false;
  }

  private isWorking(): boolean {
    const { loading, running } = this.snapshot();
    return loading || running;
  }

  private async load(visit: Visit): Promise<void> {
    try {
      await this.released;
      if (this.visit !== visit) return;
      visit.handle ??= await this.ports.openStore(this.unsaved);
      if (this.visit !== visit) return;
      visit.controller = await SheddingDurableController.restore(visit.handle.store);
      const resuming = visit.controller !== null;
      this.show(visit, { loading: false, loadFailure: null, resuming });
    } catch (error) {
      this.show(visit, { loading: false, loadFailure: codeOf(error) });
    }
  }

  private async step(
    work: (visit: Visit) => Promise<Change>,
    failed: (code: string) => Change = () => ({ notice: 'saveError' }),
  ): Promise<void> {
    const { visit } = this;
    if (!visit || this.isWorking()) return;
    this.change({ running: true, notice: null });
    visit.task = work(visit).then(
      (next) => this.show(visit, { running: false, ...next }),
      (error) => this.show(visit, { running: false, ...failed(codeOf(error)) }),
    );
    await visit.task;
  }

  private refresh(next: Change = {}): void {
    if (this.visit) this.show(this.visit, next);
  }

  private show(visit: Visit, next: Change): void {
    if (this.visit !== visit) return;
    const { controller, handle, direction } = visit;
    this.change({
      unsaved: this.unsaved,
      opened: handle !== undefined,
      writePending: controller?.hasPendingWrite ?? false,
      model: controller?.getRenderModel(direction) ?? null,
      faces: controller?.faces ?? null,
      finished: controller?.finishedTable() ?? null,
      commandLimit: controller?.commandLimit ?? closed.commandLimit,
      ...next,
    });
  }
}

const codeOf = (error: unknown) => (error instanceof Error ? error.message : 'storage_read');
