const two = (number: number) => String(number).padStart(2, '0');

/** Writes a day and a time in the format of a browser's input fields. */
export function dateInput(value: Date): Record<'date' | 'time', string> {
  return {
    date: `${value.getFullYear()}-${two(value.getMonth() + 1)}-${two(value.getDate())}`,
    time: `${two(value.getHours())}:${two(value.getMinutes())}`,
  };
}

/**
 * Returns `value` with the typed day; null while a part is missing, or while the year is still
 * being typed, such as 0202 for 2026. A year of two digits, such as 0026, is one of this century.
 */
export function withDate(value: Date, text: string): Date | null {
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number);
  if (text === '' || (year >= 100 && year < 2000)) return null;
  const changed = new Date(value);
  changed.setFullYear(year < 100 ? 2000 + year : year, month - 1, day);
  return changed;
}

export function withTime(value: Date, text: string): Date | null {
  if (text === '') return null;
  const [hour = 0, minute = 0] = text.split(':').map(Number);
  const changed = new Date(value);
  changed.setHours(hour, minute);
  return changed;
}
