import { splitAddress } from '@/contracts/map-link';
import { cutName } from '@/contracts/names';

/** The service accepts no longer address. */
const LONGEST = 120;
/**
 * The pair in a link that stands for the place, and the one for the middle of the map around it. The
 * link of a route also has the coordinates of its start, as `saddr`.
 */
const COORDINATES = [
  /!3d(-?[\d.]+)!4d(-?[\d.]+)/,
  /(?:[?&](?!saddr)\w+=|@)(-?\d+\.\d+)(?:,|%2C)(-?\d+\.\d+)/i,
];

/**
 * Cuts an address that is too long, if possible not inside the link of a map app: what is left of
 * that could lead guests to another place.
 */
export function cutAddress(address: string): string {
  if (address.length <= LONGEST) return address;
  const { text, mapLink } = splitAddress(address);
  if (!mapLink) return cutName(address, LONGEST);
  const link = mapLink.length <= LONGEST ? mapLink : shortLink(mapLink);
  const space = LONGEST - link.length - 1;
  return space > 0 ? `${cutName(text, space)} ${link}`.trim() : link.slice(0, LONGEST);
}

function shortLink(mapLink: string): string {
  const [, latitude, longitude] = COORDINATES.map((pair) => pair.exec(mapLink)).find(Boolean) ?? [];
  return latitude ? `https://maps.google.com/?q=${latitude},${longitude}` : mapLink;
}
