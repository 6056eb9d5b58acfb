/*
 * Renders two fields joined by `useNextField` and submits both in turn, counting the presses of
 * the button: only the last field may press it, and only with a real keyboard and an enabled
 * button.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { Field } from './kit';
import { useNextField } from './return-key';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outside variables only if
 * their names begin with `mock`.
 */
const mockDevice = { hasKeyboard: true };
jest.mock('@/platform/has-keyboard', () => ({
  // Read at each key press, so a case can change the device after the import.
  get hasKeyboard() {
    return mockDevice.hasKeyboard;
  },
}));

type FormProps = { busy?: boolean; onSend: () => void };

function Form({ busy = false, onSend }: FormProps) {
  const returnKey = useNextField(2, { disabled: busy, onPress: onSend });
  return (
    <>
      <Field {...returnKey(0)} label="Question" lang="en" />
      <Field {...returnKey(1)} label="Answer" lang="en" />
    </>
  );
}

const enter = (label: string) => fireEvent(screen.getByLabelText(label), 'submitEditing');

test.each([
  ['presses the button from the last field', {}, 1],
  ['does nothing while the button is disabled', { busy: true }, 0],
  ['only closes the keyboard on a phone', { hasKeyboard: false }, 0],
] as const)('the return key %s', (_, device, presses) => {
  const { busy, hasKeyboard } = { busy: false, hasKeyboard: true, ...device };
  mockDevice.hasKeyboard = hasKeyboard;
  const onSend = jest.fn();
  render(<Form busy={busy} onSend={onSend} />);
  enter('Question');
  expect(onSend).not.toHaveBeenCalled();
  enter('Answer');
  expect(onSend).toHaveBeenCalledTimes(presses);
});
