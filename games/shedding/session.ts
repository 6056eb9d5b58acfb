import type { SessionState } from '@/games/session/local-session';
import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';

import {
  type FinishedSheddingTable,
  GAME_ID_PREFIX,
  SheddingDurableController,
} from './controller';
import type { SheddingMove } from './moves';
import type { SheddingRenderModel } from './screen-models';
import { newSeed } from './seed';

/** A saved game as its page shows it. */
export type SheddingOnPhone = {
  model: SheddingRenderModel;
  /** The players' avatars as indexes, by seat. */
  faces: readonly number[];
  commandLimit: number;
  finished: FinishedSheddingTable | null;
};

/**
 * Connects the one shedding game of this phone with `LocalGame`. `controller` is null while no
 * saved game is open.
 */
export class SheddingSession {
  private controller: SheddingDurableController | null = null;

  constructor(
    private readonly store: KeyValueStore,
    private readonly uuid: () => string,
  ) {}

  snapshot(): SessionState<SheddingOnPhone> {
    const { controller } = this;
    if (!controller) return { saved: null, writeFailed: false };
    const { faces, commandLimit, hasPendingWrite } = controller;
    const [model, finished] = [controller.getRenderModel(), controller.finishedTable()];
    return { saved: { model, faces, commandLimit, finished }, writeFailed: hasPendingWrite };
  }

  async load(): Promise<SheddingOnPhone | null> {
    this.controller = await SheddingDurableController.restore(this.store);
    return this.snapshot().saved;
  }

  async start(names: readonly string[], faces: readonly number[]): Promise<void> {
    const { store, uuid } = this;
    const setup = { names, faces, seedHex: newSeed(uuid), sessionId: uuid() };
    this.controller = await SheddingDurableController.create(store, setup);
  }

  reveal(): void {
    this.controller?.revealCurrentPlayer();
  }

  cover(): void {
    this.controller?.cover();
  }

  /** Fails with the reason when the move is refused. */
  async move(move: SheddingMove): Promise<void> {
    const result = await this.controller!.dispatch(move);
    if (!result.ok) throw new Error(result.code);
  }

  async newRound(): Promise<void> {
    const { uuid } = this;
    await this.controller!.restart(newSeed(uuid), `${GAME_ID_PREFIX}${uuid()}`);
  }

  /** Deletes the saved game, even one that cannot be read. */
  async discard(): Promise<void> {
    if (this.controller) await this.controller.discard();
    else await SheddingDurableController.discardStored(this.store);
    this.controller = null;
  }

  /** Repeats a failed write. */
  async retry(): Promise<void> {
    const { discarded } = await this.controller!.retryPending();
    if (discarded) this.controller = null;
  }
}

export const openSheddingDeviceStore = deviceStoreOpener(textStore, 'shedding');
