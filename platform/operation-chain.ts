/** Runs asynchronous work strictly one after another, in the order in which it was asked for. */
export class OperationChain {
  private tail: Promise<unknown> = Promise.resolve();

  /** Settles as `operation` does. A failure reaches this caller only; what is queued behind it still runs. */
  run<T>(operation: () => T | Promise<T>): Promise<T> {
    const result = this.tail.then(operation);
    this.tail = result.catch(() => undefined);
    return result;
  }

  /** Resolves when everything asked for so far has settled. */
  async settled(): Promise<void> {
    await this.tail;
  }
}
