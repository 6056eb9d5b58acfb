const two = (number: number) => String(number).padStart(2, '0');

/** How the fields of a browser write a day and a time. */
export function dateInput(value: Date): Record<'date' | 'time', string> {
  return {
    date: `${value.getFullYear()}-${two(value.getMonth() + 1)}-${two(value.getDate())}`,
    time: `${two(value.getHours())}:${two(value.getMinutes())}`,
  };
}

/** Null while a date is still being typed: its first digits make a year long gone. */
export function withDate(value: Date, text: string): Date | null {
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number);
  if (year < 2000) return null;
  const changed = new Date(value);
  changed.setFullYear(year, month - 1, day);
  return changed;
}

export function withTime(value: Date, text: string): Date | null {
  if (text === '') return null;
  const [hour = 0, minute = 0] = text.split(':').map(Number);
  const changed = new Date(value);
  changed.setHours(hour, minute);
  return changed;
}
