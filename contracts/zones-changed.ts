/**
 * Zones whose clocks follow a new law that phones without updates do not know. Each has a past day
 * on which a correct phone shows the same time there as in the second zone.
 */
const changes = new Map<string, readonly [day: string, sameTime: string]>([
  ['Asia/Amman', ['2023-01-15', 'Asia/Riyadh']],
  ['Asia/Damascus', ['2023-01-15', 'Asia/Riyadh']],
  // The clocks of Cairo and Athens only differ in April and for some days in March and October.
  ['Africa/Cairo', ['2023-07-15', 'Europe/Athens']],
]);

const asked = new Map<string, string>();

/**
 * Returns the zone to ask this device about: the given one, or the second zone if the device gets
 * the past day wrong. A future day would prove nothing, because laws change again and newer phones
 * learn of it first.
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
