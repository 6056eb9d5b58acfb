import { DominoPrivacy } from './privacy';

test('a ticket opens the tiles once', () => {
  const privacy = new DominoPrivacy();
  const ticket = privacy.ticket();
  expect(privacy.reveal(ticket)).toBe(true);
  expect(privacy.visible()).toBe(true);
  privacy.cover();
  expect(privacy.reveal(ticket)).toBe(false);
  expect(privacy.visible()).toBe(false);
});

test.each<[string, (privacy: DominoPrivacy) => void]>([
  ['they were covered', (privacy) => privacy.cover()],
  ['the app was left', (privacy) => privacy.background()],
  [
    'the app was left and came back',
    (privacy) => {
      privacy.background();
      privacy.foreground();
    },
  ],
  ['they had been opened already', (privacy) => privacy.reveal(privacy.ticket())],
])('an older ticket opens nothing once %s', (_, happen) => {
  const privacy = new DominoPrivacy();
  const ticket = privacy.ticket();
  happen(privacy);
  expect(privacy.reveal(ticket)).toBe(false);
});

test('nothing opens in the background, and coming back opens nothing by itself', () => {
  const privacy = new DominoPrivacy();
  privacy.reveal(privacy.ticket());
  privacy.background();
  expect(privacy.reveal(privacy.ticket())).toBe(false);
  privacy.foreground();
  expect(privacy.visible()).toBe(false);
  expect(privacy.reveal(privacy.ticket())).toBe(true);
});
