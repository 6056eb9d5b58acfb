const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * Brings what was changed elsewhere into an open form, except where the form has been edited:
 * otherwise its user would undo the change without knowing. Each of `parts` is a group of fields
 * that are edited together.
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
