/*
 * Checks the limits of the actions a player sends and of the view that comes back, for a duel of
 * five questions with four options each.
 */
import { challengeAction, challengeView } from './records';

const id = '5f3c1e0a-0000-4000-8000-000000000001';
const question = { prompt: 'The neighbour before …', options: ['a', 'b', 'c', 'd'] };
const reviewed = { ...question, correct: 0, answers: [0, 3] };

// Rounds and choices count from 0, so 4 is the last round and 3 the last choice. The actions are
// strict: a round in "close" is an error.
test.each([
  [{ type: 'answer', round: 4, choice: 3 }, true],
  [{ type: 'answer', round: 5, choice: 3 }, false],
  [{ type: 'answer', round: 4, choice: 4 }, false],
  [{ type: 'close' }, true],
  [{ type: 'close', round: 0 }, false],
])('the action %j is valid: %s', (action, valid) => {
  expect(challengeAction.safeParse({ requestId: id, ...action }).success).toBe(valid);
});

// Scores need two values and a review all five questions, while `round` may reach 5, when
// everything is answered.
test.each([
  [{ question, scores: [5, 0], review: Array(5).fill(reviewed), news: 'dropped' }, true],
  [{ players: Array(3).fill({ id, name: 'Omar', avatarId: 1 }) }, false],
  [{ players: [] }, false],
  [{ scores: [1] }, false],
  [{ review: Array(4).fill(reviewed) }, false],
  [{ question: { ...question, options: ['a', 'b', 'c'] } }, false],
  [{ round: 6 }, false],
])('a challenge with %j is valid: %s', (change, valid) => {
  const view = {
    code: '0A1B2C3D4E5F',
    revision: 1,
    locale: 'ar',
    phase: 'active',
    hostId: id,
    selfId: id,
    players: [{ id, name: 'Lina', avatarId: 1 }],
    progress: [0],
    round: 0,
    expiresAt: '2026-05-02T02:00:00.000Z',
  };
  const { success, data } = challengeView.safeParse({ ...view, ...change });
  expect(success).toBe(valid);
  // An unknown field is dropped without failing the view. A failed parse has no data, hence the
  // empty object.
  expect(data ?? {}).not.toHaveProperty('news');
});
