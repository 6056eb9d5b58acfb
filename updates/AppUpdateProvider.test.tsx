import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { flushPromises } from '@/account/test-service';
import { httpFetch } from '@/platform/http';
import { textStore } from '@/platform/text-store';

import { AppUpdateProvider } from './AppUpdateProvider';
import { UPDATE_CACHE_KEY } from './updater';

test('an app that starts within six hours of the last check does not check for a newer build again', async () => {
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
  expect(screen.queryByText("What's new")).toBeNull();
});
