/*
 * Checks both error boundaries with a component that throws on demand, and checks what their
 * reports put into the log. `failure` is shared by the tests: set, it makes `Fragile` throw; set
 * back to null, it lets the next drawing succeed.
 */
import { inspect } from 'util';

import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

import { Text } from '@/packages/ui/text-views';

import { logNamesOnly } from './report';
import { RootErrorBoundary } from './RootErrorBoundary';
import { ScreenErrorBoundary } from './ScreenErrorBoundary';

let failure: unknown = null;

function Fragile() {
  if (failure !== null) throw failure;
  return <Text>All is well</Text>;
}

let logged: jest.SpyInstance;
/**
 * Keeps the boundaries' own entries and leaves out those that React writes.
 */
const reports = () => logged.mock.calls.filter(([tag]) => String(tag).startsWith('lumora:'));

beforeEach(() => {
  logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // Must come after the spy: it wraps the current `console.error`, so the spy records only what
  // the filter lets through.
  logNamesOnly();
});
afterEach(() => {
  failure = null;
  // Puts back the real `console.error`, which removes the filter as well.
  logged.mockRestore();
});

test('a failed screen says so in the user’s language and can be left', () => {
  failure = new TypeError('Rima’s secret');
  const onError = jest.fn();
  const onExit = jest.fn();
  const boundary = (key: string) => (
    <View>
      <ScreenErrorBoundary key={key} lang="de" onError={onError} onExit={onExit}>
        <Fragile />
      </ScreenErrorBoundary>
    </View>
  );
  render(boundary('games:0'));
  expect(onError).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByText('Zurück'));
  expect(onExit).toHaveBeenCalledTimes(1);

  const [[tag, name, chain]] = reports();
  expect([tag, name]).toEqual(['lumora:screen', 'TypeError']);
  expect(chain).toContain('ScreenErrorBoundary');
  // React has logged too, so the next check also covers entries that had to pass the filter.
  expect(logged.mock.calls.length).toBeGreaterThan(reports().length);
  expect(inspect(logged.mock.calls)).not.toMatch(/Rima|secret/);

  failure = null;
  // The new key mounts a new boundary; under the old one, the message would stay.
  screen.rerender(boundary('games:1'));
  expect(screen.getByText('All is well')).toBeTruthy();
});

test('after a failure of the root, the retry builds the app anew', () => {
  // Anything can be thrown, and a value that is not an `Error` is reported by its type.
  failure = 'a thrown text';
  render(
    <RootErrorBoundary>
      <Fragile />
    </RootErrorBoundary>,
  );
  expect(reports()[0].slice(0, 2)).toEqual(['lumora:root', 'string']);

  const retry = screen.getByText('جرّب مرة تانية · Try again');
  // The cause is still there, so this retry fails and must lead back to the message.
  fireEvent.press(retry);
  expect(screen.getByText(/صار خطأ بالتطبيق/)).toBeTruthy();

  failure = null;
  fireEvent.press(screen.getByText('جرّب مرة تانية · Try again'));
  expect(screen.getByText('All is well')).toBeTruthy();
});
