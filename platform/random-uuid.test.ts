import { uuid } from '@/contracts/fields';

import { randomUuid } from './random-uuid.web';

test('a browser’s identifiers are such as the service takes, each another', () => {
  const made = Array.from({ length: 100 }, randomUuid);
  expect(new Set(made).size).toBe(100);
  for (const id of made) expect(uuid.parse(id)).toBe(id);
});
