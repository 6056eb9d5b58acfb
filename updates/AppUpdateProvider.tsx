import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';

import type { Locale } from '@/contracts/locales';
import { TypingContext } from '@/packages/ui/typing';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';

import type { InstalledBuild } from './installed';
import { openUpdateLink } from './open-update-link';
import { updateLinks } from './update-links';
import { Updater } from './updater';
import { makeUpdaterParts, update } from './updater-parts';
import { UpdateSheet } from './UpdateSheet';

type AppUpdateState = {
  installed: InstalledBuild;
  outdated: boolean;
  /** Whether nothing is known about the newest build yet. */
  unsure: boolean;
  showSheet: () => void;
  update: () => void;
};

const AppUpdateContext = createContext<AppUpdateState | null>(null);

export const useAppUpdate = (): AppUpdateState | null => useContext(AppUpdateContext);

type AppUpdateProviderProps = PropsWithChildren<{ lang: Locale; screen?: string; hold?: boolean }>;

/**
 * Offers a newer build once it is out, but waits while `hold` is set, for example during a game, and
 * until the user leaves a screen on which they have typed: in a browser, the update loads the page
 * again, which would empty its forms.
 */
export function AppUpdateProvider(props: AppUpdateProviderProps) {
  const { lang, screen, hold = false, children } = props;
  const [updater] = useState(() => new Updater(makeUpdaterParts()));
  const { installed, latest, outdated, installer, sheet } = useObservable(updater);
  useEffect(() => {
    void updater.start();
    return onForeground((active) => {
      if (active) void updater.check();
    });
  }, [updater]);
  useEffect(() => updater.hold(hold), [updater, hold, screen]);
  const noteTyping = useCallback(() => updater.hold(true), [updater]);

  const links = useMemo(() => updateLinks(installer, lang), [installer, lang]);
  const state = useMemo<AppUpdateState>(
    () => ({
      installed,
      outdated,
      unsure: latest === null,
      showSheet: () => updater.showSheet(true),
      update: () => {
        updater.showSheet(false);
        void update(links.primary, updater.isHeld);
      },
    }),
    [installed, outdated, latest, links, updater],
  );
  const { secondary } = links;
  const openSecondary = () => {
    updater.showSheet(false);
    void openUpdateLink(secondary!);
  };

  return (
    <AppUpdateContext value={state}>
      <TypingContext value={noteTyping}>{children}</TypingContext>
      <UpdateSheet
        installed={installed}
        lang={lang}
        latest={latest}
        onLater={() => updater.showSheet(false)}
        onSecondary={secondary && openSecondary}
        onUpdate={state.update}
        visible={sheet}
      />
    </AppUpdateContext>
  );
}
