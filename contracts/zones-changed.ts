/**
 * Zones whose clocks follow a new law that phones without updates have never heard of, each with a
 * past day on which another zone must show the same time.
 */
const changes = new Map<string, readonly [day: string, sameTime: string]>([
  ['Asia/Amman', ['2023-01-15', 'Asia/Riyadh']],
  ['Asia/Damascus', ['2023-01-15', 'Asia/Riyadh']],
  // Apart from April and the last days of October.
  ['Africa/Cairo', ['2023-07-15', 'Europe/Athens']],
]);

const asked = new Map<string, string>();

/**
 * The zone to ask this device for: the given one, unless the device gets a day wrong that is long
 * known. A coming day would tell nothing: laws change again, and newer phones know it first.
 */
export function zoneToAsk(zone: string): string {
  const change = changes.get(zone);
  if (!change) return zone;
  const known = asked.get(zone) ?? tried(zone, ...change);
  asked.set(zone, known);
  return known;
}

function tried(zone: string, day: string, sameTime: string): string {
  const [own, right] = [zone, sameTime].map((timeZone) =>
    new Intl.DateTimeFormat('en', { hour: 'numeric', timeZone }).format(new Date(day)),
  );
  return own === right ? zone : sameTime;
}
