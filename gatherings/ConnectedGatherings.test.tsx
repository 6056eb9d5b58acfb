import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { AppState, type GestureResponderEvent, Linking, Share, StyleSheet } from 'react-native';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import type { InvitationClient } from '@/account/gatherings/client';
import { connection } from '@/account/gatherings/connection';
import { InvitationError } from '@/account/gatherings/invitation-error';
import type { GatheringEntry } from '@/account/gatherings/records';
import { googleSignInCopy } from '@/account/google/copy';
import { googleAuth } from '@/account/google/google-auth';
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { suggestFace } from '@/contracts/avatars';
import type { GatheringTable } from '@/contracts/gathering-tables';
import type { RsvpInput } from '@/contracts/guest';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { ui } from '@/packages/ui/kit';
import { httpFetch } from '@/platform/http';
import { onLink } from '@/platform/links';
import { settings } from '@/platform/settings';
import { touchPause } from '@/platform/touch-pause';
import { touchWatch } from '@/platform/touches';
import { copy } from '@/words/app/copy';

import { bringCopy } from './bring/copy';
import { ConnectedGatherings } from './ConnectedGatherings';
import { done } from './copy/done';
import { nuvraGamesCopy } from './copy/games';
import { guestRecoveryCopy } from './copy/guest-recovery';
import { hostPageCopy } from './copy/host-page';
import { journeyCopy } from './copy/journey';
import { onlineRoomCopy } from './copy/online-room';
import { nuvraPageCopy } from './copy/page';
import { createStepsCopy } from './create/copy';
import { placeCopy } from './place/copy';
import { colorOfFace } from './rules/reply-form';
import { entryOf, evening, guest, host, HOUR, table } from './test-gatherings';

jest.mock('@/account/gatherings/connection');
jest.mock('@/account/google/google-auth');
// These need a phone, which tests do not have.
jest.mock('./kit/DatePicker', () => ({ DatePicker: () => null }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('./games/notices', () => ({ noticeAllowed: async () => false }));

const words = { ...journeyCopy.en, ...copy.en };
const PAST = '2026-03-12T17:00:00.000Z';
const times = { startsAt: '2099-03-12T17:00:00.000Z', endsAt: '2099-03-12T23:00:00.000Z' };
const me = guest(2, { name: 'Omar' });
const invited = entryOf({ ...times, guests: [host] });
const replied = entryOf({ ...times, guests: [host, me], myGuestId: me.id });

const button = (name: string) => screen.getByRole('button', { name });
const tap = (name: string) => userEvent.press(button(name));
/** Opens the saved reply, which is a single row when a guest comes back. */
const openReply = async () =>
  userEvent.press(await screen.findByText(`${words.yourReply}: ${words.yes}`));

const onGuest = jest.fn();

const onBusyChange = jest.fn();

/** Stands in for the app: changes the screen, or follows an invitation's link. */
const app = { go: (_screen: string) => {}, followLink: (_code: string) => {} };

type RootProps = { start?: string; autoJoin?: string; openCode?: string; profileName?: string };

function Root({ start = 'gatherings', autoJoin, openCode, profileName }: RootProps) {
  const [back, setBack] = useState(openCode);
  const [shown, setShown] = useState(start);
  const [link, setLink] = useState(autoJoin);
  const [waitingCode, setWaitingCode] = useState<string | null>(null);
  useEffect(() => {
    app.go = setShown;
    app.followLink = (code) => {
      setShown('home');
      setLink(code);
    };
  }, []);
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

function serve(client: Partial<Record<keyof InvitationClient, unknown>>) {
  const answers = {
    list: async () => [],
    freeSpace: async () => undefined,
    nightStarted: async () => false,
    ...client,
  };
  jest.mocked(connection).mockResolvedValue(answers as unknown as InvitationClient);
}

test('a guest opens an invitation and says that they come', async () => {
  const rsvp = jest.fn(async () => replied);
  serve({ join: async () => invited, rsvp });
  render(<Root />);
  expect(await screen.findByText(words.emptyBody)).toBeOnTheScreen();
  await tap(words.join);
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'abcd2345');
  await tap(words.open);

  expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
  expect(button(words.saveRsvp)).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText(words.yourName), 'Omar');
  fireEvent.changeText(screen.getByLabelText(words.kids), '٢ بنات');
  await tap(words.saveRsvp);
  const sent = { name: 'Omar', status: 'coming', adults: 1, kids: 2 };
  expect(rsvp).toHaveBeenCalledWith('ABCD2345', expect.objectContaining(sent), false);
  expect(onGuest).toHaveBeenCalledWith(expect.objectContaining({ name: 'Omar' }));
  expect(button(words.saveRsvp)).toBeDisabled();
  expect(screen.getByText('Omar · I’m coming')).toBeOnTheScreen();

  const corrected = { ...me, name: 'Omar K.' };
  rsvp.mockResolvedValueOnce(entryOf({ ...replied.event, guests: [host, corrected] }));
  fireEvent.changeText(screen.getByLabelText(words.yourName), corrected.name);
  await tap(words.saveRsvp);
  expect(onGuest).toHaveBeenLastCalledWith(corrected);
});

test.each(['adults', 'kids'] as const)(
  'a guest who has replied can change only the number of %s',
  async (part) => {
    const rsvp = jest.fn(async () => entryOf({ ...times, guests: [host, { ...me, [part]: 4 }] }));
    serve({ join: async () => replied, rsvp });
    render(<Root autoJoin="ABCD2345" />);
    await openReply();
    const number = screen.getByLabelText(words[part]);
    expect(button(words.saveRsvp)).toBeDisabled();
    fireEvent.changeText(number, '4');
    await tap(words.saveRsvp);
    const sent = { name: 'Omar', adults: 1, kids: 0, [part]: 4 };
    expect(rsvp).toHaveBeenCalledWith('ABCD2345', expect.objectContaining(sent), false);
  },
);

describe('the number of adults beside a name', () => {
  const karim = { ...me, name: 'Karim' };
  const couple = { ...me, name: 'كريم وهدى' };
  const names = (name: string) => [words.yourName, name] as const;
  const adults = (number: string) => [words.adults, number] as const;

  test.each([
    ['rises with a second name', null, [names('كريم وهدى')], '2'],
    ['counts no children', null, [names('Huda and the kids')], '1'],
    ['rises with a name added later', karim, [names('Karim & Huda')], '2'],
    ['falls once that is deleted', null, [names('Karim & Huda'), names('Karim')], '1'],
    [
      'forgets names on the way to others',
      null,
      [names('Ali, Oma'), names('Ali, Omars Sohn')],
      '1',
    ],
    ['is never lower than it was saved', { ...karim, adults: 4 }, [names('Karim & Huda')], '4'],
    ['stays as the user has typed it', null, [adults('3'), names('Karim & Huda')], '3'],
    ['stays lowered', null, [names('Karim & Hoda'), adults('1'), names('Karim & Huda')], '1'],
    ['stays as it was saved', couple, [names('كريم وهدى الخطيب')], '1'],
  ])('%s', async (_what, mine, typed, shown) => {
    const guests = mine ? [host, mine] : [host];
    serve({ join: async () => entryOf({ ...times, guests, myGuestId: mine?.id ?? null }) });
    render(<Root autoJoin="ABCD2345" />);
    if (mine) await openReply();
    await screen.findByLabelText(words.yourName);
    for (const [field, text] of typed) fireEvent.changeText(screen.getByLabelText(field), text);
    expect(screen.getByLabelText(words.adults)).toHaveDisplayValue(shown);
  });

  test('begins with two for a couple that shares a profile', async () => {
    serve({ join: async () => invited });
    render(<Root autoJoin="ABCD2345" profileName="كريم وهدى" />);
    expect(await screen.findByLabelText(words.yourName)).toHaveDisplayValue('كريم وهدى');
    expect(screen.getByLabelText(words.adults)).toHaveDisplayValue('2');
    fireEvent.changeText(screen.getByLabelText(words.yourName), 'كريم');
    expect(screen.getByLabelText(words.adults)).toHaveDisplayValue('1');
  });
});

describe('on a phone from which Omar has replied for five, the grandmother’s reply', () => {
  const family = { ...me, adults: 2, kids: 3 };
  const saved = entryOf({ ...times, guests: [host, family], myGuestId: me.id });
  const rsvp = jest.fn(async (_code: string, reply: RsvpInput) =>
    entryOf({ ...saved.event, guests: [host, { ...family, ...reply }] }),
  );

  async function replyFor(name: string, status: 'yes' | 'no' = 'yes') {
    serve({ join: async () => saved, rsvp: rsvp.mockClear() });
    onGuest.mockClear();
    render(<Root autoJoin="ABCD2345" profileName="Omar" />);
    await openReply();
    fireEvent.changeText(screen.getByLabelText(words.yourName), name);
    fireEvent.changeText(screen.getByLabelText(words.adults), '1');
    fireEvent.changeText(screen.getByLabelText(words.kids), '0');
    await tap(words[status]);
    await tap(words.saveRsvp);
  }
  const sent = () => rsvp.mock.calls.map((call: unknown[]) => call[1]);

  test('is added to it', async () => {
    await replyFor('Salma');
    expect(sent()).toEqual([]);
    await tap('Omar + Salma · 6 people');
    const both = { name: 'Omar & Salma', status: 'coming', adults: 3, kids: 3, avatarId: 2 };
    expect(sent()).toMatchObject([both]);
    expect(onGuest).not.toHaveBeenCalledWith(expect.objectContaining({ name: both.name }));
  });

  test('replaces it only if the user says so, and then has a face of its own', async () => {
    await replyFor('Salma');
    await tap('Salma instead of Omar');
    expect(sent()).toMatchObject([{ name: 'Salma', adults: 1, kids: 0 }]);
    expect(sent()).not.toMatchObject([{ avatarId: me.avatarId }]);
  });

  test('leaves it as it is if she can’t come, or if the user has second thoughts', async () => {
    await replyFor('Salma', 'no');
    await tap('Omar, as before');
    expect(sent()).toEqual([]);
    expect(screen.getByText('Omar · 5 people · incl. 3 kids')).toBeOnTheScreen();
  });
});

test('a second Omar reads that the name is listed, and gets a face of his own', async () => {
  const [omar, second] = [2, 3].map((id) =>
    guest(id, { name: 'Omar', avatarId: suggestFace('Omar') }),
  );
  const rsvp = jest.fn(async () => entryOf({ ...times, guests: [host, omar!, second!] }));
  serve({ join: async () => entryOf({ ...times, guests: [host, omar!] }), rsvp });
  render(<Root autoJoin="ABCD2345" />);
  const name = await screen.findByLabelText(words.yourName);
  fireEvent.changeText(name, 'Oma');
  expect(screen.queryByText(words.listed)).toBeNull();
  fireEvent.changeText(name, 'Omar');
  expect(screen.getByText(words.listed)).toBeOnTheScreen();
  await tap(words.saveRsvp);
  const [, { avatarId, color }] = rsvp.mock.calls[0] as unknown as [string, RsvpInput];
  expect(avatarId).not.toBe(omar!.avatarId);
  expect(color).toBe(colorOfFace(avatarId));
});

test.each([
  ['reads how to put the number right', 2],
  ['reads nothing of it if all others came alone', 1],
])('a wife whose husband has replied before %s, after her own reply', async (_what, adults) => {
  const husband = guest(3, { name: 'Karim', adults });
  const both = entryOf({ ...times, guests: [host, husband, me], myGuestId: me.id });
  serve({
    join: async () => entryOf({ ...times, guests: [host, husband] }),
    rsvp: async () => both,
  });
  render(<Root autoJoin="ABCD2345" />);
  fireEvent.changeText(await screen.findByLabelText(words.yourName), me.name);
  expect(screen.queryByText(words.countedTwice)).toBeNull();
  await tap(words.saveRsvp);
  expect(screen.queryAllByText(words.countedTwice)).toHaveLength(adults - 1);
});

test('home shows only a spinner while the invitation of a link opens, but stays while a typed one does', async () => {
  const link = laterAnswer();
  const typed = laterAnswer();
  const join = jest.fn();
  serve({ join });
  join.mockImplementationOnce(() => link.answer().then(() => Promise.reject(new Error())));
  render(<Root autoJoin="ABCD2345" start="home" />);
  await act(flushPromises);
  expect(screen.queryByRole('button')).toBeNull();
  await act(async () => link.give([500]));
  expect(screen.getByRole('alert')).toHaveTextContent(words.network);
  expect(button(words.create)).toBeEnabled();

  join.mockImplementationOnce(() => typed.answer().then(() => invited));
  await tap(words.join);
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'ABCD2345');
  await tap(words.open);
  expect(button(words.create)).toBeOnTheScreen();
  await act(async () => typed.give([200]));
  expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
});

test('a guest who comes back from a table sees only a spinner until the gathering opens', async () => {
  const list = laterAnswer();
  serve({ list: () => list.answer().then(() => [invited]) });
  render(<Root openCode={invited.code} />);
  await act(flushPromises);
  expect(screen.queryByRole('button')).toBeNull();
  await act(async () => list.give([200]));
  expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
});

test('where no gathering is open, the reason stands there once', async () => {
  const join = jest.fn().mockRejectedValueOnce(new InvitationError('http', 404));
  serve({ join });
  render(<Root start="invite" />);
  expect(await screen.findByText(words.notFound)).toBeOnTheScreen();
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'WRONG222');
  await tap(words.open);
  expect(screen.getAllByText(words.notFound)).toHaveLength(1);
  join.mockRejectedValueOnce(new InvitationError('network'));
  await tap(words.open);
  expect(screen.getByText(words.network)).toBeOnTheScreen();
  expect(screen.queryByText(words.notFound)).toBeNull();
});

describe('an invitation that got no answer', () => {
  const offline = new InvitationError('network');
  const other = entryOf({ ...times, code: 'OTHER222', name: 'Football' });
  const join = jest.fn();

  async function follow() {
    join.mockReset().mockRejectedValue(offline);
    serve({ join, list: async () => [other], get: async () => other });
    render(<Root autoJoin="ABCD2345" start="home" />);
    await screen.findByText(words.network);
  }
  const opened = () => screen.findByText('An invitation from Lina · Cards');

  test.each([
    ['the user has refreshed the list', () => tap(words.refresh)],
    ['the user has opened another gathering', () => tap(words.viewGathering)],
    [
      'it was opened and left',
      async () => {
        join.mockResolvedValueOnce(invited);
        act(() => app.followLink('ABCD2345'));
        await opened();
      },
    ],
  ])('opens with another tap on its link after %s', async (_what, meanwhile) => {
    await follow();
    await act(async () => app.go('gatherings'));
    await meanwhile();
    join.mockResolvedValue(invited);
    act(() => app.followLink('ABCD2345'));
    await opened();
  });

  test('still opens after the user has played a game, and disables no buttons meanwhile', async () => {
    await follow();
    act(() => app.go('games'));
    onBusyChange.mockClear();
    const answer = laterAnswer();
    join.mockReset().mockImplementation(() => answer.answer().then(() => invited));
    act(() => app.go('home'));
    await screen.findByRole('button', { name: words.viewGathering });
    expect(join).toHaveBeenCalledTimes(1);
    expect(button(words.viewGathering)).toBeEnabled();
    await act(async () => answer.give([200]));
    await opened();
    expect(onBusyChange).not.toHaveBeenCalled();
  });

  test('opens even if the session turns out to have ended', async () => {
    const changed = new InvitationError('http', 401, 'identity_changed');
    join.mockReset().mockRejectedValueOnce(changed).mockResolvedValue(invited);
    serve({ join });
    render(<Root autoJoin="ABCD2345" start="home" />);
    await opened();
  });

  test('gives way to the next invitation, even while it is still being requested', async () => {
    const answer = laterAnswer();
    join.mockReset().mockImplementationOnce(() => answer.answer().then(() => other));
    serve({ join });
    render(<Root autoJoin="OTHER222" start="home" />);
    join.mockResolvedValue(invited);
    act(() => app.followLink('ABCD2345'));
    await act(async () => answer.give([200]));
    await opened();
  });
});

test('once the evening has begun, a reply is a single row until the guest changes it', async () => {
  const begun = { ...times, startedAt: '2099-03-12T16:00:00.000Z', myGuestId: me.id };
  const coming = entryOf({ ...begun, guests: [host, me] });
  const late = entryOf({ ...begun, guests: [host, { ...me, status: 'maybe' }] });
  serve({ list: async () => [coming], get: async () => coming, rsvp: async () => late });
  render(<Root />);
  await userEvent.press(await screen.findByRole('button', { name: words.viewGathering }));
  expect(screen.queryByLabelText(words.yourName)).toBeNull();

  await openReply();
  await tap(words.maybe);
  await tap(words.saveRsvp);
  expect(screen.getByText(`${words.yourReply}: ${words.maybe}`)).toBeOnTheScreen();
  expect(screen.queryByLabelText(words.yourName)).toBeNull();
});

test('a guest who comes back finds their reply on a single row, and the form behind it', async () => {
  const saved = async () => replied;
  serve({ join: async () => invited, rsvp: saved, list: async () => [replied], get: saved });
  render(<Root autoJoin="ABCD2345" />);
  fireEvent.changeText(await screen.findByLabelText(words.yourName), me.name);
  await tap(words.saveRsvp);
  expect(screen.getByLabelText(words.yourName)).toBeOnTheScreen();

  await tap(words.back);
  // A tap anywhere on the card opens the gathering.
  await userEvent.press(await screen.findByText(replied.event!.name));
  expect(screen.queryByLabelText(words.yourName)).toBeNull();
  await openReply();
  expect(screen.getByLabelText(words.yourName)).toBeOnTheScreen();
  expect(button(guestRecoveryCopy.en.signIn)).toBeOnTheScreen();
});

test('the note that the reply is saved goes when the evening begins', async () => {
  jest.useFakeTimers();
  serve({ join: async () => invited, rsvp: async () => replied, get: async () => replied });
  render(<Root autoJoin="ABCD2345" />);
  fireEvent.changeText(await screen.findByLabelText(words.yourName), me.name);
  await tap(words.saveRsvp);
  expect(screen.getAllByText(words.saved)).toHaveLength(1);

  jest.setSystemTime(new Date(times.startsAt));
  await act(async () => jest.advanceTimersByTime(5000));
  expect(screen.getByText(`${words.yourReply}: ${words.yes}`)).toBeOnTheScreen();
  expect(screen.queryByText(words.saved)).toBeNull();
  jest.useRealTimers();
});

test('after the evening, the page no longer asks for replies, invites guests or waits for players', async () => {
  const past = { startsAt: '2026-03-12T17:00:00.000Z', endsAt: '2026-03-12T23:00:00.000Z' };
  const waiting = { code: 'A1B2C3D4E5F6', game: 'trix', phase: 'lobby', playerCount: 1 };
  const games = async () => [waiting];
  const look = async (entry: ReturnType<typeof entryOf>, items: unknown[] = []) => {
    const bring = async () => ({ items, canAdd: false, canClaim: false, closed: true });
    serve({ join: async () => entry, get: async () => entry, games, bring });
    render(<Root autoJoin="ABCD2345" />);
    await screen.findByText(nuvraPageCopy.en.chipOver);
    await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotGuests }));
  };
  await look(entryOf({ ...past, guests: [host] }));
  expect(screen.queryByLabelText(words.yourName)).toBeNull();
  await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotFood }));
  await screen.findByText(bringCopy.en.stayedEmpty);
  await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotNight }));
  expect(screen.getByText(nuvraGamesCopy.en.ended)).toBeOnTheScreen();
  expect(screen.queryByText(nuvraGamesCopy.en.empty)).toBeNull();
  expect(screen.queryByText(/Waiting for players/)).toBeNull();
  screen.unmount();

  const tea = { id: 'tea', label: 'Tea', mode: 'single', icon: 'coffee', claimants: [] };
  await look(entryOf({ ...past, guests: [host, me], myGuestId: me.id }), [tea]);
  expect(screen.queryByRole('button', { name: new RegExp(words.yourReply) })).toBeNull();
  await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotFood }));
  await screen.findByText('Tea');
  expect(screen.queryByText(bringCopy.en.available)).toBeNull();
  expect(screen.queryByText(bringCopy.en.claim)).toBeNull();
  screen.unmount();

  await look(entryOf({ ...past, isHost: true, guests: [host], myGuestId: host.id }));
  expect(screen.queryByText(hostPageCopy.en.send)).toBeNull();
});

test('a guest who can no longer reply is not told to do so first', async () => {
  const startsAt = new Date(Date.now() - HOUR).toISOString();
  const late = { startsAt, endsAt: times.endsAt, placeKind: 'online' };
  const look = async (plan: object) => {
    const entry = entryOf({ ...times, ...plan });
    const bring = async () => ({ items: [], canAdd: false, canClaim: false, closed: false });
    serve({ join: async () => entry, get: async () => entry, games: async () => [], bring });
    render(<Root autoJoin="ABCD2345" />);
    await userEvent.press(await screen.findByRole('tab', { name: nuvraPageCopy.en.slotFood }));
    await screen.findByText(bringCopy.en.emptyYet);
    const told = [screen.queryByText(bringCopy.en.hint) !== null];
    await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotDetails }));
    told.push(screen.queryByText(words.addressHidden) !== null);
    told.push(screen.queryByText(onlineRoomCopy.en.notInvited) !== null);
    screen.unmount();
    return told;
  };
  expect(await look({})).toEqual([true, true, false]);
  expect(await look({ rsvpClosed: true })).toEqual([false, false, false]);
  expect(await look(late)).toEqual([true, false, true]);
  expect(await look({ ...late, rsvpClosed: true })).toEqual([false, false, false]);
});

describe('during the evening, a guest reads', () => {
  const page = nuvraPageCopy.en;
  const tonight = {
    startsAt: new Date(Date.now() - HOUR).toISOString(),
    endsAt: new Date(Date.now() + HOUR).toISOString(),
  };
  const entry = entryOf({ ...tonight, guests: [host, me], myGuestId: me.id });
  const look = async (...tables: Partial<GatheringTable>[]) => {
    const games = async () => ({ games: tables.map((one) => table(one)), ended: false });
    serve({ join: async () => entry, get: async () => entry, games });
    render(<Root autoJoin="ABCD2345" />);
    await act(flushPromises);
  };

  test('that their chair is saved only at card tables, because others keep none', async () => {
    await look({ game: 'trix', mine: true });
    expect(screen.getByText('The Trix table is ready, and your chair is saved.')).toBeOnTheScreen();
    expect(screen.getByText(page.yourChair)).toBeOnTheScreen();
    screen.unmount();

    await look({ game: 'domino', mine: true });
    expect(screen.getAllByText('Dominoes table ready — sit down')).toHaveLength(2);
    expect(screen.queryByText(/chair is saved/)).toBeNull();
  });

  test('that a table is ready only if it still has a chair for them', async () => {
    await look(
      { code: 'A', game: 'trix', playerCount: 1, held: 3, mine: false },
      { code: 'B', game: 'tarneeb', playerCount: 1, held: 2, mine: false },
    );
    expect(screen.getByText('Tarneeb table ready — sit down')).toBeOnTheScreen();
    expect(screen.queryByText(/Trix table ready/)).toBeNull();
    expect(screen.getByText('Trix')).toBeOnTheScreen();
    expect(button(nuvraGamesCopy.en.resume)).toBeEnabled();
  });
});

test('a table’s link or code in the field for invitations opens the table', async () => {
  const followed = jest.fn();
  const stop = onLink(followed);
  const join = jest.fn();
  serve({ join });
  render(<Root />);
  await tap(words.join);
  const message = `Come and play: https://${WEB_HOSTS[0]}/en/game/A1B2C3D4E5F6`;
  fireEvent.changeText(screen.getByLabelText(words.joinInput), message);
  await tap(words.open);
  expect(followed).toHaveBeenCalledWith(message);
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'a1b2 c3d4 e5f6');
  await tap(words.open);
  expect(followed).toHaveBeenLastCalledWith('lumora://game/A1B2C3D4E5F6');
  expect(join).not.toHaveBeenCalled();
  stop();
});

describe('a user who replied on this phone before signing in', () => {
  const { authenticated, separate } = guestRecoveryCopy.en;
  const unlinked = { ...times, guests: [host, me], claimableGuestId: me.id };

  test.each([
    ['on home', 'home', unlinked],
    ['in the list', 'gatherings', unlinked],
    ['although replies are closed', 'gatherings', { ...unlinked, rsvpClosed: true }],
  ])('reads that it can be linked, %s', async (_where, start, event) => {
    const linked = { ...replied.event!, code: 'OTHER222' };
    const games = async () => ({ games: [], ended: false });
    serve({ list: async () => [entryOf(event), entryOf(linked)], games });
    render(<Root start={start} />);
    expect(await screen.findAllByText(authenticated)).toHaveLength(1);
    expect(screen.queryByText(words.noReply)).toBeNull();
  });

  test('is told to reply, for the address and the food, only if that reply is another person’s', async () => {
    const entry = entryOf(unlinked);
    const bring = async () => ({ items: [], canAdd: false, canClaim: false, closed: false });
    serve({ join: async () => entry, get: async () => entry, bring });
    render(<Root autoJoin="ABCD2345" />);
    const reads = async (tab: string, text: string) => {
      await userEvent.press(await screen.findByRole('tab', { name: tab }));
      await act(flushPromises);
      return screen.queryByText(text) !== null;
    };
    const { slotDetails, slotFood } = nuvraPageCopy.en;
    expect(await reads(slotDetails, words.addressHidden)).toBe(false);
    expect(await reads(slotFood, bringCopy.en.hint)).toBe(false);
    await tap(separate);
    expect(await reads(slotDetails, words.addressHidden)).toBe(true);
    expect(await reads(slotFood, bringCopy.en.hint)).toBe(true);
  });
});

test('guests of a host who has only the link of a map app read no link, but open it', async () => {
  const address = 'https://maps.app.goo.gl/9JxX9Yb6eDkJ1tZ8A';
  const place = { label: '', address, latitude: null, longitude: null, instructions: '' };
  serve({ join: async () => entryOf({ ...replied.event, address, place }) });
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  render(<Root autoJoin="ABCD2345" />);
  await userEvent.press(await screen.findByRole('tab', { name: nuvraPageCopy.en.slotDetails }));
  expect(screen.getByText(placeCopy.en.selected)).toBeOnTheScreen();
  expect(screen.queryByText(/goo\.gl/)).toBeNull();
  await tap(placeCopy.en.directions);
  expect(open).toHaveBeenCalledWith(address);
});

test('the host can see the page as a guest does, but cannot reply there', async () => {
  const address = '12 Rainbow Street';
  const place = { label: 'Roof', address, latitude: 31.95, longitude: 35.91, instructions: 'Ring' };
  const plan = { ...times, address, place, isHost: true };
  const hosted = entryOf({ ...plan, guests: [host, me], myGuestId: host.id });
  const tea = { id: 'tea', label: 'Tea', mode: 'single', icon: 'coffee', claimants: [] };
  const bring = async () => ({ items: [tea], isHost: true, canAdd: true, canClaim: true });
  const games = async () => ({ games: [table({ mine: true })], ended: false });
  serve({ list: async () => [hosted], get: async () => hosted, bring, games });
  const { slotDetails, slotFood, slotGuests, slotNight } = nuvraPageCopy.en;
  const turnTo = (name: string) => userEvent.press(screen.getByRole('tab', { name }));
  render(<Root />);
  await userEvent.press(await screen.findByRole('button', { name: words.viewGathering }));
  expect(button(nuvraPageCopy.en.remind)).toBeEnabled();
  expect(screen.queryByLabelText(words.yourName)).toBeNull();

  await tap(words.seeInvite);
  expect(screen.getByText(hostPageCopy.en.previewNote)).toBeOnTheScreen();
  expect(screen.getByLabelText(words.yourName)).toHaveProp('editable', false);
  for (const answer of [words.yes, words.maybe, words.no]) expect(button(answer)).toBeDisabled();
  expect(screen.queryByRole('button', { name: nuvraPageCopy.en.remind })).toBeNull();

  // Guests who have not said that they come see neither the place nor what the host may do.
  await turnTo(slotDetails);
  expect(screen.getByText(words.addressHidden)).toBeOnTheScreen();
  expect(screen.queryByText(/Rainbow|Roof|Ring/)).toBeNull();
  await turnTo(slotFood);
  expect(await screen.findByText(bringCopy.en.hint)).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: bringCopy.en.remove })).toBeNull();
  await turnTo(slotNight);
  expect(await screen.findByRole('button', { name: nuvraGamesCopy.en.sit })).toBeDisabled();
  expect(screen.queryByText(nuvraPageCopy.en.yourChair)).toBeNull();
  await turnTo(slotGuests);
  await tap(words.guestPreview);
  expect(button(nuvraPageCopy.en.remind)).toBeEnabled();
});

test('an invitation is not called shared on Android, which says so before anything is sent', async () => {
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: Share.sharedAction });
  const hosted = entryOf({ ...times, isHost: true, guests: [host], myGuestId: host.id });
  const guestUrl = () => `https://${WEB_HOSTS[0]}/s/ABCD2345`;
  serve({ list: async () => [hosted], get: async () => hosted, guestUrl });
  render(<Root />);
  await userEvent.press(await screen.findByRole('button', { name: words.viewGathering }));
  await userEvent.press(screen.getAllByRole('button', { name: hostPageCopy.en.send })[0]!);
  expect(share).toHaveBeenCalled();
  expect(screen.queryByText(words.shared)).toBeNull();
});

test.each([
  ['the dinner of that day', [-7, 1, 2], ['-7', '1']],
  ['a dinner that has begun and what follows it', [-7, -1, 2], ['-7', '-1', '2']],
  ['nothing of the next day', [-7, 13], ['-7']],
])('below a lunch that still runs, home shows %s', async (_what, starts, shown) => {
  const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
  const list = starts.map((hours, place) =>
    entryOf({
      code: `LUNCH22${place + 2}`,
      name: `${hours}`,
      startsAt: at(hours),
      endsAt: at(hours + 12),
    }),
  );
  serve({ list: async () => list });
  render(<Root start="home" />);
  expect(await screen.findAllByRole('button', { name: words.viewGathering })).toHaveLength(
    shown.length,
  );
  for (const name of shown) expect(screen.getByText(name)).toBeOnTheScreen();
});

describe.each(['home', 'gatherings'])('on the screen "%s", the brightest button', (start) => {
  const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
  const tonight = { startsAt: at(-1), endsAt: at(11), guests: [host, me], myGuestId: me.id };
  const declined = { guests: [host, { ...me, status: 'no' as const }] };

  test.each([
    ['leads to tonight’s evening', {}, words.viewGathering],
    ['leads there for a guest who has not replied', { myGuestId: null }, words.viewGathering],
    ['plans a gathering for a guest who has declined', declined, words.create],
    ['plans one after the host has ended the evening', { closed: true }, words.create],
    ['plans one days before', { startsAt: at(60), endsAt: at(72) }, words.create],
  ])('%s', async (_what, change, bright) => {
    serve({
      list: async () => [entryOf({ ...tonight, ...change })],
      games: async () => ({ games: [] }),
    });
    render(<Root start={start} />);
    await screen.findByRole('button', { name: words.viewGathering });
    const isBright = (name: string) =>
      StyleSheet.flatten(button(name).props.style).borderColor === ui.action.borderColor;
    expect([words.create, words.viewGathering].filter(isBright)).toEqual([bright]);
  });
});

test('home tells of a deleted gathering until the guest has read it, and the list names it', async () => {
  const lost = { code: 'LOST2222', event: null, isHost: false, unavailable: true };
  const forget = jest.fn(async () => undefined);
  const noPlan = { ...lost, code: 'CODE2222', deleted: null };
  serve({ list: async () => [{ ...lost, deleted: evening(times) }, noPlan], forget });
  render(<Root start="home" />);
  expect(await screen.findAllByText(words.cancelled)).toHaveLength(1);
  expect(screen.getByText('Cards at ours')).toBeOnTheScreen();
  expect(screen.getByText(/2099.* · Amman$/)).toBeOnTheScreen();

  await act(async () => app.go('gatherings'));
  await userEvent.press(screen.getByRole('button', { name: /show all \(2\)$/ }));
  expect(screen.getAllByText(words.cancelled)).toHaveLength(2);
  expect(screen.getByText('CODE2222')).toBeOnTheScreen();
  expect(screen.queryByText(words.unavailable)).toBeNull();

  await act(async () => app.go('home'));
  await tap(done.en);
  expect(forget).toHaveBeenCalledWith('LOST2222');
  expect(screen.queryByText(words.cancelled)).toBeNull();
});

describe('a guest who keeps the app open learns of a deleted gathering', () => {
  const before = AppState.currentState;
  beforeEach(() => {
    AppState.currentState = 'active';
    jest.useFakeTimers();
  });
  afterEach(() => {
    AppState.currentState = before;
    jest.useRealTimers();
  });
  const wait = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

  test('on home, but not while they are busy there', async () => {
    const lost = { ...invited, event: null, unavailable: true, deleted: invited.event };
    const list = jest.fn(async (): Promise<GatheringEntry[]> => [lost]);
    list.mockResolvedValueOnce([invited]);
    serve({ list });
    render(<Root start="home" />);
    await wait(120);
    expect(button(words.viewGathering)).toBeOnTheScreen();
    touchWatch.onTouchStart();
    await wait(170);
    expect(list).toHaveBeenCalledTimes(1);
    await wait(10);
    expect(screen.getByText(words.cancelled)).toBeOnTheScreen();
    expect(screen.queryByRole('button', { name: words.viewGathering })).toBeNull();
  });

  test('on its page, which still names it', async () => {
    const get = jest.fn().mockRejectedValue(new InvitationError('http', 404, 'not_found'));
    const forget = jest.fn(async () => undefined);
    serve({ join: async () => invited, get, forget });
    render(<Root autoJoin="ABCD2345" />);
    await wait(1);
    expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
    await wait(10);
    expect(get).toHaveBeenCalledTimes(1);
    expect(screen.getAllByText(words.cancelled)).toHaveLength(1);
    expect(screen.getByText('Cards at ours')).toBeOnTheScreen();
    expect(screen.getByText(/2099.* · Amman$/)).toBeOnTheScreen();
    await tap(done.en);
    expect(forget).toHaveBeenCalledWith('ABCD2345');
    expect(screen.queryByText(words.cancelled)).toBeNull();
    expect(screen.getByText(words.emptyBody)).toBeOnTheScreen();
  });
});

test('a guest who comes back to an invitation sees at once that it was put off', async () => {
  const listen = jest.mocked(AppState.addEventListener);
  listen.mockClear();
  const april = { startsAt: '2099-04-20T17:00:00.000Z', endsAt: '2099-04-20T23:00:00.000Z' };
  serve({ join: async () => invited, get: async () => entryOf({ ...april, guests: [host] }) });
  render(<Root autoJoin="ABCD2345" />);
  expect(await screen.findByText(/Mar 12, 2099/)).toBeOnTheScreen();
  act(() => listen.mock.calls.forEach(([, listener]) => listener('active')));
  await act(flushPromises);
  expect(screen.getByText(/Apr 20, 2099/)).toBeOnTheScreen();
});

describe('one tap too many', () => {
  const isIgnored = () => {
    const nativeEvent = { pageX: 100, pageY: 500 };
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
  beforeAll(() => jest.useFakeTimers());
  afterAll(() => jest.useRealTimers());

  test('on “Done” does not put the next deleted gathering away unread', async () => {
    const lost = { event: null, isHost: false, unavailable: true, deleted: evening(times) };
    const list = async () => ['LOST2222', 'LOST3333'].map((code) => ({ ...lost, code }));
    serve({ list, forget: async () => undefined });
    render(<Root start="home" />);
    const [first] = await screen.findAllByRole('button', { name: done.en });
    jest.advanceTimersByTime(1000);
    expect(isIgnored()).toBe(false);
    await userEvent.press(first!);
    expect(screen.getAllByRole('button', { name: done.en })).toHaveLength(1);
    expect(isIgnored()).toBe(true);
  });

  test('on “Enter the room” says nothing to those who are there', async () => {
    const startsAt = new Date(Date.now() + 60_000).toISOString();
    const soon = entryOf({ startsAt, placeKind: 'online', guests: [host, me], myGuestId: me.id });
    serve({ join: async () => soon });
    render(<Root autoJoin="ABCD2345" />);
    const enter = await screen.findByRole('button', { name: onlineRoomCopy.en.enterRoom });
    jest.advanceTimersByTime(1000);
    expect(isIgnored()).toBe(false);
    fireEvent.press(enter);
    expect(button(onlineRoomCopy.en.backToInvite)).toBeOnTheScreen();
    jest.advanceTimersByTime(600);
    expect(isIgnored()).toBe(true);
  });
});

test('gatherings that could not be read are listed separately', async () => {
  const lost = { code: 'LOST2222', event: null, isHost: false, unavailable: true };
  serve({ list: async () => [lost, { ...invited, event: evening(times) }] });
  render(<Root />);
  await userEvent.press(await screen.findByRole('button', { name: /show all \(1\)$/ }));
  expect(screen.getByText('LOST2222')).toBeOnTheScreen();
  expect(button(words.retry)).toBeOnTheScreen();
});

describe('with the app’s own account', () => {
  const { connection: own } = jest.requireActual('@/account/gatherings/connection');
  const ABSENT = { gatherings: [], codes: [] };
  const LISTS = {
    'GET /api/account/nuvras': [200, ABSENT],
    'GET /api/account/attending': [200, ABSENT],
    'GET /api/nuvra/ABCD2345': [200, replied.event!],
    'POST /api/account/logout': [200],
  } satisfies TestService['answers'];

  const session = { email: 'omar@example.com', name: 'Omar', avatarId: 2, token: 't'.repeat(43) };
  const signIn = () => mobileWebAccount().login('omar@example.com', 'trix and tarneeb');

  function answer(answers: TestService['answers']) {
    const { transport } = new TestService({ ...LISTS, ...answers });
    jest.mocked(httpFetch as unknown as typeof transport).mockImplementation(transport);
    jest.mocked(connection).mockImplementation(own);
  }

  test('a wrong password is reported on an invitation, too', async () => {
    const login = laterAnswer();
    answer({ 'POST /api/account/login': login.answer });
    render(<Root autoJoin="ABCD2345" />);
    const account = accountCopy.en;
    await openReply();
    await tap(guestRecoveryCopy.en.signIn);
    await tap(account.login);
    fireEvent.changeText(screen.getByLabelText(account.email), 'omar@example.com');
    fireEvent.changeText(screen.getByLabelText(account.password), 'a wrong password');
    await tap(account.submitLogin);
    await act(async () => login.give([401]));
    expect(await screen.findByRole('alert')).toHaveTextContent(account.errors.wrongCredentials);
  });

  describe('on an invitation', () => {
    const { haveAccount, login, email, password, submitLogin, submitSignup, errors } =
      accountCopy.en;
    const { createAccount } = accountScreenCopy.en;
    const way = `${haveAccount} ${login}`;
    const open = async (event: object, more: TestService['answers'] = {}) => {
      answer({ 'GET /api/nuvra/ABCD2345': [200, event], ...more });
      render(<Root autoJoin="ABCD2345" />);
      await screen.findByText('An invitation from Lina · Cards');
    };

    afterEach(() => act(() => mobileWebAccount().signOut()));

    test.each([
      ['before the evening', times, 1],
      ['while replies are closed', { ...times, rsvpClosed: true }, 1],
      ['after the evening', { startsAt: PAST, endsAt: PAST }, 1],
      ['unless their saved reply offers it already', replied.event!, 0],
    ])('a guest finds one small button for signing in, %s', async (_when, event, offers) => {
      await open(evening(event));
      expect(screen.queryAllByRole('button', { name: way }).length).toBe(offers);
    });

    test('a host who signs in gets their own page, and a guest who does not keeps what they had typed', async () => {
      const hosted = evening({ ...times, isHost: true, myGuestId: host.id });
      await open(evening(times), { 'POST /api/account/login': [401] });
      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Lina, from my other phone');
      fireEvent.changeText(screen.getByLabelText(words.adults), '3');
      await tap(words.maybe);
      const buttons = screen.getAllByRole('button');
      const [save, account] = [words.saveRsvp, way].map((name) => buttons.indexOf(button(name)));
      expect(account).toBeGreaterThan(save!);
      await tap(way);
      await tap(login);
      fireEvent.changeText(screen.getByLabelText(email), session.email);
      fireEvent.changeText(screen.getByLabelText(password), 'a wrong password');
      await tap(submitLogin);
      expect(await screen.findByRole('alert')).toHaveTextContent(errors.wrongCredentials);
      await userEvent.press(screen.getAllByRole('button', { name: copy.en.back }).at(-1)!);
      await tap(accountCopy.en.guestPromptContinue);
      expect(screen.getByLabelText(words.yourName)).toHaveProp(
        'value',
        'Lina, from my other phone',
      );
      expect(button(words.maybe)).toBeSelected();
      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Lina');
      expect(screen.getByLabelText(words.adults)).toHaveDisplayValue('3');

      answer({
        'POST /api/account/login': [200, session],
        'GET /api/nuvra/ABCD2345': [200, hosted],
      });
      await act(signIn);
      expect(await screen.findByRole('button', { name: words.seeInvite })).toBeOnTheScreen();
      expect(screen.queryByRole('button', { name: way })).toBeNull();
    });

    const enter = async (how: string, submit: string) => {
      await tap(how);
      fireEvent.changeText(screen.getByLabelText(email), session.email);
      fireEvent.changeText(screen.getByLabelText(password), 'trix and tarneeb');
      await tap(submit);
    };

    describe('a signed-in guest finds their own name', () => {
      const named = async (name: string) =>
        waitFor(() => expect(screen.getByLabelText(words.yourName)).toHaveProp('value', name));

      test.each([
        ['account', 'gathering'],
        ['gathering', 'account'],
      ] as const)('if the %s is answered before the %s', async (first, last) => {
        const late = { account: laterAnswer(), gathering: laterAnswer() };
        const answers = { account: session, gathering: evening(times) };
        answer({
          'POST /api/account/login': [200, session],
          'GET /api/account/session': late.account.answer,
          'GET /api/nuvra/ABCD2345': late.gathering.answer,
        });
        await act(signIn);
        render(<Root autoJoin="ABCD2345" />);
        for (const one of [first, last]) {
          await act(async () => late[one].give([200, answers[one]]));
          await act(flushPromises);
        }
        await named('Omar');
      });

      test('after logging in there', async () => {
        await open(evening(times), { 'POST /api/account/login': [200, session] });
        await tap(way);
        await enter(login, submitLogin);
        await named('Omar');
      });
    });

    test('a name that was changed on another phone is there after a return to the app, unless the guest has typed one', async () => {
      const listen = jest.mocked(AppState.addEventListener);
      listen.mockClear();
      let account: [number, object] = [200, session];
      answer({ 'POST /api/account/login': [200, session] });
      await act(signIn);
      await open(evening(times), { 'GET /api/account/session': () => account });
      const name = () => screen.getByLabelText(words.yourName).props.value;
      const returnAfter = async (reading: typeof account) => {
        account = reading;
        act(() => listen.mock.calls.forEach(([, listener]) => listener('active')));
        await act(flushPromises);
        await act(flushPromises);
        return name();
      };
      await waitFor(() => expect(name()).toBe('Omar'));
      expect(await returnAfter([200, { ...session, name: 'Omar K.' }])).toBe('Omar K.');
      expect(await returnAfter([503, {}])).toBe('Omar K.');
      expect(screen.queryByRole('button', { name: way })).toBeNull();

      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Omar & Rana');
      expect(await returnAfter([200, { ...session, name: 'Omar Khatib' }])).toBe('Omar & Rana');
    });

    describe('a guest who logs in there', () => {
      const logIn = async (event: object) => {
        answer({
          'POST /api/account/login': [200, session],
          'GET /api/nuvra/ABCD2345': [200, event],
        });
        await tap(way);
        await enter(login, submitLogin);
        await waitFor(() => expect(screen.queryByLabelText(password)).toBeNull());
      };
      const type = async () => {
        await open(evening(times));
        fireEvent.changeText(screen.getByLabelText(words.yourName), 'Rana');
        fireEvent.changeText(screen.getByLabelText(words.kids), '3');
        await tap(words.maybe);
      };

      test('still finds what they had typed', async () => {
        await type();
        await logIn(evening(times));
        expect(await screen.findByLabelText(words.yourName)).toHaveProp('value', 'Rana');
        expect(screen.getByLabelText(words.kids)).toHaveProp('value', '3');
        expect(button(words.maybe)).toBeSelected();
      });

      test('still finds it after a sign-up whose answer was lost, and another try', async () => {
        await type();
        await tap(way);
        await enter(createAccount, submitSignup);
        expect(await screen.findByRole('alert')).toBeOnTheScreen();
        answer({
          'POST /api/account/signup': [409, { error: 'email_taken' }],
          'POST /api/account/login': [200, session],
          'GET /api/nuvra/ABCD2345': [200, evening(times)],
        });
        await tap(submitSignup);
        await waitFor(() => expect(screen.queryByLabelText(password)).toBeNull());
        expect(await screen.findByLabelText(words.yourName)).toHaveProp('value', 'Rana');
        expect(button(words.maybe)).toBeSelected();
      });

      test('finds the reply that their account has already', async () => {
        await type();
        await logIn(replied.event!);
        await openReply();
        expect(screen.getByLabelText(words.yourName)).toHaveProp('value', 'Omar');
        expect(button(words.yes)).toBeSelected();
      });
    });

    test('what was typed is still there after another tap on the link', async () => {
      await open(evening(times));
      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Rana');
      await tap(words.maybe);
      act(() => app.followLink('ABCD2345'));
      expect(await screen.findByLabelText(words.yourName)).toHaveProp('value', 'Rana');
      expect(button(words.maybe)).toBeSelected();
    });
  });

  test('a guest who goes on without an account is not asked again at the next start', async () => {
    answer({});
    render(<Root autoJoin="ABCD2345" />);
    await openReply();
    await tap(guestRecoveryCopy.en.signIn);
    await tap(accountCopy.en.guestPromptContinue);
    expect(await mobileWebAccount().gateSeen()).toBe(true);
  });

  test('a failed sign-in with Google is reported on the screen for a new gathering', async () => {
    settings.googleClientId = 'lumora';
    const google = {
      signIn: async () => ({ kind: 'token', idToken: 'a.b.c' }),
      signOut: jest.fn(),
    };
    jest.mocked(googleAuth).mockReturnValue(google as never);
    const entrance = laterAnswer();
    answer({ 'POST /api/account/google': entrance.answer });
    render(<Root start="create" />);
    const { continue: enter, errors } = googleSignInCopy.en;
    await userEvent.press(await screen.findByRole('button', { name: enter }));
    await act(async () => entrance.give([403, { error: 'email_unverified' }]));
    expect(await screen.findByRole('alert')).toHaveTextContent(errors.unverified);
  });

  test('a host whose session has ended can sign in again and send the invitation', async () => {
    const plan = jest.fn((): [number, object] => [401, { error: 'signup_required' }]);
    answer({
      'POST /api/account/login': [200, session],
      'GET /api/account/session': [200, session],
      'POST /api/nuvra': plan,
    });
    await act(signIn);
    render(<Root start="create" />);
    const steps = createStepsCopy.en;
    fireEvent.changeText(await screen.findByLabelText(words.name), 'Cards at ours');
    await tap(steps.next);
    fireEvent.changeText(screen.getByLabelText(words.city), 'Amman');
    await tap(steps.next);
    await tap(steps.send);
    expect(await screen.findByText(guestRecoveryCopy.en.sessionExpired)).toBeOnTheScreen();

    await tap(guestRecoveryCopy.en.signIn);
    const { login, email, password, submitLogin } = accountCopy.en;
    await tap(login);
    fireEvent.changeText(screen.getByLabelText(email), session.email);
    fireEvent.changeText(screen.getByLabelText(password), 'trix and tarneeb');
    await tap(submitLogin);
    await userEvent.press(await screen.findByRole('button', { name: steps.send }));
    expect(plan).toHaveBeenCalledTimes(2);
  });

  test('no loading error appears while the user signs in', async () => {
    const login = laterAnswer();
    answer({ 'POST /api/account/login': login.answer });
    render(<Root />);
    await screen.findByRole('button', { name: words.refresh });
    await act(async () => void signIn());
    expect(screen.queryByRole('alert')).toBeNull();
    await act(async () => login.give([200, session]));
    await screen.findByRole('button', { name: words.refresh });
    expect(screen.queryByRole('alert')).toBeNull();
  });

  test.each([
    ['before the evening', times, 1],
    ['while replies are closed', { ...times, rsvpClosed: true }, 0],
    ['after the evening', { startsAt: PAST, endsAt: PAST }, 0],
  ])(
    'a user can leave this phone’s earlier reply to its guest only while replies are open: %s',
    async (_when, plan, offers) => {
      const event = evening({ ...plan, guests: [host, me], claimableGuestId: me.id });
      answer({
        'POST /api/account/login': [200, session],
        'GET /api/nuvra/ABCD2345': [200, event],
      });
      await act(signIn);
      render(<Root autoJoin="ABCD2345" />);
      const { link, separate } = guestRecoveryCopy.en;
      await screen.findByRole('button', { name: link });
      expect(screen.queryAllByRole('button', { name: separate })).toHaveLength(offers);
    },
  );
});
