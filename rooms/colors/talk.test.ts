/*
 * Checks where the cost of a draw card is taken from: the round's pending 4 while nobody has
 * drawn, or the 2 cards of the event itself.
 */
import { colorTalkState } from './talk';
import { card, colorEvent, colorView } from './test-view';

test.each([
  ['waits for an answer', { draws: [] }, 4],
  ['was paid at once', { draws: [{ seat: 2, count: 2 }] }, 2],
])('the computer players learn the cost of a +2 that %s', (_, event, pending) => {
  const events = [colorEvent({ card: card('red draw-two'), ...event })];
  // Once the cards are drawn nothing is pending, so the expected 2 can come only from `draws`.
  const view = colorView({ events, round: { pendingDraw: event.draws.length > 0 ? 0 : 4 } });
  expect(colorTalkState('0123456789AB', view).colorEvent).toMatchObject({ pending });
});
