/*
 * Checks the status beside the player count in a lobby: three players still leave the table
 * waiting, and the fourth makes it ready to start.
 */
import { render, screen } from '@testing-library/react-native';

import { table } from '@/gatherings/test-gatherings';

import { TableLine } from './TableLine';

test('a table waits for players only until all chairs are taken', () => {
  render(<TableLine lang="en" table={table({ playerCount: 3 })} />);
  expect(screen.getByText('3 players · Waiting for players')).toBeOnTheScreen();
  screen.rerender(<TableLine lang="en" table={table({ playerCount: 4 })} />);
  expect(screen.getByText('4 players · Ready to start')).toBeOnTheScreen();
});
