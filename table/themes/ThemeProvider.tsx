import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';

import type { TableThemeId } from '@/contracts/table/themes';
import type { KeyValueStore } from '@/platform/key-value-store';
import { useObservable } from '@/platform/observable';
import { textStore } from '@/platform/text-store';

import type { TableTheme } from './theme';
import { ThemeSettings } from './theme-settings';
import { DEFAULT_THEME, tableTheme } from './themes';

export type ThemeChoice = {
  /** The theme in use here: the user's own, or the one that an online table has for everyone. */
  theme: TableTheme;
  chosen: TableThemeId;
  choose: (id: TableThemeId) => void;
  /** Whether cards have large print, in all themes. */
  wide: boolean;
  setWide: (wide: boolean) => void;
};

const ThemeContext = createContext<ThemeChoice>({
  theme: tableTheme(DEFAULT_THEME),
  chosen: DEFAULT_THEME,
  choose: () => undefined,
  wide: false,
  setWide: () => undefined,
});

export const useThemeChoice = (): ThemeChoice => useContext(ThemeContext);
export const useTableTheme = (): TableTheme => useThemeChoice().theme;

const themeStore: KeyValueStore = {
  get: (key) => textStore.get(`lumora.${key}`),
  set: (key, text) => textStore.set(`lumora.${key}`, text),
};

export function TableThemeProvider({ children }: PropsWithChildren) {
  const [settings] = useState(() => new ThemeSettings(themeStore));
  const { chosen, wide } = useObservable(settings);
  useEffect(() => void settings.load(), [settings]);

  const choice = useMemo<ThemeChoice>(() => {
    const { choose, setWide } = settings;
    return { theme: tableTheme(chosen), chosen, choose, wide, setWide };
  }, [settings, chosen, wide]);
  return <ThemeContext value={choice}>{children}</ThemeContext>;
}

type OverrideProps = PropsWithChildren<{ id?: string }>;

/**
 * Uses one theme for every table inside, whatever the user has chosen. Without an id it changes
 * nothing.
 */
export function TableThemeOverride({ id, children }: OverrideProps) {
  const outer = useThemeChoice();
  const choice = useMemo(
    () => (id === undefined ? outer : { ...outer, theme: tableTheme(id) }),
    [outer, id],
  );
  return <ThemeContext value={choice}>{children}</ThemeContext>;
}
