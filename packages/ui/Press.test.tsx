import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { Press } from './Press';

const shadow = { boxShadow: '0 8px 20px #000000' };

test.each([
  ['a dimmed button', [shadow, { opacity: 0.5 }], undefined],
  ['a usual one', shadow, shadow.boxShadow],
])('Android draws a button as a whole, without the rest of a shadow: %s', (_, style, drawn) => {
  render(<Press style={style} testID="button" />);
  const { needsOffscreenAlphaCompositing, style: shown } = screen.getByTestId('button').props;
  expect(needsOffscreenAlphaCompositing).toBe(true);
  expect(StyleSheet.flatten(shown).boxShadow).toBe(drawn);
});
