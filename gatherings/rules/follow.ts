const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * Returns an open form with what was changed elsewhere, or saving the form would undo that. Each of
 * `parts` is a group of fields, and stays as it is if the user has edited one of them.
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
