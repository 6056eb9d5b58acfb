const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * An open form goes along with what is changed elsewhere, except for what has been edited in it: or
 * its user would take the change back without knowing. Each of `parts` is edited as a whole.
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
