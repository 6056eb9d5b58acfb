import { fireEvent, screen } from '@testing-library/react-native';

export const button = (name: string | RegExp) => screen.getByRole('button', { name });
export const press = (name: string | RegExp) => fireEvent.press(button(name));

/** Whether a text is on the screen, ignoring the marks that set its direction. */
export const shown = (text: string): boolean =>
  screen.queryAllByText(text, {
    normalizer: (content) => content.replace(/[\u2066-\u2069]/g, '').trim(),
  }).length > 0;
