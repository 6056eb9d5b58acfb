import { MAX_NAME } from '@/scorebook/engine/names';

/** A name from elsewhere, as long as a sheet can take it. */
export const cutName = (name: string): string =>
  Array.from(name.trim()).slice(0, MAX_NAME).join('').trim();
