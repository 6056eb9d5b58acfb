/*
 * Drives the place field through its visible labels, with only the location module mocked, so the
 * form rules, the map picker, the address cutting and the saved places are tested together. A
 * small parent component holds the value and records what onChange passes in one shared list,
 * whose last entry the tests check. The saved places come from one instance for the whole module,
 * so the test that saves a place also deletes it, and the last test can then count exactly two
 * entries.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

import type { GatheringPlace } from '@/contracts/place';
import { touchPause } from '@/platform/touch-pause';

import { PlaceField } from './PlaceField';

/**
 * Jest moves jest.mock above these constants and accepts outside variables there only if their
 * names start with "mock". The arrow functions in the factory read them at the time of the call,
 * when they have been set.
 */
const mockMayLocate = jest.fn();
const mockLocate = jest.fn();
jest.mock('@/platform/location', () => ({
  requestLocationAccess: () => mockMayLocate(),
  locate: () => mockLocate(),
}));

// The fake clock also moves with real time, so the timeout in `press` ends by itself, while a test
// can still jump ahead.
jest.useFakeTimers({ advanceTimers: true });

const changes: (GatheringPlace | null)[] = [];

/**
 * Hands the last change back as `value`, as a real form does, so that the next edit builds on it.
 */
function Form({ address }: { address?: string }) {
  const [place, setPlace] = useState<GatheringPlace | null>(null);
  const change = (next: GatheringPlace | null) => {
    changes.push(next);
    setPlace(next);
  };
  return <PlaceField lang="en" legacyAddress={address} onChange={change} value={place} />;
}

/**
 * Waits one timer turn after the tap, so that the storage or location promises it started have
 * settled and their result is rendered.
 */
async function press(name: string) {
  await fireEvent.press(screen.getByText(name));
  await act(async () => new Promise((resolve) => setTimeout(resolve)));
}

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

beforeEach(() => changes.splice(0));

test('a pin at the phone’s location replaces the address, and goes when the address changes', async () => {
  await render(<Form address="Old street" />);
  await type('Place name (optional)', 'Garden');
  expect(changes.at(-1)).toMatchObject({ label: 'Garden', address: 'Old street' });

  await press('Choose on map');
  // The refusal counts for one call only. The later answers stay in force, so the same button goes
  // through refusal, failed search and success.
  mockMayLocate.mockResolvedValueOnce(false);
  await press('My current location');
  screen.getByText(/Location permission is unavailable/);
  mockMayLocate.mockResolvedValue(true);
  mockLocate.mockRejectedValueOnce(new Error());
  await press('My current location');
  screen.getByText(/Could not find your location/);
  mockLocate.mockResolvedValue({ latitude: 31.95, longitude: 35.91 });
  await press('My current location');
  await press('Use this location');
  // A pin from the device has no address of its own, so withPin empties the old one but keeps the
  // label.
  expect(changes.at(-1)).toMatchObject({ label: 'Garden', address: '', latitude: 31.95 });
  screen.getByText('Map location selected: \u206631.95000, 35.91000\u2069');

  await type('Full address', 'N');
  expect(changes.at(-1)).toMatchObject({ address: 'N', latitude: null, longitude: null });
  screen.getByText(/the previous pin was removed/);
  // The pin is already gone at this second edit, so the edit brings no message and clears the last
  // one.
  await type('Full address', '');
  expect(screen.queryByText(/the previous pin was removed/)).toBeNull();
  await type('Place name (optional)', '');
  expect(changes.at(-1)).toBeNull();
});

const SHORT = 'https://maps.app.goo.gl/9JxX9Yb6eDkJ1tZ8A';
/**
 * Has 64 characters. With the name and street before it the text has 140, so cutAddress keeps the
 * link whole and leaves 120 - 64 - 1 = 55 for the words.
 */
const ROUTE = 'https://maps.apple.com/?saddr=52.0907,5.1214&daddr=31.95,35.9106';
const STREET = 'Queen Rania Al Abdullah Street 112, third floor, Amman 11181, Jordan';
// The group in each pattern catches the link that remains, which must equal the last column. In
// the row with the middle of the map, 35.908 is that middle and 35.9106 the place.
test.each([
  ['the name and street before it', `Lina’s ${STREET} ${SHORT}`, /^Lina’s Queen .* (\S+)$/, SHORT],
  [
    'the street within it',
    `https://maps.apple.com/place?address=${encodeURIComponent(STREET)}&coordinate=31.9500,35.9106&name=Home`,
    /^(.*)$/,
    'https://maps.google.com/?q=31.9500,35.9106',
  ],
  [
    'the middle of the map within it',
    `https://www.google.com/maps/place/${encodeURIComponent('بيت لينا')}/@31.95,35.908,17z/data=!3m1!4b1!4m6!3m5!8m2!3d31.95!4d35.9106`,
    /^(.*)$/,
    'https://maps.google.com/?q=31.95,35.9106',
  ],
  ['a start before the place', `Lina’s ${STREET} ${ROUTE}`, /^Lina’s Queen .* (\S+)$/, ROUTE],
  [
    'a start before the place, and too long',
    `${ROUTE}&t=m&name=${encodeURIComponent(STREET)}`,
    /^(.*)$/,
    'https://maps.google.com/?q=31.95,35.9106',
  ],
])(
  'the pasted link of a map app leads to the place, also with %s',
  async (_, pasted, form, link) => {
    await render(<Form />);
    await type('Full address', pasted);
    const { address } = changes.at(-1)!;
    expect(form.exec(address)?.[1]).toBe(link);
    expect(address.length).toBeLessThanOrEqual(120);
  },
);

test('a pin can be set by its coordinates', async () => {
  await render(<Form />);
  await press('Choose on map');
  // A latitude ends at 90, so 91 is refused.
  await type('Coordinates or full map link', '91, 35');
  await press('Use coordinates');
  screen.getByText(/Short links are not supported/);
  await type('Coordinates or full map link', ' 52.1 , 4.3 ');
  await press('Use coordinates');
  await press('Use this location');
  expect(changes.at(-1)).toMatchObject({ latitude: 52.1, longitude: 4.3 });
});

test('a place can be saved, changed, used again and deleted', async () => {
  await render(<Form />);
  await press('Save this address');
  screen.getByText('Write an address or select a valid pin first.');
  await type('Full address', 'Rainbow Street');
  await press('Save this address');
  screen.getByText('Address saved on this device for next time.');
  // The form now knows the id of the saved place, so the update replaces that entry. A second
  // entry would make getByText('Use address') fail below.
  await type('Full address', 'Rainbow Street 5');
  await press('Update saved address');
  await type('Full address', '');

  await press('Saved places');
  screen.getByText('Rainbow Street 5');
  await press('Use address');
  expect(changes.at(-1)).toMatchObject({ address: 'Rainbow Street 5' });
  await press('Saved places');
  await press('Delete');
  await press('Yes, delete');
  screen.getByText(/No saved places yet/);
  await press('Write address');
  screen.getByText('Save this address');
});

test('a double tap saves a new address only once, even a slow one', async () => {
  // Asks touchPause first, as a real touch would; if it claims the touch, the button is not
  // pressed.
  const tap = async (name: string) => {
    const touch = { nativeEvent: { pageX: 100, pageY: 500 } } as GestureResponderEvent;
    if (!touchPause.onStartShouldSetResponderCapture(touch)) await press(name);
  };
  await render(<Form />);
  await type('Full address', 'Rainbow Street');
  await press('Save this address');
  // The first save starts a pause too. After 1000 ms a tap counts again, but the one 450 ms after
  // the next save must be swallowed.
  jest.advanceTimersByTime(1000);
  await tap('Save as a new address');
  jest.advanceTimersByTime(450);
  await tap('Save as a new address');
  await press('Saved places');
  expect(screen.getAllByText('Use address')).toHaveLength(2);
});
