/*
 * Tests the browser's variant by its full path, against the `uuid` schema from the contracts.
 */
import { uuid } from '@/contracts/fields';

import { randomUuid } from './random-uuid.web';

test('the ids that a browser makes are all different, and valid for the service', () => {
  const made = Array.from({ length: 100 }, randomUuid);
  expect(new Set(made).size).toBe(100);
  for (const id of made) expect(uuid.parse(id)).toBe(id);
});
