/**
 * Stores text by key. Entries are never deleted: their owners overwrite them with an empty text.
 */
export interface KeyValueStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  /** Set if everything is lost when the page closes. */
  readonly forgets?: boolean;
}
