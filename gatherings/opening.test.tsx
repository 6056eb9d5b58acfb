/*
 * Renders the whole app through `Root` against a fake service and checks what a user sees while an
 * invitation or gathering is being opened, fails to open or has changed. The tests hand `serve`
 * the answers for `join`, `list` and `get` before they render, because `Root` may ask as soon as
 * it mounts. `laterAnswer` holds an answer back until `give`, so the screen can be examined in
 * between. The tests for an unanswered invitation share one `join` mock, which must be reset
 * before each of them sets its own answers.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { AppState, Linking } from 'react-native';

import { InvitationError } from '@/account/invitation-error';
import { flushPromises, laterAnswer } from '@/account/test-service';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { onLink } from '@/platform/links';

import { nuvraPageCopy } from './copy/page';
import { placeCopy } from './place/copy';
import {
  app,
  button,
  invited,
  onBusyChange,
  replied,
  Root,
  serve,
  tap,
  times,
  words,
} from './test-app';
import { entryOf, host } from './test-gatherings';

// Jest's Babel plugin moves these calls above the imports, so `./test-app` already loads with the
// replacements. For the same reason a factory must not use variables declared in this module.
jest.mock('@/account/gatherings/connection');
// These need a phone, which tests do not have.
jest.mock('./kit/DatePicker', () => ({ DatePicker: () => null }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('./games/notices', () => ({ noticeAllowed: async () => false }));

test('home shows only a spinner while the invitation of a link opens, but stays while a typed one does', async () => {
  const link = laterAnswer();
  const typed = laterAnswer();
  const join = jest.fn();
  serve({ join });
  // `join` fails with a plain `Error` rather than an `InvitationError`, and the alert must still
  // show the network message.
  join.mockImplementationOnce(() => link.answer().then(() => Promise.reject(new Error())));
  render(<Root autoJoin="ABCD2345" start="home" />);
  // Lets everything finish that does not depend on the held answer. Otherwise the check for
  // buttons might see only the very first frame.
  await act(flushPromises);
  expect(screen.queryByRole('button')).toBeNull();
  await act(async () => link.give([500]));
  expect(screen.getByRole('alert')).toHaveTextContent(words.network);
  expect(button(words.create)).toBeEnabled();

  join.mockImplementationOnce(() => typed.answer().then(() => invited));
  await tap(words.join);
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'ABCD2345');
  await tap(words.open);
  // Checked while `typed` is still held back: unlike the link above, a typed code must leave the
  // home screen standing.
  expect(button(words.create)).toBeOnTheScreen();
  await act(async () => typed.give([200]));
  expect(screen.getByText('An invitation from Lina · Cards')).toBeOnTheScreen();
});

test('a guest who comes back from a table sees only a spinner until the gathering opens', async () => {
  // `openCode` is resolved from the list here, so the list is the answer to hold back. No `join`
  // is set up.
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
  // The reason already stands there before any code has been entered, as nothing is open.
  expect(await screen.findByText(words.notFound)).toBeOnTheScreen();
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'WRONG222');
  await tap(words.open);
  // The 404 from `join` has the same wording as the reason already shown, so showing both would
  // give two matches.
  expect(screen.getAllByText(words.notFound)).toHaveLength(1);
  join.mockRejectedValueOnce(new InvitationError('network'));
  await tap(words.open);
  expect(screen.getByText(words.network)).toBeOnTheScreen();
  expect(screen.queryByText(words.notFound)).toBeNull();
});

describe('an invitation that got no answer', () => {
  const offline = new InvitationError('network');
  const other = entryOf({ ...times, code: 'OTHER222', name: 'Football' });
  // Shared by the whole block. `mockReset` clears the recorded calls as well as the answers,
  // including unused `Once` answers, so nothing leaks from one test into the next.
  const join = jest.fn();

  // Brings the app to the state the block is about: the link was followed, `join` failed and
  // `other` is in the list. Waiting for the network message makes sure that the failure has been
  // handled before a test goes on. Every later `join` fails too until the test sets another
  // answer.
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
    // Set only after `meanwhile`, so during those steps the usual answer of `join` is still the
    // failure.
    join.mockResolvedValue(invited);
    act(() => app.followLink('ABCD2345'));
    await opened();
  });

  test('still opens after the user has played a game, and disables no buttons meanwhile', async () => {
    await follow();
    act(() => app.go('games'));
    // `follow` may already have reported being busy. Clearing the mock limits the last check to
    // the second attempt.
    onBusyChange.mockClear();
    const answer = laterAnswer();
    join.mockReset().mockImplementation(() => answer.answer().then(() => invited));
    act(() => app.go('home'));
    await screen.findByRole('button', { name: words.viewGathering });
    // The reset above also set the count to zero, so this one call is the new attempt, made
    // without another tap on the link.
    expect(join).toHaveBeenCalledTimes(1);
    expect(button(words.viewGathering)).toBeEnabled();
    await act(async () => answer.give([200]));
    await opened();
    expect(onBusyChange).not.toHaveBeenCalled();
  });

  test('opens even if the session turns out to have ended', async () => {
    const changed = new InvitationError('http', 401, 'identity_changed');
    // Only the first call is refused. As the test does nothing between rendering and waiting, the
    // app itself has to ask again.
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
    // The held `Once` answer belongs to the first link, and this one serves the calls after it.
    // The first answer is released only after the second link was followed, and must not win.
    join.mockResolvedValue(invited);
    act(() => app.followLink('ABCD2345'));
    await act(async () => answer.give([200]));
    await opened();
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
  // Spaces and lower case are accepted: `a1b2 c3d4 e5f6` is passed on as the link for
  // `A1B2C3D4E5F6`. The message above, in contrast, reaches the listener whole.
  fireEvent.changeText(screen.getByLabelText(words.joinInput), 'a1b2 c3d4 e5f6');
  await tap(words.open);
  expect(followed).toHaveBeenLastCalledWith('lumora://game/A1B2C3D4E5F6');
  expect(join).not.toHaveBeenCalled();
  stop();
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

test('a guest who comes back to an invitation sees at once that it was put off', async () => {
  const listen = jest.mocked(AppState.addEventListener);
  // Forgets listeners registered by earlier tests, so that only those of this `Root` are called
  // below.
  listen.mockClear();
  const april = { startsAt: '2099-04-20T17:00:00.000Z', endsAt: '2099-04-20T23:00:00.000Z' };
  serve({ join: async () => invited, get: async () => entryOf({ ...april, guests: [host] }) });
  render(<Root autoJoin="ABCD2345" />);
  expect(await screen.findByText(/Mar 12, 2099/)).toBeOnTheScreen();
  // Acts as if the app had returned to the foreground. The page then has to fetch the gathering
  // again, since only `get` knows the April date.
  act(() => listen.mock.calls.forEach(([, listener]) => listener('active')));
  await act(flushPromises);
  expect(screen.getByText(/Apr 20, 2099/)).toBeOnTheScreen();
});
