/**
 * Runs `work` for at most `timeoutMs`, or until `cancel` fires. The signal that `work` gets is
 * aborted in every case, also after a success, so that nothing it has started goes on.
 */
export async function withDeadline<T>(
  timeoutMs: number,
  work: (signal: AbortSignal) => Promise<T>,
  cancel?: AbortSignal,
): Promise<T> {
  const controller = new AbortController();
  const stop = () => controller.abort();
  const stopped = new Promise<never>((_resolve, reject) => {
    controller.signal.addEventListener('abort', () =>
      reject(new Error('Account request timed out')),
    );
  });
  const timer = setTimeout(stop, timeoutMs);
  cancel?.addEventListener('abort', stop);
  if (cancel?.aborted) stop();
  try {
    return await Promise.race([stopped, work(controller.signal)]);
  } finally {
    clearTimeout(timer);
    cancel?.removeEventListener('abort', stop);
    stop();
  }
}
