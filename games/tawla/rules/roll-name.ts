import type { Locale } from '@/contracts/locales';

/** The names in `singles` and `doubles` are ordered by die value, from 1 to 6. */
const arabic = {
  singles: ['يك', 'دو', 'سي', 'جهار', 'بنج', 'شيش'],
  doubles: ['هب يك', 'دوبارة', 'دوسي', 'دورجي', 'دبش', 'دوشيش'],
  sixFive: 'شيش بيش',
};
const latin = {
  singles: ['yak', 'du', 'si', 'jahar', 'banj', 'shesh'],
  doubles: ['hab yak', 'dobara', 'du si', 'dorji', 'dabash', 'du shesh'],
  sixFive: 'shesh besh',
};

/** Returns what tawla players call a roll; an empty text for dice that are not thrown yet. */
export function tawlaRollName(a: number, b: number, lang: Locale = 'ar'): string {
  const high = Math.max(a, b);
  const low = Math.min(a, b);
  if (low < 1 || high > 6) return '';
  const { singles, doubles, sixFive } = lang === 'ar' ? arabic : latin;
  if (high === low) return doubles[high - 1];
  return high === 6 && low === 5 ? sixFive : `${singles[high - 1]} ${singles[low - 1]}`;
}
