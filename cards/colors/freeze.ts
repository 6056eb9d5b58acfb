const { freeze: close, isFrozen, values } = Object;
const { isArray } = Array;

/**
 * Freezes a record and everything in it. Parts that are already frozen are not searched any
 * further.
 */
export function deepFreeze<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null || isFrozen(value)) return value;
  const parts: unknown[] = isArray(value) ? value : values(value);
  for (let index = 0; index < parts.length; index += 1) {
    if (typeof parts[index] === 'object') deepFreeze(parts[index]);
  }
  return close(value);
}
