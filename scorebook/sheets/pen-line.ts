const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;

/** One of the lines for each day; the next one comes at midnight where the phone is. */
export function penLine(lines: readonly string[], date: Date): string {
  const local = date.getTime() - date.getTimezoneOffset() * MINUTE_MS;
  return lines.at(Math.floor(local / DAY_MS) % lines.length) ?? '';
}
