import type { Moment } from '@/service/tables/game';

/** Returns 64 random hexadecimal digits, the form of seed that the card rules shuffle with. */
export const newSeed = ({ random }: Moment): string =>
  Array.from({ length: 64 }, () => Math.floor(random() * 16).toString(16)).join('');
