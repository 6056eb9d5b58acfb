/** Text by key. An entry is never deleted: its owner writes an empty text over it. */
export interface KeyValueStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  /** Set where everything is gone with the page. */
  readonly forgets?: boolean;
}
