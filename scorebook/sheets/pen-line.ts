const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;

/** Returns the line of the day. It changes at midnight in the phone's time zone. */
export function penLine(lines: readonly string[], date: Date): string {
  const local = date.getTime() - date.getTimezoneOffset() * MINUTE_MS;
  return lines.at(Math.floor(local / DAY_MS) % lines.length) ?? '';
}
