const { freeze: close, isFrozen, values } = Object;
const { isArray } = Array;

/** Makes a record and all that it holds unchangeable. What is frozen already is left alone. */
export function deepFreeze<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null || isFrozen(value)) return value;
  const parts: unknown[] = isArray(value) ? value : values(value);
  for (let index = 0; index < parts.length; index += 1) {
    if (typeof parts[index] === 'object') deepFreeze(parts[index]);
  }
  return close(value);
}
