import { render, screen } from '@testing-library/react-native';

import type { XoSnapshot } from './record';
import { newXo } from './rules';
import { XoPlayers } from './XoPlayers';

test('the score of player O without a win does not look like two rings', () => {
  const roster = ['Rima', 'Sami'].map((name, face) => ({ id: name, name, face }));
  const series = { roster, game: { ...newXo(), scores: [2, 0] } } as unknown as XoSnapshot;
  render(<XoPlayers lang="en" series={series} />);
  // The mark is drawn as on the board: in letters it would read "O · 0".
  expect(screen.getByLabelText('O · 0')).toHaveTextContent(/^·0$/);
  expect(screen.getByLabelText('X · 2')).toHaveTextContent(/^·2$/);
});
