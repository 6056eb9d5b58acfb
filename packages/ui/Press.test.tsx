/*
 * Checks two rules of `Press` on phones: a dimmed button loses its shadow, and a finger that moved
 * too far does not press.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { Press } from './Press';

const shadow = { boxShadow: '0 8px 20px #000000' };

// An opacity of 0.5 is below 1, so the shadow is overridden with undefined. Without an opacity, 1
// is assumed and the shadow stays.
test.each([
  ['a dimmed button', [shadow, { opacity: 0.5 }], undefined],
  ['a usual one', shadow, shadow.boxShadow],
])('Android draws a button as a whole, without the rest of a shadow: %s', (_, style, drawn) => {
  render(<Press style={style} testID="button" />);
  const { needsOffscreenAlphaCompositing, style: shown } = screen.getByTestId('button').props;
  expect(needsOffscreenAlphaCompositing).toBe(true);
  expect(StyleSheet.flatten(shown).boxShadow).toBe(drawn);
});

// The finger starts at 100 and may move 40: 130 is 30 away and presses, 160 is 60 away and does
// not. The last one has another identifier, so its distance of 200 is not counted.
test.each([
  ['a finger that slips', { identifier: 0, pageX: 130 }, 1],
  ['a sideways swipe', { identifier: 0, pageX: 160 }, 0],
  ['a second finger, which comes up last', { identifier: 1, pageX: 300 }, 1],
])('a wide button is pressed, but not by a swipe: %s', (_, up, presses) => {
  const onPress = jest.fn();
  render(<Press onPress={onPress} testID="button" />);
  const button = screen.getByTestId('button');
  const currentTarget = { getBoundingClientRect: () => ({ x: 0, y: 0, width: 320, height: 50 }) };
  // `Press` remembers where a touch began only if `touches` has exactly one entry.
  const touch = { identifier: 0, pageX: 100, pageY: 20, touches: [{}] };
  fireEvent(button, 'touchStart', { currentTarget, nativeEvent: touch });
  fireEvent.press(button, { nativeEvent: { ...touch, ...up } });
  expect(onPress).toHaveBeenCalledTimes(presses);
});
