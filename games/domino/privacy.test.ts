/*
 * Tests that a ticket shows the tiles at most once, and not after they were covered or the app
 * went into the background.
 */
import { DominoPrivacy } from './privacy';

test('a ticket shows the tiles only once', () => {
  const privacy = new DominoPrivacy();
  const ticket = privacy.ticket();
  expect(privacy.reveal(ticket)).toBe(true);
  expect(privacy.visible()).toBe(true);
  privacy.cover();
  expect(privacy.reveal(ticket)).toBe(false);
  expect(privacy.visible()).toBe(false);
});

test.each<[string, (privacy: DominoPrivacy) => void]>([
  ['the tiles were covered', (privacy) => privacy.cover()],
  ['the player left the app', (privacy) => privacy.background()],
  [
    'the player left the app and came back',
    (privacy) => {
      privacy.background();
      // Coming back does not restore the ticket, because going into the background has already
      // changed the current number.
      privacy.foreground();
    },
  ],
  ['another ticket has shown the tiles', (privacy) => privacy.reveal(privacy.ticket())],
])('a ticket no longer shows the tiles once %s', (_, happen) => {
  const privacy = new DominoPrivacy();
  const ticket = privacy.ticket();
  happen(privacy);
  expect(privacy.reveal(ticket)).toBe(false);
});

test('the tiles cannot be shown in the background, and coming back does not show them', () => {
  const privacy = new DominoPrivacy();
  privacy.reveal(privacy.ticket());
  privacy.background();
  // This ticket is new and matches the current number, so it is refused just for being used in the
  // background.
  expect(privacy.reveal(privacy.ticket())).toBe(false);
  privacy.foreground();
  expect(privacy.visible()).toBe(false);
  expect(privacy.reveal(privacy.ticket())).toBe(true);
});
