/*
 * Walks through the whole wizard as a host would, with the real steps and draft; only the date
 * picker and the hub's callbacks are replaced. It is one long path, in which each press builds on
 * the state that the earlier ones left.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { CreateNuvraSteps } from './CreateNuvraSteps';

jest.mock('@/gatherings/kit/DatePicker', () => ({ DatePicker: () => null }));

const calls = { onStep: jest.fn(), onLeave: jest.fn(), onSend: jest.fn(async () => true) };

const wizard = (props: Partial<ComponentProps<typeof CreateNuvraSteps>> = {}) => (
  <CreateNuvraSteps
    {...calls}
    backRequest={0}
    busy={false}
    feedback={null}
    lang="en"
    profileName=" Rana "
    {...props}
  />
);

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('the host goes from the occasion to the invitation, and back with the phone’s back key', async () => {
  const { rerender } = await render(wizard());
  // The form appears only once the draft is loaded, so pending work gets a turn before the first
  // press.
  await act(async () => new Promise((resolve) => setTimeout(resolve)));

  await press('Your own occasion');
  await press('Next');
  screen.getByText("Write the occasion's name.\nGive the gathering a name.");
  await fireEvent.changeText(screen.getByLabelText('What’s the occasion?'), 'Farewell');
  // Another occasion and back again: the typed name must survive this, as "Farewell · Last
  // evening" shows later.
  await fireEvent.press(screen.getByRole('radio', { name: 'BBQ' }));
  await press('Your own occasion');
  await fireEvent.changeText(screen.getByLabelText('Give it a name'), 'Last evening');
  expect(screen.queryByRole('alert')).toBeNull();
  await press('Next');
  await fireEvent.press(screen.getByRole('radio', { name: 'Online' }));
  await fireEvent.changeText(screen.getByLabelText('Your city'), 'Amman');
  await press('Next');
  screen.getByText('Farewell · Last evening');
  // One call for each of the three steps; the refused first press on `Next` adds none.
  expect(calls.onStep).toHaveBeenCalledTimes(3);

  // A press while the hub is busy is dropped, not kept for later: the next count goes back one
  // step only, from 3 to 2.
  await rerender(wizard({ backRequest: 1, busy: true }));
  screen.getByText('Preparing the invitation…');
  await rerender(wizard({ backRequest: 2 }));
  screen.getByText('Step 2 of 3 · Time and place');
  await rerender(wizard({ backRequest: 3 }));
  expect(calls.onLeave).not.toHaveBeenCalled();
  // Step 1 has no step before it, so this press leaves the wizard.
  await rerender(wizard({ backRequest: 4 }));
  expect(calls.onLeave).toHaveBeenCalledTimes(1);

  await press('Next');
  await press('Next');
  await press('Send the invitation');
  expect(calls.onSend).toHaveBeenCalledWith(
    expect.objectContaining({
      name: 'Last evening',
      template: 'nuvra',
      occasionLabel: 'Farewell',
      hostName: 'Rana',
      timezone: 'Asia/Amman',
      placeKind: 'online',
      roomOpensMinutes: 30,
    }),
  );
});
