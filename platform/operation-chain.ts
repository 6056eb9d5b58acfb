/** Runs asynchronous operations one after another, in the order in which they were requested. */
export class OperationChain {
  private tail: Promise<unknown> = Promise.resolve();

  /**
   * Resolves or rejects as `operation` does. A failure only reaches this caller: the operations
   * after it still run.
   */
  run<T>(operation: () => T | Promise<T>): Promise<T> {
    const result = this.tail.then(operation);
    this.tail = result.catch(() => undefined);
    return result;
  }

  /** Resolves when all operations requested so far have ended. */
  async settled(): Promise<void> {
    await this.tail;
  }
}
