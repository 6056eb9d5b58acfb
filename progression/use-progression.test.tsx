/*
 * Runs the hook against a fake client and fake timers, to check that it loads again by itself:
 * after a failure, and when the app comes to the foreground.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { progressionClient } from './client';
import { profileOf } from './test-profile';
import { useProgression } from './use-progression';

jest.mock('./client', () => ({
  progressionClient: jest.fn(),
  // The hook calls what this returns when it unmounts, so it has to be a function.
  watchProgressionIdentity: () => () => undefined,
}));

beforeEach(() => jest.useFakeTimers());

test('after a failed load, the level appears by itself once the service answers', async () => {
  AppState.currentState = 'active';
  // Only the first request fails. The answers set up below apply from the second one on.
  const request = jest.fn().mockRejectedValueOnce(new Error('network'));
  // Each answer takes longer than the pause between two attempts.
  request.mockImplementation(
    () => new Promise((answer) => setTimeout(() => answer(profileOf()), 8000)),
  );
  jest.mocked(progressionClient).mockReturnValue({ request, invalidate: jest.fn() } as never);
  const { result } = renderHook(useProgression);
  await act(() => jest.advanceTimersByTimeAsync(0));
  expect(result.current).toMatchObject({ state: 'error', profile: null });
  // Attempts are 5 seconds apart and an answer takes 8. If each attempt replaced the one before,
  // no profile would ever arrive.
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(result.current.profile).not.toBeNull();
});

test('a user who comes back to the app sees what has changed meanwhile', async () => {
  let xp = 100;
  // Reads `xp` at each request, so a later load sees the new value.
  const request = jest.fn(async () => profileOf({ totalXp: xp }));
  jest.mocked(progressionClient).mockReturnValue({ request, invalidate: jest.fn() } as never);
  // Has to come before the hook is rendered, or its listener would be missed.
  const listeners = jest.spyOn(AppState, 'addEventListener');
  const { result } = renderHook(useProgression);
  await act(() => jest.advanceTimersByTimeAsync(0));
  xp = 140;
  await act(async () => {
    for (const [, changeTo] of listeners.mock.calls) changeTo('active');
  });
  expect(result.current.profile?.totalXp).toBe(140);
});
