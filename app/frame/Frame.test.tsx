import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { DEFAULT_PROFILE } from '@/account/profile/device-profile';
import { INITIAL } from '@/app/root/state';
import { Text } from '@/packages/ui/text-views';

import { Frame } from './Frame';

test('a swipe that begins right after a tap can scroll the page', () => {
  render(
    <Frame
      language={{ lang: 'en' } as never}
      move={jest.fn()}
      onPull={jest.fn()}
      profile={DEFAULT_PROFILE}
      root={{ ...INITIAL, screen: 'ludo' }}
      scrollRef={{ current: null }}
    >
      <Text>Roll the dice</Text>
    </Frame>,
  );

  // This view takes the touches that are ignored. If Android had it, all of the swipe would go
  // there, and not to the page.
  let taker = screen.getByText('Roll the dice').parent;
  while (taker && !taker.props.onStartShouldSetResponderCapture) taker = taker.parent;
  expect(StyleSheet.flatten(taker?.props.style)).toMatchObject({ display: 'contents' });
});
