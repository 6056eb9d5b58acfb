import { fireEvent, render, screen } from '@testing-library/react-native';

import { Text } from '@/packages/ui/ink';

import { PlayScreen } from './PlayScreen';

test('the next table stands there at once, as wide as the last one', () => {
  const table = (
    <PlayScreen bar={null} height={700} table={({ width }) => <Text>{`${width} wide`}</Text>} />
  );
  render(table);
  fireEvent(screen.root, 'layout', { nativeEvent: { layout: { width: 344, height: 700 } } });
  expect(screen.getByText('344 wide')).toBeVisible();
  screen.unmount();
  render(table);
  expect(screen.getByText('344 wide')).toBeVisible();
});
