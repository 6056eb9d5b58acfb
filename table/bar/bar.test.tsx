/*
 * Renders the bar and the team scores and checks what a user can see, press or hear from a screen
 * reader.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { TeamScores } from './scores';
import { TableBar } from './TableBar';

const nothing = () => undefined;

test('the title opens the rules where there are any, else it is a heading', () => {
  const onTitle = jest.fn();
  const bar = { rtl: false, menuLabel: 'Menu', onMenu: nothing, title: 'Queens' };
  render(<TableBar {...bar} onTitle={onTitle} titleHint="Rules" />);
  // Matched by a pattern, because the text on the screen may carry a direction mark beside the
  // title.
  fireEvent.press(screen.getByText(/Queens/));
  expect(onTitle).toHaveBeenCalled();
  screen.rerender(<TableBar {...bar} />);
  expect(screen.getByRole('heading')).toBeTruthy();
  // The one button left is the menu button.
  expect(screen.getAllByRole('button')).toHaveLength(1);
});

test('a long title, or one beside the sound button, is written smaller', () => {
  const size = (title: string, audio?: true) => {
    // An empty fragment is enough to count as an audio button, since only its presence matters for
    // the size.
    render(<TableBar audio={audio && <></>} menuLabel="" onMenu={nothing} rtl title={title} />);
    const { fontSize } = StyleSheet.flatten(screen.getByText(new RegExp(title)).props.style);
    // Unmounted each time, so that the next search does not find an earlier title.
    screen.unmount();
    return fontSize;
  };
  // With the mark that sets its direction, a title is one letter longer.
  expect([size('Ten lettrs'), size('Elevenlettr'), size('Short', true)]).toEqual([19, 17, 17]);
});

test('the scores tell who plays for whom', () => {
  const us = { label: 'Us', value: 12, names: 'Salma · Ziad' };
  const them = { label: 'Them', value: -9 };
  render(<TeamScores note="31" rtl={false} them={them} us={us} />);
  const strip = screen.getByRole('button', { name: 'Us 12 (Salma · Ziad) · Them -9 · 31' });
  // The number on the screen has a true minus sign between direction marks, while the name for
  // screen readers has a plain hyphen.
  expect(screen.getByText('\u2066\u22129\u2069')).toBeTruthy();

  fireEvent.press(strip);
  // Pressing puts the names in place of the label "Us". The other side has no names and keeps its
  // label.
  expect(screen.queryByText(/Us/)).toBeNull();
  expect(screen.getByText(/Them/)).toBeTruthy();

  // With no names on either side there is nothing to switch to.
  screen.rerender(<TeamScores rtl={false} them={them} us={{ label: 'Us', value: 1 }} />);
  expect(screen.getByRole('button')).toBeDisabled();
});
