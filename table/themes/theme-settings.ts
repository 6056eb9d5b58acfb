import type { TableThemeId } from '@/contracts/table/themes';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import { DEFAULT_THEME, isThemeId } from './themes';

export const THEME_KEY = 'table-theme.v1';
export const WIDE_FACE_KEY = 'wide-face.v1';

type Settings = { chosen: TableThemeId; wide: boolean };

/** A record that cannot be used counts as missing. */
function stored(text: string | null): Record<string, unknown> {
  try {
    const record = JSON.parse(text ?? 'null');
    return record?.version === 1 ? record : {};
  } catch {
    return {};
  }
}

export const serializeThemeChoice = (theme: TableThemeId): string =>
  JSON.stringify({ version: 1, theme });

export const serializeWideFace = (wide: boolean): string => JSON.stringify({ version: 1, wide });

export function parseThemeChoice(text: string | null): TableThemeId {
  const { theme } = stored(text);
  return isThemeId(theme) ? theme : DEFAULT_THEME;
}

export const parseWideFace = (text: string | null): boolean => stored(text).wide === true;

/** The user's own theme and large print. An online table may show another theme. */
export class ThemeSettings extends Observable<Settings> {
  /**
   * What the user has chosen since the app started: a stored value that is read later must not undo
   * it.
   */
  private readonly own: Partial<Settings> = {};
  private readonly writes = new OperationChain();

  constructor(private readonly store: KeyValueStore) {
    super({ chosen: DEFAULT_THEME, wide: false });
  }

  async load(): Promise<void> {
    const read = (key: string) => this.store.get(key).catch(() => null);
    const [theme, wide] = await Promise.all([read(THEME_KEY), read(WIDE_FACE_KEY)]);
    this.change({ chosen: parseThemeChoice(theme), wide: parseWideFace(wide), ...this.own });
  }

  readonly choose = (id: TableThemeId): void => {
    if (!isThemeId(id)) return;
    this.set({ chosen: id }, THEME_KEY, serializeThemeChoice(id));
  };

  readonly setWide = (wide: boolean): void => {
    this.set({ wide }, WIDE_FACE_KEY, serializeWideFace(wide));
  };

  /** Resolves when everything chosen so far is written, or could not be. */
  saved(): Promise<void> {
    return this.writes.settled();
  }

  private set(setting: Partial<Settings>, key: string, record: string): void {
    Object.assign(this.own, setting);
    this.change(setting);
    // If the device cannot store the choice, it still holds until the app is closed.
    this.writes.run(() => this.store.set(key, record)).catch(() => undefined);
  }
}
