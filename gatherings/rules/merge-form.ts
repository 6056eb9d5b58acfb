const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** Returns the fields in which the form differs from what it began with. */
export function editedFields<Form extends object>(form: Form, before: Form): (keyof Form)[] {
  const fields = Object.keys({ ...before, ...form }) as (keyof Form)[];
  return fields.filter((field) => !isSame(form[field], before[field]));
}

/**
 * Returns the open form with what was changed elsewhere, because saving the form would otherwise
 * undo that. A field that the user has edited stays as it is, together with those that it belongs
 * to: `groups` names them.
 */
export function mergeForm<Form extends object>(
  form: Form,
  before: Form,
  now: Form,
  groups: readonly (readonly (keyof Form)[])[],
): Form {
  const edited = editedFields(form, before);
  const kept = groups.filter((group) => group.some((field) => edited.includes(field))).flat();
  const followed = { ...now };
  for (const field of [...edited, ...kept]) followed[field] = form[field];
  return followed;
}
