import type { z } from 'zod';

/** One part of a record and what to put there: ['players.0.name', 'سلمى']. */
export type Change = [path: string, value: unknown];

/** Returns a copy with one part changed, or removed if the value is undefined. */
export function withChange<Value extends object>(record: Value, [path, value]: Change): Value {
  const copy = JSON.parse(JSON.stringify(record));
  const keys = path.split('.');
  const last = keys.pop()!;
  const parent = keys.reduce((part, key) => part[key], copy);
  if (value === undefined) delete parent[last];
  else parent[last] = value;
  return copy;
}

/**
 * Expects the record to be valid, and each change alone to make it invalid, with one issue at the
 * changed part.
 */
export function expectRefusals(schema: z.ZodType, record: object, changes: Change[]): void {
  expect(schema.safeParse(record).error).toBeUndefined();
  const issues = changes.map((change) => {
    const { error } = schema.safeParse(withChange(record, change));
    return error?.issues.map(({ path }) => path.join('.')).join() ?? `${change[0]} was accepted`;
  });
  expect(issues).toEqual(changes.map(([path]) => path));
}
