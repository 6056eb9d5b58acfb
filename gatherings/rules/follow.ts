const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * Returns the open form with what was changed elsewhere, because saving the form would otherwise
 * undo that. A group of fields (`parts`) that the user has edited stays as it is.
 */
export function follow<Form>(
  form: Form,
  before: Form,
  now: Form,
  parts: readonly (readonly (keyof Form)[])[],
): Form {
  const followed = { ...form };
  for (const part of parts) {
    if (!part.every((key) => isSame(form[key], before[key]))) continue;
    for (const key of part) followed[key] = now[key];
  }
  return followed;
}
