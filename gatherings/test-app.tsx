/*
 * Renders the gatherings screens for tests, with a small root component holding the state that the
 * app around them would hold. A test first calls `serve`, which decides what later calls of the
 * mocked `connection` resolve to, and then renders `Root`. Once mounted, `Root` puts its state
 * setters into the shared `app` object, so a test can change the screen or follow a link from
 * outside React.
 */
import { screen, userEvent } from '@testing-library/react-native';
import { useEffect, useState } from 'react';

import type { InvitationClient } from '@/account/gatherings/client';
import { connection } from '@/account/gatherings/connection';
import { copy } from '@/words/app/copy';

import { ConnectedGatherings } from './ConnectedGatherings';
import { journeyCopy } from './copy/journey';
import { entryOf, guest, host } from './test-gatherings';

/**
 * Where both have the same key, the text from `copy` wins, because it is spread last.
 */
export const words = { ...journeyCopy.en, ...copy.en };
export const PAST = '2026-03-12T17:00:00.000Z';
export const times = { startsAt: '2099-03-12T17:00:00.000Z', endsAt: '2099-03-12T23:00:00.000Z' };
export const me = guest(2, { name: 'Omar' });
export const invited = entryOf({ ...times, guests: [host] });
/**
 * `myGuestId` has to be the id of someone in `guests`, so both come from `me`.
 */
export const replied = entryOf({ ...times, guests: [host, me], myGuestId: me.id });

export const button = (name: string) => screen.getByRole('button', { name });
export const tap = (name: string) => userEvent.press(button(name));
/** Opens the saved reply, which is a single row when a guest comes back. */
export const openReply = async () =>
  userEvent.press(await screen.findByText(`${words.yourReply}: ${words.yes}`));

/**
 * These mocks live as long as the module, so their calls add up from test to test unless they are
 * cleared.
 */
export const onGuest = jest.fn();
export const onBusyChange = jest.fn();

/** Stands in for the app: changes the screen, or follows an invitation's link. */
export const app = { go: (_screen: string) => {}, followLink: (_code: string) => {} };

type RootProps = { start?: string; autoJoin?: string; openCode?: string; profileName?: string };

/** All screens about gatherings, within as much of the app as they need. */
export function Root({ start = 'gatherings', autoJoin, openCode, profileName }: RootProps) {
  // The props only set the first values: rendering again with another `openCode`, `start` or
  // `autoJoin` changes nothing.
  const [back, setBack] = useState(openCode);
  const [shown, setShown] = useState(start);
  const [link, setLink] = useState(autoJoin);
  const [waitingCode, setWaitingCode] = useState<string | null>(null);
  // Runs once, after mounting; until then `go` and `followLink` do nothing. State setters stay the
  // same between renders, so no dependencies are needed.
  useEffect(() => {
    app.go = setShown;
    app.followLink = (code) => {
      setShown('home');
      setLink(code);
    };
  }, []);
  // Leaving for the games unmounts the gatherings and drops their own state, while the link and
  // the waiting code stay here for the return.
  if (shown === 'games') return null;
  return (
    <ConnectedGatherings
      autoJoin={link}
      createBackRequest={0}
      lang="en"
      onAutoJoinHandled={() => setLink(undefined)}
      onBusyChange={onBusyChange}
      onCreateStep={jest.fn()}
      onGuest={onGuest}
      onNavigate={setShown}
      onOpenCodeHandled={() => setBack(undefined)}
      onOpenGame={jest.fn()}
      onPlay={jest.fn()}
      onScoreboard={jest.fn()}
      onWaitingCode={setWaitingCode}
      openCode={back}
      profileName={profileName}
      screen={shown}
      waitingCode={waitingCode}
    />
  );
}

/** Answers in place of the service. The test file has to mock `connection`. */
export function serve(client: Partial<Record<keyof InvitationClient, unknown>>) {
  // The given methods replace these defaults. One that is in neither place is undefined, and the
  // cast below hides that from the type checker.
  const answers = {
    list: async () => [],
    freeSpace: async () => undefined,
    nightStarted: async () => false,
    ...client,
  };
  jest.mocked(connection).mockResolvedValue(answers as unknown as InvitationClient);
}
