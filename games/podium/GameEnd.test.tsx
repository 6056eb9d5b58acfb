/*
 * Checks that ScoreList puts the highest score first and words the points correctly in Arabic and
 * German.
 */
import { render, screen } from '@testing-library/react-native';

import type { Locale } from '@/contracts/locales';

import { ScoreList } from './GameEnd';

test.each<[Locale, string[]]>([
  ['ar', ['42 نقطة', '3 نقاط', 'نقطة وحدة']],
  ['de', ['42 Punkte', '3 Punkte', '1 Punkt']],
])('the final scores are sorted, each with the right form of "points" in "%s"', (lang, told) => {
  render(<ScoreList inPoints lang={lang} players={['Lina', 'Omar', 'Rima']} scores={[1, 42, 3]} />);
  // The Arabic singular contains no digit, so the pattern also accepts its first word.
  expect(screen.getAllByText(/^(\d|نقطة)/).map(({ props }) => props.children)).toEqual(told);
});
