/*
 * Exercises replying to an invitation through the whole app, with the server replaced by handlers
 * passed to `serve`. The tests open a gathering by its code or from the list, fill in the form by
 * its labels, save, and then look at what was sent or what the screen shows. Together they cover
 * how the number of adults follows the names, how a phone used by two people keeps their replies
 * apart, and when a saved reply shrinks to a single row. The later ones deal with closed replies
 * and with a reply made before signing in.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { flushPromises } from '@/account/test-service';
import { suggestFace } from '@/contracts/avatars';
import type { RsvpInput } from '@/contracts/guest';

import { bringCopy } from './bring/copy';
import { guestRecoveryCopy } from './copy/guest-recovery';
import { onlineRoomCopy } from './copy/online-room';
import { nuvraPageCopy } from './copy/page';
import { colorOfFace } from './rules/reply-form';
import {
  button,
  invited,
  me,
  onGuest,
  openReply,
  replied,
  Root,
  serve,
  tap,
  times,
  words,
} from './test-app';
import { entryOf, guest, host, HOUR } from './test-gatherings';

// Jest hoists these calls above the imports, so the app under test already loads the replacements.
jest.mock('@/account/gatherings/connection');
// These need a phone, which tests do not have.
jest.mock('./kit/DatePicker', () => ({ DatePicker: () => null }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('./games/notices', () => ({ noticeAllowed: async () => false }));

test.each(['adults', 'kids'] as const)(
  'a guest who has replied can change only the number of %s',
  async (part) => {
    const rsvp = jest.fn(async () => entryOf({ ...times, guests: [host, { ...me, [part]: 4 }] }));
    serve({ join: async () => replied, rsvp });
    render(<Root autoJoin="ABCD2345" />);
    await openReply();
    const number = screen.getByLabelText(words[part]);
    // Nothing has been changed yet, so there is nothing to save; the edit below is what enables
    // the button.
    expect(button(words.saveRsvp)).toBeDisabled();
    fireEvent.changeText(number, '4');
    await tap(words.saveRsvp);
    // The computed key comes last and overrides the default: for `kids` this is one adult and four
    // kids, for `adults` four adults and no kids.
    const sent = { name: 'Omar', adults: 1, kids: 0, [part]: 4 };
    expect(rsvp).toHaveBeenCalledWith('ABCD2345', expect.objectContaining(sent), false);
  },
);

describe('the number of adults beside a name', () => {
  const karim = { ...me, name: 'Karim' };
  const couple = { ...me, name: 'كريم وهدى' };
  const names = (name: string) => [words.yourName, name] as const;
  const adults = (number: string) => [words.adults, number] as const;

  // Columns: the rule, the saved reply or null for a new guest, the edits in order, and the number
  // expected at the end. The order of edits matters: `Ali, Oma` looks like two people, yet
  // completing it to `Ali, Omars Sohn` must bring the number back to 1. A number typed by hand
  // wins over later names, whether higher (3) or lower (1), and a saved 4 isn't reduced to the two
  // that the names suggest.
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
    // A saved reply keeps the form behind a row, which has to be opened first; a new guest sees
    // the form straight away.
    if (mine) await openReply();
    await screen.findByLabelText(words.yourName);
    // Applies the edits one after another and looks the field up anew for each, since the count
    // may depend on what was typed before.
    for (const [field, text] of typed) fireEvent.changeText(screen.getByLabelText(field), text);
    expect(screen.getByLabelText(words.adults)).toHaveDisplayValue(shown);
  });

  test('begins with two for a couple that shares a profile', async () => {
    serve({ join: async () => invited });
    render(<Root autoJoin="ABCD2345" profileName="كريم وهدى" />);
    expect(await screen.findByLabelText(words.yourName)).toHaveDisplayValue('كريم وهدى');
    expect(screen.getByLabelText(words.adults)).toHaveDisplayValue('2');
    // The two came from the profile's name and not from the user's hand, so shortening the name
    // still lowers the number.
    fireEvent.changeText(screen.getByLabelText(words.yourName), 'كريم');
    expect(screen.getByLabelText(words.adults)).toHaveDisplayValue('1');
  });
});

describe('on a phone from which Omar has replied for five, the grandmother’s reply', () => {
  // Two adults and three kids are the five people of the title. With the grandmother as one more
  // adult and no kids, the joint reply below has three adults and three kids, which makes six
  // people.
  const family = { ...me, adults: 2, kids: 3 };
  const saved = entryOf({ ...times, guests: [host, family], myGuestId: me.id });
  // Answers like a server that stores the reply: the sent fields replace those of the saved guest.
  // The tests of this block share this mock.
  const rsvp = jest.fn(async (_code: string, reply: RsvpInput) =>
    entryOf({ ...saved.event, guests: [host, { ...family, ...reply }] }),
  );

  async function replyFor(name: string, status: 'yes' | 'no' = 'yes') {
    // `mockClear` forgets the calls of the previous test but keeps the implementation, and it
    // returns the mock, so it can be passed on directly.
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
  // Collects the replies at the moment it is called, so a test can ask both before and after the
  // user answers the question.
  const sent = () => rsvp.mock.calls.map((call: unknown[]) => call[1]);

  test('is added to it', async () => {
    await replyFor('Salma');
    // Saving under another name first asks what is meant; until that is answered, nothing may
    // reach the server.
    expect(sent()).toEqual([]);
    await tap('Omar + Salma · 6 people');
    const both = { name: 'Omar & Salma', status: 'coming', adults: 3, kids: 3, avatarId: 2 };
    expect(sent()).toMatchObject([both]);
    // The joint name belongs to the reply alone and must not be handed to `onGuest`.
    expect(onGuest).not.toHaveBeenCalledWith(expect.objectContaining({ name: both.name }));
  });

  test('replaces it only if the user says so, and then has a face of its own', async () => {
    await replyFor('Salma');
    await tap('Salma instead of Omar');
    expect(sent()).toMatchObject([{ name: 'Salma', adults: 1, kids: 0 }]);
    // With the old face, the new reply would still look like that of the guest it replaces.
    expect(sent()).not.toMatchObject([{ avatarId: me.avatarId }]);
  });

  test('leaves it as it is if she can’t come, or if the user has second thoughts', async () => {
    await replyFor('Salma', 'no');
    await tap('Omar, as before');
    expect(sent()).toEqual([]);
    // The counts of the saved reply remain, 2 + 3 = 5, in spite of the 1 and 0 typed into the
    // form.
    expect(screen.getByText('Omar · 5 people · incl. 3 kids')).toBeOnTheScreen();
  });
});

test('a second Omar reads that the name is listed, and gets a face of his own', async () => {
  // Guest 2 already has the face that `suggestFace` gives for this name, so the newcomer would
  // collide with it unless another is picked. Guest 3 appears just in the answer to the reply.
  const [omar, second] = [2, 3].map((id) =>
    guest(id, { name: 'Omar', avatarId: suggestFace('Omar') }),
  );
  const rsvp = jest.fn(async () => entryOf({ ...times, guests: [host, omar!, second!] }));
  serve({ join: async () => entryOf({ ...times, guests: [host, omar!] }), rsvp });
  render(<Root autoJoin="ABCD2345" />);
  const name = await screen.findByLabelText(words.yourName);
  // The beginning of a listed name isn't a match; the hint has to wait for the full name.
  fireEvent.changeText(name, 'Oma');
  expect(screen.queryByText(words.listed)).toBeNull();
  fireEvent.changeText(name, 'Omar');
  expect(screen.getByText(words.listed)).toBeOnTheScreen();
  await tap(words.saveRsvp);
  const [, { avatarId, color }] = rsvp.mock.calls[0] as unknown as [string, RsvpInput];
  expect(avatarId).not.toBe(omar!.avatarId);
  // The colour has to belong to the newly picked face, not to the one the name suggests.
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
  // Until she has replied herself, she can't have been counted twice, so the notice would be
  // premature.
  expect(screen.queryByText(words.countedTwice)).toBeNull();
  await tap(words.saveRsvp);
  // Turns the row's number into the expected count: 2 adults give one notice, 1 adult gives none.
  expect(screen.queryAllByText(words.countedTwice)).toHaveLength(adults - 1);
});

test('once the evening has begun, a reply is a single row until the guest changes it', async () => {
  const begun = { ...times, startedAt: '2099-03-12T16:00:00.000Z', myGuestId: me.id };
  const coming = entryOf({ ...begun, guests: [host, me] });
  const late = entryOf({ ...begun, guests: [host, { ...me, status: 'maybe' }] });
  // `get` keeps answering with the old reply, so the `maybe` on the row can't come from loading
  // the gathering again.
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
  // Right after saving, the form stays open; it gives way to the row once the gathering is opened
  // anew.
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
  // Set before rendering, so that the timers which the screen starts are fake ones too.
  jest.useFakeTimers();
  serve({ join: async () => invited, rsvp: async () => replied, get: async () => replied });
  render(<Root autoJoin="ABCD2345" />);
  fireEvent.changeText(await screen.findByLabelText(words.yourName), me.name);
  await tap(words.saveRsvp);
  expect(screen.getAllByText(words.saved)).toHaveLength(1);

  // Setting the clock fires no timers by itself; advancing by five seconds then lets the screen
  // notice the new time.
  jest.setSystemTime(new Date(times.startsAt));
  await act(async () => jest.advanceTimersByTime(5000));
  expect(screen.getByText(`${words.yourReply}: ${words.yes}`)).toBeOnTheScreen();
  expect(screen.queryByText(words.saved)).toBeNull();
  jest.useRealTimers();
});

test('a guest who can no longer reply is not told to do so first', async () => {
  const startsAt = new Date(Date.now() - HOUR).toISOString();
  const late = { startsAt, endsAt: times.endsAt, placeKind: 'online' };
  // Returns three flags in this order: the hint on the food tab, the note about the hidden
  // address, and the `notInvited` note of the online room.
  const look = async (plan: object) => {
    const entry = entryOf({ ...times, ...plan });
    const bring = async () => ({ items: [], canAdd: false, canClaim: false, closed: false });
    serve({ join: async () => entry, get: async () => entry, games: async () => [], bring });
    render(<Root autoJoin="ABCD2345" />);
    await userEvent.press(await screen.findByRole('tab', { name: nuvraPageCopy.en.slotFood }));
    // Waits until the empty list is shown, because a hint that is missing before that would prove
    // nothing.
    await screen.findByText(bringCopy.en.emptyYet);
    const told = [screen.queryByText(bringCopy.en.hint) !== null];
    await userEvent.press(screen.getByRole('tab', { name: nuvraPageCopy.en.slotDetails }));
    told.push(screen.queryByText(words.addressHidden) !== null);
    told.push(screen.queryByText(onlineRoomCopy.en.notInvited) !== null);
    // `look` runs four times in one test, so it removes its screen before the next one is
    // rendered.
    screen.unmount();
    return told;
  };
  // A start that has passed doesn't silence the prompts by itself, as the third case shows;
  // `rsvpClosed` does, both before the start and after it.
  expect(await look({})).toEqual([true, true, false]);
  expect(await look({ rsvpClosed: true })).toEqual([false, false, false]);
  expect(await look(late)).toEqual([true, false, true]);
  expect(await look({ ...late, rsvpClosed: true })).toEqual([false, false, false]);
});

describe('a user who replied on this phone before signing in', () => {
  const { authenticated, separate } = guestRecoveryCopy.en;
  // The reply is offered as claimable and no `myGuestId` is set here, so it isn't yet tied to the
  // user.
  const unlinked = { ...times, guests: [host, me], claimableGuestId: me.id };

  test.each([
    ['on home', 'home', unlinked],
    ['in the list', 'gatherings', unlinked],
    ['although replies are closed', 'gatherings', { ...unlinked, rsvpClosed: true }],
  ])('reads that it can be linked, %s', async (_where, start, event) => {
    // A second gathering whose reply already belongs to the user: the offer must be found once,
    // not for both.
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
    // Flushes pending promises before looking, so that a missing text is really absent and not
    // just late.
    const reads = async (tab: string, text: string) => {
      await userEvent.press(await screen.findByRole('tab', { name: tab }));
      await act(flushPromises);
      return screen.queryByText(text) !== null;
    };
    const { slotDetails, slotFood } = nuvraPageCopy.en;
    expect(await reads(slotDetails, words.addressHidden)).toBe(false);
    expect(await reads(slotFood, bringCopy.en.hint)).toBe(false);
    // With this tap the user says that the claimable reply is someone else's, and from here on is
    // prompted like a guest without a reply.
    await tap(separate);
    expect(await reads(slotDetails, words.addressHidden)).toBe(true);
    expect(await reads(slotFood, bringCopy.en.hint)).toBe(true);
  });
});
