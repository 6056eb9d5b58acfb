/*
 * Checks how a place is validated, which link leads guests to it, and how coordinates are read
 * from typed text or a copied link. The tables pair each input with its expected outcome,
 * including links that merely resemble those of a map app. The last tests cover the input and the
 * answers of the place search.
 */
import { splitAddress } from './map-link';
import { coordinatesFromText, directionsUrl, gatheringPlace } from './place';
import { placeSearchInput, placeSearchResult } from './place-search';

/**
 * Valid by its pin alone, since the address is empty; the tests below spread their changes over
 * it.
 */
const place = { label: '', address: '', latitude: 52.1, longitude: 4.3, instructions: '' };
const unpaired = 'coordinates must be paired';
const nowhere = 'address or pin required';

// Without its latitude the base place breaks both rules, as its address is empty too. Without its
// longitude it breaks only the pairing, because the second rule looks at the latitude. An address
// of spaces is trimmed to nothing first.
test.each<[object, string[]]>([
  [{}, []],
  [{ latitude: 90, longitude: -180 }, []],
  [{ latitude: null, longitude: null, address: 'Main street' }, []],
  [{ latitude: null, longitude: null, address: '  ' }, [nowhere]],
  [{ longitude: null }, [unpaired]],
  [{ latitude: null }, [unpaired, nowhere]],
])('a place with %j has the errors %j', (change, messages) => {
  const issues = gatheringPlace.safeParse({ ...place, ...change }).error?.issues ?? [];
  // The empty path shows that an error belongs to the place as a whole. The lists must also have
  // the same length, so an extra error fails the test.
  expect(issues).toMatchObject(messages.map((message) => ({ message, path: [] })));
});

test.each([{ latitude: 90.0001 }, { longitude: -Infinity }, { label: undefined }])(
  'a place with %j is refused',
  (change) => expect(gatheringPlace.safeParse({ ...place, ...change }).success).toBe(false),
);

test('directions lead to the pin, or to the address if the pin is incomplete', () => {
  const directions = 'https://www.google.com/maps/dir/?api=1&destination=';
  const addressed = { ...place, address: 'Straße 1, Köln' };
  expect(directionsUrl(addressed)).toBe(`${directions}52.1%2C4.3`);
  // Half a pin counts as none, although the longitude is still set.
  expect(directionsUrl({ ...addressed, latitude: null })).toBe(
    `${directions}Stra%C3%9Fe%201%2C%20K%C3%B6ln`,
  );
  expect(directionsUrl(place, 'apple')).toBe('https://maps.apple.com/?daddr=52.1%2C4.3');
});

const SHORT = 'https://maps.app.goo.gl/9JxX9Yb6eDkJ1tZ8A';
// Each row holds the address, the link expected from it, and the text left beside that link. Null
// means that the link is the address itself, unchanged.
test.each([
  [SHORT, SHORT, ''],
  [`Lina (${SHORT}).`, SHORT, 'Lina'],
  [`بيت لينا: «${SHORT}»، الطابق 2`, SHORT, 'بيت لينا · الطابق 2'],
  // What the app's field makes of lines that were copied from a map app.
  [`Home 📍 Amman ${SHORT}الطابق`, SHORT, 'Home 📍 Amman · الطابق'],
  [`(2nd floor) *${SHORT}* (left)`, SHORT, '(2nd floor) · (left)'],
  ['https://www.google.com/maps/place/Home/@31.95,-35.9,17z', null, ''],
  ['https://maps.google.com/?q=31.95,-35.9', null, ''],
  ['https://maps.apple.com/place?q=Home', null, ''],
  ['HTTPS://waze.com/ul/hsv8wp', 'https://waze.com/ul/hsv8wp', ''],
])('guests reach the map in the address %j', (address, link, text) => {
  const written = { ...place, address, latitude: null, longitude: null };
  expect(directionsUrl(written)).toBe(link ?? address);
  expect(splitAddress(address).text).toBe(text);
  // A complete pin takes precedence over a link in the address.
  expect(directionsUrl({ ...place, address })).toContain('52.1%2C4.3');
});

// A map host counts only as the exact host of an https link, not as a prefix, a user name or part
// of a path, and paths that forward to another site do not count either. `constructor` is a name
// that plain objects inherit, so finding it in a lookup must not make it a known host.
test.each([
  'https://www.google.com/url?q=https://elsewhere.test/maps',
  'https://www.google.com/maps/url?q=https://elsewhere.test',
  'https://maps.google.com/local_url?q=https://elsewhere.test',
  'https://maps.app.goo.gl/?link=https://elsewhere.test',
  'https://maps.app.goo.gl.elsewhere.test/9JxX9',
  'https://www.google.com@elsewhere.test/maps/place/Home',
  'https://elsewhere.test/maps.app.goo.gl/9JxX9',
  'http://maps.app.goo.gl/9JxX9',
  'https://constructor/',
])('the address %j is no link to a map', (address) => {
  const written = { ...place, address, latitude: null, longitude: null };
  // An address that is no map link is encoded as the destination to search for.
  expect(directionsUrl(written)).toContain(encodeURIComponent(address));
  expect(splitAddress(address).text).toBe(address);
});

const found = { latitude: 31.95, longitude: -35.9 };
// In a link, the first parameter that is not empty decides: an empty `q` gives way to `ll`, but
// `q=Home` hides both `ll` and the pair after "@", and is no pair itself. Plain text must be
// exactly two numbers within range, so "31,35,7" and "91,0" give null.
test.each([
  ['31.95,-35.9', found],
  ['  31.95 ,  -35.9 ', found],
  ['٣١٫٩٥، -٣٥٫٩', found],
  ['https://www.google.com/maps/place/Home/@31.95,-35.9,17z/data=x', found],
  ['HTTPS://maps.google.com/?q=&ll=31.95,-35.9', found],
  ['https://maps.apple.com/?q=Home&ll=31.95,-35.9', null],
  ['https://www.google.com/maps/@31.95,-35.9,17z?q=Home', null],
  ['https://google.com/maps', null],
  ['https://elsewhere.test/@31.95,-35.9', null],
  ['http://www.google.com/maps/@31.95,-35.9', null],
  ['https://', null],
  ['+31.95,-35.9', null],
  ['31.95', null],
  ['31.,35', null],
  ['31,35,7', null],
  ['91,0', null],
  ['0,-181', null],
])('the coordinates in %j are %j', (text, coordinates) => {
  expect(coordinatesFromText(text)).toEqual(coordinates);
});

test('a search needs at least three characters, and is for the Netherlands by default', () => {
  expect(placeSearchInput.parse({ query: ' Dam ' })).toEqual({
    query: 'Dam',
    locale: 'ar',
    scope: 'nl',
  });
  // The length counts after trimming: four characters with the spaces, but only two without.
  expect(placeSearchInput.safeParse({ query: ' Da ' }).success).toBe(false);
  expect(placeSearchInput.safeParse({ query: 'Dam', limit: 5 }).success).toBe(false);
});

const hit = { id: '1', address: 'Dam 1', latitude: 52, longitude: 4 };
// A Dutch answer from "photon" fails even without results. Five candidates are the most that fit,
// and a country needs exactly two capital letters.
test.each([
  ['nl', 'pdok', [hit], true],
  ['nl', 'photon', [], false],
  ['world', 'mixed', Array(5).fill({ ...hit, source: 'photon', country: 'NL' }), true],
  ['world', 'mixed', Array(6).fill(hit), false],
  ['world', 'photon', [{ ...hit, country: 'nl' }], false],
  ['world', 'photon', [{ ...hit, country: 'NLD' }], false],
  ['space', 'photon', [], false],
])(
  'results for the scope "%s" from "%s" with %j are valid: %s',
  (scope, provider, results, valid) => {
    expect(placeSearchResult.safeParse({ scope, provider, results }).success).toBe(valid);
  },
);
