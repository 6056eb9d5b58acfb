/*
 * Renders the app's gathering screens with a mocked connection and checks what guests and hosts
 * read and can press. A test gives `serve` the answers it needs, then renders `Root` on a start
 * screen or with a code to join, and acts through labels, tabs and buttons. Most of what a page
 * shows depends on who looks, on their reply and on the time of the evening, so tests vary these
 * in the entries they build. Tests about repeated reading and about taps in quick succession use
 * fake timers to control how much time passes.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { AppState, type GestureResponderEvent, Share, StyleSheet } from 'react-native';

import type { GatheringEntry } from '@/account/gatherings/records';
import { InvitationError } from '@/account/invitation-error';
import { flushPromises, laterAnswer } from '@/account/test-service';
import type { GatheringTable } from '@/contracts/gathering-tables';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { ui } from '@/packages/ui/kit';
import { touchPause } from '@/platform/touch-pause';
import { touchWatch } from '@/platform/touches';

import { bringCopy } from './bring/copy';
import { done } from './copy/done';
import { nuvraGamesCopy } from './copy/games';
import { hostPageCopy } from './copy/host-page';
import { onlineRoomCopy } from './copy/online-room';
import { nuvraPageCopy } from './copy/page';
import {
  app,
  button,
  invited,
  me,
  onGuest,
  PAST,
  replied,
  Root,
  serve,
  tap,
  times,
  words,
} from './test-app';
import { entryOf, evening, host, HOUR, table } from './test-gatherings';

jest.mock('@/account/gatherings/connection');
// These need a phone, which tests do not have.
jest.mock('./kit/DatePicker', () => ({ DatePicker: () => null }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('./games/notices', () => ({ noticeAllowed: async () => false }));

test('a guest opens an invitation and says that they come', async () => {
  const rsvp = jest.fn(async () => replied);
  serve({ join: async () => invited, rsvp });
  render(<Root />);
  expect(await screen.findByText(words.emptyBody)).toBeOnTheScreen();
  await tap(words.join);
  // Typed in small letters; the reply below is sent with the code in capitals.
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'abcd2345');
  await tap(words.open);

  expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
  expect(button(words.saveRsvp)).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText(words.yourName), 'Omar');
  // The number is an Arabic-Indic digit with a word after it, and it still has to arrive as the
  // number 2.
  fireEvent.changeText(screen.getByLabelText(words.kids), '٢ بنات');
  await tap(words.saveRsvp);
  const sent = { name: 'Omar', status: 'coming', adults: 1, kids: 2 };
  expect(rsvp).toHaveBeenCalledWith('ABCD2345', expect.objectContaining(sent), false);
  expect(onGuest).toHaveBeenCalledWith(expect.objectContaining({ name: 'Omar' }));
  // With the reply saved, there is nothing to send until a field changes, as the name does below.
  expect(button(words.saveRsvp)).toBeDisabled();
  expect(screen.getByText('Omar · I’m coming')).toBeOnTheScreen();

  const corrected = { ...me, name: 'Omar K.' };
  // The second answer holds the guest as the service has stored them. `onGuest` must be given that
  // guest, so the answer carries the new name too.
  rsvp.mockResolvedValueOnce(entryOf({ ...replied.event, guests: [host, corrected] }));
  fireEvent.changeText(screen.getByLabelText(words.yourName), corrected.name);
  await tap(words.saveRsvp);
  expect(onGuest).toHaveBeenLastCalledWith(corrected);
});

test('after the evening, the page no longer asks for replies, invites guests or waits for players', async () => {
  // Both times have passed, so the page counts the evening as over.
  const past = { startsAt: '2026-03-12T17:00:00.000Z', endsAt: '2026-03-12T23:00:00.000Z' };
  const waiting = { code: 'A1B2C3D4E5F6', game: 'trix', phase: 'lobby', playerCount: 1 };
  const games = async () => [waiting];
  // Waits for the mark of an evening that is over before turning to the guests, so that the checks
  // for absent texts do not pass merely because the page is still loading.
  const look = async (entry: ReturnType<typeof entryOf>, items: unknown[] = []) => {
    const bring = async () => ({ items, canAdd: false, canClaim: false, closed: true });
    serve({ join: async () => entry, get: async () => entry, games, bring });
    render(<Root autoJoin="ABCD2345" />);
    await screen.findByText(nuvraPageCopy.en.chipOver);
    await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotGuests }));
  };
  // First a guest who has not replied: the entry has no `myGuestId` of theirs, and the form for a
  // reply must be absent all the same.
  await look(entryOf({ ...past, guests: [host] }));
  expect(screen.queryByLabelText(words.yourName)).toBeNull();
  await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotFood }));
  await screen.findByText(bringCopy.en.stayedEmpty);
  await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotNight }));
  expect(screen.getByText(nuvraGamesCopy.en.ended)).toBeOnTheScreen();
  expect(screen.queryByText(nuvraGamesCopy.en.empty)).toBeNull();
  // The one table is still in its lobby with one player, which would otherwise be shown as
  // waiting.
  expect(screen.queryByText(/Waiting for players/)).toBeNull();
  screen.unmount();

  // Nobody has claimed the tea. It stays listed after the evening, but is neither called available
  // nor offered.
  const tea = { id: 'tea', label: 'Tea', mode: 'single', icon: 'coffee', claimants: [] };
  // Next a guest who has replied, for whom the button that leads back to their reply must be gone.
  await look(entryOf({ ...past, guests: [host, me], myGuestId: me.id }), [tea]);
  expect(screen.queryByRole('button', { name: new RegExp(words.yourReply) })).toBeNull();
  await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotFood }));
  await screen.findByText('Tea');
  expect(screen.queryByText(bringCopy.en.available)).toBeNull();
  expect(screen.queryByText(bringCopy.en.claim)).toBeNull();
  screen.unmount();

  // Last the host, who must no longer be offered to send the invitation.
  await look(entryOf({ ...past, isHost: true, guests: [host], myGuestId: host.id }));
  expect(screen.queryByText(hostPageCopy.en.send)).toBeNull();
});

test('a host who has closed the replies reads so wherever the page invites people, and opens them there', async () => {
  const { inviteBody, foldedHint } = hostPageCopy.en;
  const { rsvpClosed, reopenRsvp } = nuvraGamesCopy.en;
  const plan = { ...times, isHost: true, guests: [host], myGuestId: host.id };
  // Answers with the plan without `rsvpClosed`, which is how the page learns that replies are open
  // again.
  const closeRsvp = jest.fn(async () => entryOf(plan));
  serve({ join: async () => entryOf({ ...plan, rsvpClosed: true }), closeRsvp });
  render(<Root autoJoin="ABCD2345" />);
  // On the card, and in the block with the invitation.
  expect(await screen.findAllByText(rsvpClosed)).toHaveLength(2);
  expect(screen.queryByText(inviteBody)).toBeNull();
  // The button stands in both places, and either would do; the first is pressed.
  await userEvent.press(screen.getAllByRole('button', { name: reopenRsvp })[0]!);
  // The second argument is the new state of “closed”, so `false` opens the replies.
  expect(closeRsvp).toHaveBeenCalledWith('ABCD2345', false);
  expect(screen.getByText(inviteBody)).toBeOnTheScreen();
  expect(screen.queryByText(rsvpClosed)).toBeNull();
  screen.unmount();

  // Once the evening has begun, the notice must appear in one place instead of two: `findByText`
  // fails if it finds more than one match.
  const begun = { ...plan, startsAt: PAST, rsvpClosed: true };
  serve({ join: async () => entryOf(begun) });
  render(<Root autoJoin="ABCD2345" />);
  expect(await screen.findByText(rsvpClosed)).toBeOnTheScreen();
  expect(screen.queryByText(foldedHint)).toBeNull();
});

describe('during the evening, a guest reads', () => {
  const page = nuvraPageCopy.en;
  // Began an hour ago and ends in an hour, so the tests run in the middle of the evening.
  const tonight = {
    startsAt: new Date(Date.now() - HOUR).toISOString(),
    endsAt: new Date(Date.now() + HOUR).toISOString(),
  };
  const entry = entryOf({ ...tonight, guests: [host, me], myGuestId: me.id });
  // Each argument is one table with just the fields that matter to the test; `table` fills in the
  // rest. The flush lets the answers arrive before anything is checked.
  const look = async (...tables: Partial<GatheringTable>[]) => {
    const games = async () => ({ games: tables.map((one) => table(one)), ended: false });
    serve({ join: async () => entry, get: async () => entry, games });
    render(<Root autoJoin="ABCD2345" />);
    await act(flushPromises);
  };

  test('that their chair is saved only at card tables, because others reserve none', async () => {
    await look({ game: 'trix', mine: true });
    expect(screen.getByText('The Trix table is ready, and your chair is saved.')).toBeOnTheScreen();
    expect(screen.getByText(page.yourChair)).toBeOnTheScreen();
    screen.unmount();

    // The same `mine: true` as at the Trix table, so the game alone makes the difference in what
    // the guest reads.
    await look({ game: 'domino', mine: true });
    expect(screen.getAllByText('Dominoes table ready — sit down')).toHaveLength(2);
    expect(screen.queryByText(/chair is saved/)).toBeNull();
  });

  test('that a table is ready only if it still has a chair for them', async () => {
    // At table A, 1 player and 3 held chairs fill the 4 places of Trix. At table B, 1 and 2 make
    // 3, which leaves one of the 4 places of Tarneeb.
    await look(
      { code: 'A', game: 'trix', playerCount: 1, held: 3, mine: false },
      { code: 'B', game: 'tarneeb', playerCount: 1, held: 2, mine: false },
    );
    expect(screen.getByText('Tarneeb table ready — sit down')).toBeOnTheScreen();
    expect(screen.queryByText(/Trix table ready/)).toBeNull();
    // The full table is still listed by its name, though it is not announced as ready.
    expect(screen.getByText('Trix')).toBeOnTheScreen();
    expect(button(nuvraGamesCopy.en.resume)).toBeEnabled();
  });
});

test('the host can see the page as a guest does, but cannot reply there', async () => {
  const address = '12 Rainbow Street';
  const place = { label: 'Roof', address, latitude: 31.95, longitude: 35.91, instructions: 'Ring' };
  // The host's entry holds the full address and place, so the preview has to hide them itself.
  const plan = { ...times, address, place, isHost: true };
  const hosted = entryOf({ ...plan, guests: [host, me], myGuestId: host.id });
  const tea = { id: 'tea', label: 'Tea', mode: 'single', icon: 'coffee', claimants: [] };
  const bring = async () => ({ items: [tea], isHost: true, canAdd: true, canClaim: true });
  // The host has a chair at this table. The preview must not show it, since a guest would not have
  // it.
  const games = async () => ({ games: [table({ mine: true })], ended: false });
  serve({ list: async () => [hosted], get: async () => hosted, bring, games });
  const { slotDetails, slotFood, slotGuests, slotNight } = nuvraPageCopy.en;
  const turnTo = (name: string) => userEvent.press(screen.getByRole('tab', { name }));
  render(<Root />);
  await userEvent.press(await screen.findByRole('button', { name: words.viewGathering }));
  expect(button(nuvraPageCopy.en.remind)).toBeEnabled();
  // A host has no reply form on their own page; it appears below when they look at the invitation
  // as a guest.
  expect(screen.queryByLabelText(words.yourName)).toBeNull();

  await tap(words.seeInvite);
  expect(screen.getByText(hostPageCopy.en.previewNote)).toBeOnTheScreen();
  // The form is shown as a guest would see it, but locked, so that the host cannot send a reply
  // from the preview.
  expect(screen.getByLabelText(words.yourName)).toHaveProp('editable', false);
  for (const answer of [words.yes, words.maybe, words.no]) expect(button(answer)).toBeDisabled();
  expect(screen.queryByRole('button', { name: nuvraPageCopy.en.remind })).toBeNull();

  // Guests who have not said that they come see neither the place nor what the host may do.
  await turnTo(slotDetails);
  expect(screen.getByText(words.addressHidden)).toBeOnTheScreen();
  // Covers the address, the label of the place and the instructions in one search.
  expect(screen.queryByText(/Rainbow|Roof|Ring/)).toBeNull();
  await turnTo(slotFood);
  expect(await screen.findByText(bringCopy.en.hint)).toBeOnTheScreen();
  // The items were served with the host's rights, so the missing button shows that the preview
  // does not use them.
  expect(screen.queryByRole('button', { name: bringCopy.en.remove })).toBeNull();
  await turnTo(slotNight);
  expect(await screen.findByRole('button', { name: nuvraGamesCopy.en.sit })).toBeDisabled();
  expect(screen.queryByText(nuvraPageCopy.en.yourChair)).toBeNull();
  await turnTo(slotGuests);
  // Leaves the preview; the button to remind guests shows that the host's own page is back.
  await tap(words.guestPreview);
  expect(button(nuvraPageCopy.en.remind)).toBeEnabled();
});

test('an invitation is not called shared on Android, which says so before anything is sent', async () => {
  // On Android, React Native reports `sharedAction` even if the sheet was closed without sending,
  // so this answer proves nothing about the invitation.
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: Share.sharedAction });
  const hosted = entryOf({ ...times, isHost: true, guests: [host], myGuestId: host.id });
  const guestUrl = () => `https://${WEB_HOSTS[0]}/s/ABCD2345`;
  serve({ list: async () => [hosted], get: async () => hosted, guestUrl });
  render(<Root />);
  await userEvent.press(await screen.findByRole('button', { name: words.viewGathering }));
  await userEvent.press(screen.getAllByRole('button', { name: hostPageCopy.en.send })[0]!);
  // Makes sure the sheet was really opened; without this, the missing text below would also fit a
  // button that did nothing.
  expect(share).toHaveBeenCalled();
  expect(screen.queryByText(words.shared)).toBeNull();
});

// The numbers are hours from now at which gatherings start, and each lasts 12 hours. The lunch at
// -7 thus runs until 5 hours from now. In the first row the dinner at 1 is shown, but the one at 2
// is not; in the second, the dinner at -1 has begun, and the one at 2 is shown as well.
test.each([
  ['the dinner of that day', [-7, 1, 2], ['-7', '1']],
  ['a dinner that has begun and what follows it', [-7, -1, 2], ['-7', '-1', '2']],
  ['nothing of the next day', [-7, 13], ['-7']],
])('below a lunch that still runs, home shows %s', async (_what, starts, shown) => {
  const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
  // Each gathering is named after its hour, so the names on the screen tell which ones were
  // chosen.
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
  // The count finds a gathering too many, which the search for names below would miss.
  expect(await screen.findAllByRole('button', { name: words.viewGathering })).toHaveLength(
    shown.length,
  );
  for (const name of shown) expect(screen.getByText(name)).toBeOnTheScreen();
});

describe.each(['home', 'gatherings'])('on the screen "%s", the brightest button', (start) => {
  const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
  // A running evening that the guest has replied to. Each case below changes just the fields it is
  // about.
  const tonight = { startsAt: at(-1), endsAt: at(11), guests: [host, me], myGuestId: me.id };
  // Replaces the guest's own entry in the list, because the reply is read from there.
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
    // A button counts as bright if its border has the colour of the kit's main action.
    const isBright = (name: string) =>
      StyleSheet.flatten(button(name).props.style).borderColor === ui.action.borderColor;
    // Comparing the whole filtered list also fails if both buttons are bright, or neither.
    expect([words.create, words.viewGathering].filter(isBright)).toEqual([bright]);
  });
});

test('home tells of a deleted gathering until the guest has read it, and the list names it', async () => {
  const lost = { code: 'LOST2222', event: null, isHost: false, unavailable: true };
  const forget = jest.fn(async () => undefined);
  // A deleted gathering whose plan is not known: there is no name or date to show, just the code.
  const noPlan = { ...lost, code: 'CODE2222', deleted: null };
  serve({ list: async () => [{ ...lost, deleted: evening(times) }, noPlan], forget });
  render(<Root start="home" />);
  // Home tells of one of the two, the one whose plan is known.
  expect(await screen.findAllByText(words.cancelled)).toHaveLength(1);
  expect(screen.getByText('Cards at ours')).toBeOnTheScreen();
  expect(screen.getByText(/2099.* · Amman$/)).toBeOnTheScreen();

  await act(async () => app.go('gatherings'));
  // The list has both behind a button that gives their number; the one without a plan is named by
  // its code there.
  await userEvent.press(screen.getByRole('button', { name: /show all \(2\)$/ }));
  expect(screen.getAllByText(words.cancelled)).toHaveLength(2);
  expect(screen.getByText('CODE2222')).toBeOnTheScreen();
  // Deleted gatherings must not also be described as ones that could not be read.
  expect(screen.queryByText(words.unavailable)).toBeNull();

  await act(async () => app.go('home'));
  await tap(done.en);
  // Putting the notice away forgets the gathering by its code, and the notice goes at once.
  expect(forget).toHaveBeenCalledWith('LOST2222');
  expect(screen.queryByText(words.cancelled)).toBeNull();
});

describe('a guest who keeps the app open learns of a deleted gathering', () => {
  // `AppState` is shared by the tests in this file, so its value is kept here and put back after
  // each test.
  const before = AppState.currentState;
  beforeEach(() => {
    AppState.currentState = 'active';
    jest.useFakeTimers();
  });
  afterEach(() => {
    AppState.currentState = before;
    jest.useRealTimers();
  });
  // The async form lets promises settle between timers, so an answer that arrives within the span
  // can start the next timer.
  const wait = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

  test('on home, but not while they are busy there', async () => {
    const lost = { ...invited, event: null, unavailable: true, deleted: invited.event };
    const list = jest.fn(async (): Promise<GatheringEntry[]> => [lost]);
    // The first reading still has the gathering; later ones find it deleted.
    list.mockResolvedValueOnce([invited]);
    serve({ list });
    render(<Root start="home" />);
    await wait(120);
    expect(button(words.viewGathering)).toBeOnTheScreen();
    // The touch comes at 120 seconds. At 290 the list has still been read once; by 300 it has been
    // read again, and the deleted gathering has given way to the notice.
    touchWatch.onTouchStart();
    await wait(170);
    expect(list).toHaveBeenCalledTimes(1);
    await wait(10);
    expect(screen.getByText(words.cancelled)).toBeOnTheScreen();
    expect(screen.queryByRole('button', { name: words.viewGathering })).toBeNull();
  });

  test('on its page, which still names it', async () => {
    // Joining succeeds, but each later reading of the page answers that the gathering does not
    // exist.
    const get = jest.fn().mockRejectedValue(new InvitationError('http', 404, 'not_found'));
    const forget = jest.fn(async () => undefined);
    serve({ join: async () => invited, get, forget });
    render(<Root autoJoin="ABCD2345" />);
    await wait(1);
    expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
    await wait(10);
    expect(get).toHaveBeenCalledTimes(1);
    expect(screen.getAllByText(words.cancelled)).toHaveLength(1);
    // The failed reading brings no plan, so the name and date must come from the entry that the
    // page already had.
    expect(screen.getByText('Cards at ours')).toBeOnTheScreen();
    expect(screen.getByText(/2099.* · Amman$/)).toBeOnTheScreen();
    await tap(done.en);
    expect(forget).toHaveBeenCalledWith('ABCD2345');
    expect(screen.queryByText(words.cancelled)).toBeNull();
    // With its one gathering forgotten, the guest is back at the text for an empty list.
    expect(screen.getByText(words.emptyBody)).toBeOnTheScreen();
  });
});

describe('one tap too many', () => {
  // Asks the pause whether it would take a touch at this point for itself. `true` means that the
  // tap would not reach the button below it.
  const isIgnored = () => {
    const nativeEvent = { pageX: 100, pageY: 500 };
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
  // The pause depends on the time passed, so the clock moves by the steps given here and not by
  // the speed of the test.
  beforeAll(() => jest.useFakeTimers());
  afterAll(() => jest.useRealTimers());

  test('on “Done” does not put the next deleted gathering away unread', async () => {
    const lost = { event: null, isHost: false, unavailable: true, deleted: evening(times) };
    // Two notices, so that the second one can move under the finger when the first is put away.
    const list = async () => ['LOST2222', 'LOST3333'].map((code) => ({ ...lost, code }));
    serve({ list, forget: async () => undefined });
    render(<Root start="home" />);
    const [first] = await screen.findAllByRole('button', { name: done.en });
    // Lets the pause after the first rendering run out; otherwise the check below could not tell
    // it from a new one.
    jest.advanceTimersByTime(1000);
    expect(isIgnored()).toBe(false);
    await userEvent.press(first!);
    expect(screen.getAllByRole('button', { name: done.en })).toHaveLength(1);
    expect(isIgnored()).toBe(true);
  });

  // Both cases read the page again and differ in the answer alone: `replied` changes what is
  // shown, while `invited` is what the page already has.
  test.each([
    ['presses nothing that the new reading has moved there', replied, true],
    ['counts if nothing has changed', invited, false],
  ])('on a page that is being read again %s', async (_what, latest, ignored) => {
    // Holds the new reading back until `give`, so that the tap can be tested just before and just
    // after it arrives.
    const answer = laterAnswer();
    const get = () => answer.answer().then(() => latest);
    serve({ list: async () => [invited], get });
    render(<Root />);
    await userEvent.press(await screen.findByRole('button', { name: words.viewGathering }));
    jest.advanceTimersByTime(1000);
    expect(isIgnored()).toBe(false);
    await act(async () => answer.give([200]));
    expect(isIgnored()).toBe(ignored);
  });

  test('at the start does not open the gathering that has just appeared on home', async () => {
    // The list is held back, so home is first shown without the gathering.
    const answer = laterAnswer();
    serve({ list: () => answer.answer().then(() => [invited]) });
    render(<Root start="home" />);
    await screen.findByRole('button', { name: words.join });
    jest.advanceTimersByTime(1000);
    expect(isIgnored()).toBe(false);
    // One more second before the answer, so the pause that follows must come from the new content
    // and not from the start of the screen.
    jest.advanceTimersByTime(1000);
    await act(async () => answer.give([200]));
    expect(button(words.viewGathering)).toBeOnTheScreen();
    expect(isIgnored()).toBe(true);
  });

  test('on “Enter the room” says nothing to those who are there', async () => {
    // Starts in a minute, which is near enough for the page to offer the room.
    const startsAt = new Date(Date.now() + 60_000).toISOString();
    const soon = entryOf({ startsAt, placeKind: 'online', guests: [host, me], myGuestId: me.id });
    serve({ join: async () => soon });
    render(<Root autoJoin="ABCD2345" />);
    const enter = await screen.findByRole('button', { name: onlineRoomCopy.en.enterRoom });
    jest.advanceTimersByTime(1000);
    expect(isIgnored()).toBe(false);
    // Calls the handler at once, without the length of press that `userEvent` simulates, so the
    // 600 ms below count from the press itself.
    fireEvent.press(enter);
    expect(button(onlineRoomCopy.en.backToInvite)).toBeOnTheScreen();
    jest.advanceTimersByTime(600);
    // A second tap more than half a second later is still ignored, where the button to go back to
    // the invitation is now shown.
    expect(isIgnored()).toBe(true);
  });
});

test('gatherings that could not be read are listed separately', async () => {
  // There is no `deleted` field here, unlike the entries of deleted gatherings above, so the page
  // offers to try again.
  const lost = { code: 'LOST2222', event: null, isHost: false, unavailable: true };
  serve({ list: async () => [lost, { ...invited, event: evening(times) }] });
  render(<Root />);
  // The count is 1 though the list has two entries: the gathering that could be read is not among
  // them.
  await userEvent.press(await screen.findByRole('button', { name: /show all \(1\)$/ }));
  expect(screen.getByText('LOST2222')).toBeOnTheScreen();
  expect(button(words.retry)).toBeOnTheScreen();
});
