import { joinNames, shownInRow, shownNames, shownTeamName } from './names';

test('several names become one label', () => {
  expect(joinNames([' Amal ', ' ', 'Basel', 'Carla'], 'en')).toBe('Amal & Basel & Carla');
  expect(joinNames(['أمل', 'باسل'], 'ar')).toBe('أمل وباسل');
  expect(joinNames([], 'fr')).toBe('');
});

test('on the screen, each name keeps its own direction, and blank names are left out', () => {
  expect(shownNames(['Lina', ' ', 'Omar'], 'ar')).toBe(
    '\u200f\u2068Lina\u2069 و\u200f\u2068Omar\u2069',
  );
  expect(shownNames(['Lina', 'ليلى'], 'de')).toBe('Lina & \u200e\u2068ليلى\u2069');
  expect(shownInRow(['Lina', 'ليلى'], 'de')).toBe('Lina\u00a0· \u200e\u2068ليلى\u2069');
});

test('a team named after its players shows them in their order, also in another language', () => {
  expect(shownTeamName('Omar وRania', 'ar')).toBe(shownNames(['Omar', 'Rania'], 'ar'));
  expect(shownTeamName('عمر وليد & Rania', 'de')).toBe(shownNames(['عمر وليد', 'Rania'], 'de'));
});
