/**
 * Stores text by key. Entries are never deleted: their owners overwrite them with an empty text.
 */
export interface KeyValueStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  /** Set while everything that is stored now is lost when the page or the app closes. */
  readonly forgets?: boolean;
}
