/*
 * Renders the provider with stored text and HTTP answers that each test chooses, and looks at what
 * the user sees. The cache entry is written before rendering, because the provider starts its
 * updater as soon as it is mounted. Promises are flushed inside `act`, so that state changes have
 * reached the screen before anything is expected.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { flushPromises } from '@/account/test-service';
import { TextInput } from '@/packages/ui/text-views';
import { httpFetch } from '@/platform/http';
import { textStore } from '@/platform/text-store';

import { AppUpdateProvider } from './AppUpdateProvider';
import { UPDATE_CACHE_KEY } from './updater';

test('an app that starts within six hours of the last check does not check for a newer build again', async () => {
  // Checked one minute ago, well within the six hours.
  const known = { checkedAt: Date.now() - 60_000, latest: { version: '1.0', build: 1 } };
  await textStore.set(`lumora.${UPDATE_CACHE_KEY}`, JSON.stringify(known));
  AppState.currentState = 'active';
  render(<AppUpdateProvider lang="en" />);
  await act(flushPromises);
  expect(httpFetch).not.toHaveBeenCalled();
});

test('a phone is offered the build that the service announces', async () => {
  await textStore.set(`lumora.${UPDATE_CACHE_KEY}`, '');
  const latest = { version: '2026.12.31.9', build: 499_642 };
  jest.mocked(httpFetch).mockResolvedValue(new Response(JSON.stringify(latest)) as never);
  render(<AppUpdateProvider lang="en" />);
  await act(flushPromises);
  expect(screen.getByText(/^Version .2026\.12\.31\.9. is out/)).toBeVisible();
  // The heading is left out when `newsFor` finds no notes for the build.
  expect(screen.queryByText("What's new")).toBeNull();
});

test('the offer waits until the user has left the screen on which they have typed', async () => {
  await textStore.set(`lumora.${UPDATE_CACHE_KEY}`, '');
  let answer = (_: Response) => {};
  // Keeps `resolve`, so that the answer can arrive after the typing.
  const answered = new Promise<Response>((resolve) => (answer = resolve));
  jest.mocked(httpFetch).mockReturnValue(answered as never);
  const app = (name: string) => (
    <AppUpdateProvider lang="en" screen={name}>
      <TextInput aria-label="Your name" />
    </AppUpdateProvider>
  );
  render(app('invite'));
  fireEvent.changeText(screen.getByLabelText('Your name'), 'Om');
  await act(async () => {
    answer(new Response(JSON.stringify({ version: '2026.12.31.10', build: 499_643 })));
    await flushPromises();
  });
  expect(screen.queryByText(/is out/)).toBeNull();
  // A new `screen` runs the provider's hold effect again. As `hold` is false, this ends the hold
  // that typing began.
  screen.rerender(app('gatherings'));
  expect(screen.getByText(/is out/)).toBeVisible();
});
