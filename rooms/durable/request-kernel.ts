/*
 * Keeps the requests that wait for an answer in a map by id, next to the revision of the newest
 * view. A request leaves the map by a receipt, a timeout or a general failure, and each way clears
 * its timer. Views also arrive unasked through `push`, which shares the revision with the
 * receipts.
 */
import { failure } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';

type Waiting = { complete: (view: RoomView) => void; fail: (error: Error) => void };

export type Receipt = { commandId: string; view?: RoomView; message?: string };

/**
 * Matches answers with their requests. `apply` never gets a view of the table that is older than
 * the one before.
 */
export function createRequestKernel(apply: (view: RoomView) => void) {
  const commands = new Map<string, Waiting>();
  let revision = -1;

  const push = (view: RoomView): void => {
    if (view.revision < revision) return;
    revision = view.revision;
    apply(view);
  };

  return {
    push,
    currentRevision: () => revision,

    receipt({ commandId, view, message }: Receipt): void {
      const command = commands.get(commandId);
      if (!command) return;
      if (!view) return command.fail(new Error(message || 'room_error'));
      // The request completes before `push` judges the view, so its sender gets an answer even if
      // the view is too old to show.
      command.complete(view);
      push(view);
    },

    request: (commandId: string, timeoutMs: number) =>
      new Promise<RoomView>((resolve, reject) => {
        if (commands.has(commandId)) return reject(new Error('duplicate_command'));
        const settle = () => {
          clearTimeout(timer);
          commands.delete(commandId);
        };
        const fail = (error: Error) => {
          settle();
          reject(error);
        };
        const complete = (view: RoomView) => {
          settle();
          resolve(view);
        };
        const timer = setTimeout(() => fail(failure('unavailable')), timeoutMs);
        commands.set(commandId, { complete, fail });
      }),

    fail(error: Error): void {
      // Each failure deletes its entry from the map, so the loop runs over a copy.
      for (const command of [...commands.values()]) command.fail(error);
    },
  };
}
