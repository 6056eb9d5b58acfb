// Heads and shoulders on a canvas of 100, seen from the front, lit from above.

const ink = '#1D1733';

/**
 * Spans 30 to 70 across and 20 to 72 down, mirrored around x = 50. Hair, beards, hats, ears and
 * glasses are all placed against these edges, so a change here means redrawing them too.
 */
const face = 'M30 43C30 27 38 20 50 20S70 27 70 43C70 61 61 72 50 72S30 61 30 43Z';

/**
 * The path stays unfilled, because SVG would otherwise fill even an open curve with black.
 */
const line = (d: string, colour: string, width = 2) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * The circles carry no fill of their own and take the colour of the group around them, which lets
 * one helper serve hair, eyes, ears and cheeks.
 */
const circles = (places: [x: number, y: number, r: number][]) =>
  places.map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}"/>`).join('');

/** The parts of each hairstyle: first the hair behind the head, then the hair in front of it. */
const hairs = {
  none: ['', ''],
  short: [
    '',
    '<path d="M29 45C24 22 36 11 52 12 69 12 76 25 71 45 70 37 67 33 62 31 52 33 41 32 36 32 32 35 30 40 29 45Z"/>',
  ],
  quiff: [
    '',
    '<path d="M29 45C26 34 27 27 32 23 32 12 46 5 60 8 71 10 75 18 71 26 74 32 72 40 71 45 70 36 67 32 63 29 52 32 42 30 36 31 32 35 30 40 29 45Z"/>',
  ],
  parted: [
    '',
    '<path d="M29 46C23 24 34 10 51 11 70 11 77 26 71 46 71 37 69 32 64 28 54 32 45 30 40 23 38 30 30 35 29 46Z"/>',
  ],
  buzz: [
    '',
    '<path opacity=".82" d="M29.5 42C27 22 38 16 50 16S73 22 70.5 42C69 32 62 28 50 28S31 32 29.5 42Z"/>',
  ],
  curls: [
    '',
    circles([
      [31, 33, 7],
      [35, 23, 8],
      [44, 17, 8.5],
      [55, 16, 8.5],
      [65, 22, 8],
      [69, 33, 7],
      [44, 26, 6],
      [56, 26, 6],
    ]),
  ],
  fringe: [
    '',
    '<path d="M28 48C22 22 34 10 50 10S78 22 72 48C71 44 70 41 69 38L63 41 59 36 52 41 46 36 40 41 34 37C31 40 29 44 28 48Z"/>',
  ],
  thinning: [
    '',
    '<path d="M28 51C24 42 25 33 31 28 33 34 31 41 31 50ZM72 51C76 42 75 33 69 28 67 34 69 41 69 50Z"/>',
  ],
  long: [
    '<path d="M25 46C20 8 80 8 75 46 76 66 82 78 80 92H20C18 78 24 66 25 46Z"/>',
    '<path d="M28 50C23 26 34 12 50 12S77 26 72 50C70 38 62 32 50 22 38 32 30 38 28 50Z"/>',
  ],
  waves: [
    `<path d="M24 44C20 6 80 6 76 44L78 78H22Z"/>${circles([
      [24, 56, 8],
      [21, 70, 9],
      [24, 83, 8],
      [76, 56, 8],
      [79, 70, 9],
      [76, 83, 8],
    ])}`,
    '<path d="M28 50C20 26 34 11 52 11 70 11 79 27 72 50 71 40 66 36 58 33 49 30 43 26 41 21 39 32 30 38 28 50Z"/>',
  ],
  bob: [
    '<path d="M23 48C18 6 82 6 77 48 78 62 78 68 74 74H26C22 68 22 62 23 48Z"/>',
    '<path d="M27 56C20 24 34 11 50 11S80 24 73 56C72 46 71 40 69 36 58 38 42 38 31 36 29 40 28 46 27 56Z"/>',
  ],
  bun: [
    '<circle cx="50" cy="11" r="10"/>',
    '<path d="M28 47C23 26 34 14 50 14S77 26 72 47C70 37 62 29 50 28S30 37 28 47Z"/>',
  ],
  ponytail: [
    '<path d="M66 18C86 12 92 34 86 48 84 58 88 64 90 70 76 70 72 56 74 44Z"/>',
    '<path d="M28 48C22 24 34 11 51 11S78 24 72 48C71 38 66 33 60 27 48 34 34 34 28 48Z"/>',
  ],
  cloud: [
    circles([
      [50, 27, 26],
      [28, 36, 15],
      [72, 36, 15],
      [25, 52, 12],
      [75, 52, 12],
      [36, 20, 14],
      [64, 20, 14],
    ]),
    circles([
      [33, 30, 7],
      [42, 24, 7],
      [52, 23, 7],
      [61, 25, 7],
      [68, 31, 6],
    ]),
  ],
  braids: [
    circles([
      [25, 58, 7],
      [23, 69, 7],
      [23, 80, 6.5],
      [75, 58, 7],
      [77, 69, 7],
      [77, 80, 6.5],
    ]),
    '<path d="M27 54C20 26 34 11 50 11S80 26 73 54C70 40 62 34 50 21 38 34 30 40 27 54Z"/>',
  ],
  pixie: [
    '<path d="M26 46C22 10 78 10 74 46L72 58H28Z"/>',
    '<path d="M28 52C20 26 34 10 52 11 72 12 79 30 72 52 72 42 70 36 67 32 60 40 44 42 33 38 30 42 29 46 28 52Z"/>',
  ],
} as const;

/**
 * No colour is set here, since `bust` wraps the beard in the hair colour. It also paints the beard
 * before the mouth, so the shapes can run across the lips without hiding the smile.
 */
const beards = {
  stubble:
    '<path opacity=".32" d="M30.5 50C31 64 40 72 50 72S69 64 69.5 50C66 57 60 57 50 56S34 57 30.5 50Z"/>',
  full: '<path d="M29.5 46C30 68 39 78 50 78S70 68 70.5 46C68 56 61 57 50 56S32 56 29.5 46Z"/>',
  long: '<path d="M29.5 46C28 72 40 92 50 92S72 72 70.5 46C68 56 61 57 50 56S32 56 29.5 46Z"/>',
  goatee: '<path d="M41 59C42 54 58 54 59 59 59 70 56 76 50 76S41 70 41 59Z"/>',
  moustache:
    '<path d="M38 61C41 55 47 55 50 57 53 55 59 55 62 61 58 62 53 62 50 60.5 47 62 42 62 38 61Z"/>',
} as const;

/** Draw what is worn on the head, in one colour with trimmings in another. */
const hats = {
  // The crown comes first, so the brim and the button in the trim colour lie over its edge.
  cap: (colour: string, trim: string) =>
    `<path fill="${colour}" d="M27 35C25 14 38 8 50 8S75 14 73 35Z"/>
    <path fill="${trim}" d="M25 34C34 28 66 28 75 34 82 37 80 41 74 40 60 36 40 36 26 40 20 41 18 37 25 34Z"/><circle cx="50" cy="8.5" r="2.5" fill="${trim}"/>`,
  // The bobble spans y = 1 to 13 and is painted first, so the crown, whose top is at 7, hides its
  // lower half. The band from 28 to 38 covers the crown's lower edge.
  beanie: (colour: string, trim: string) =>
    `<circle cx="50" cy="7" r="6" fill="${trim}"/><path fill="${colour}" d="M27 34C24 14 38 7 50 7S76 14 73 34Z"/>
    <rect x="25" y="28" width="50" height="10" rx="5" fill="${trim}"/>`,
  // The cord runs from the middle of the top to 69 26, just inside the tassel, which starts at y =
  // 25, so the two join without a gap.
  tarboush: (colour: string, trim: string) =>
    `<path fill="${colour}" d="M30 34 35 10C43 7 57 7 65 10L70 34C58 29 42 29 30 34Z"/>
    ${line('M50 10C60 10 67 14 69 26', trim, 2.4)}<rect x="67" y="25" width="4.5" height="10" rx="2" fill="${trim}"/>`,
  // The cloth is a tile of 6 by 6 with a cross of trim colour, turned by 45 degrees so the weave
  // runs diagonally. The two bands over the forehead use `ink` whatever the trim is.
  keffiyeh: (colour: string, trim: string) =>
    `<pattern id="weave" width="6" height="6" patternUnits="userSpaceOnUse" patternTransform="rotate(45)">
      <rect width="6" height="6" fill="${colour}"/><path d="M0 3H6M3 0V6" stroke="${trim}" stroke-width="1.5"/></pattern>
    <path fill="url(#weave)" d="M50 8C26 8 22 27 23 46 24 62 17 78 12 96L36 86C30 68 30 52 31 38 40 27 60 27 69 38 70 52 70 68 64 86L88 96C83 78 76 62 77 46 78 27 74 8 50 8Z"/>
    ${line('M25 29C38 19 62 19 75 29M25 34.5C38 24.5 62 24.5 75 34.5', ink, 3.6)}`,
} as const;

/** A headscarf, whose folds lie under the chin. */
function scarf(colour: string, shade: string): [behind: string, front: string] {
  // The front piece has two outlines, and `evenodd` turns the inner one into a hole for the face.
  // That hole is 32.5 to 67.5 wide, narrower than the face, so the cloth overlaps its edges and
  // leaves no gap beside the cheeks.
  return [
    `<path fill="${colour}" d="M50 9C25 9 20 30 22 52 23 66 15 76 12 92H88C85 76 77 66 78 52 80 30 75 9 50 9Z"/>`,
    `<path fill="${colour}" fill-rule="evenodd" d="M50 9C25 9 20 30 22 52 20 78 32 93 50 93S80 78 78 52C80 30 75 9 50 9ZM50 25C62 25 67.5 34 67.5 46 67.5 60 60 71 50 71S32.5 60 32.5 46C32.5 34 38 25 50 25Z"/>
    ${line('M34 33C40 22 60 22 66 33', shade, 2.6)}
    ${line('M27 62C34 80 58 86 76 62M26 74C38 92 62 92 75 72', shade, 2.4)}`,
  ];
}

/**
 * Colours go straight into SVG attributes, so they must be valid SVG colours. Optional parts that
 * are left out draw nothing, except that the brows and the mouth have defaults.
 */
export type Person = {
  /**
   * Used by `portrait` only; `bust` leaves the background out.
   */
  ground: string;
  skin: string;
  cloth: string;
  /**
   * The colour also serves the beard and, without a scarf, the brows. A bald person with a grey
   * beard therefore needs the style `none` with grey, not a missing `hair`.
   */
  hair?: [style: keyof typeof hairs, colour: string];
  beard?: keyof typeof beards;
  /**
   * Painted over the hair in front without removing it, so a wide hairstyle still shows around the
   * hat.
   */
  hat?: [style: keyof typeof hats, colour: string, trim: string];
  /**
   * Covers the ears, so earrings under it are not seen.
   */
  scarf?: [colour: string, shade: string];
  glasses?: 'round' | 'square' | 'dark';
  earrings?: string;
  old?: boolean;
};

function eyewear(kind: 'round' | 'square' | 'dark'): string {
  // A round lens is 14.5 high, the same as its width, and a corner of 7.2 is almost half of that,
  // which makes it nearly a circle.
  const [height, corner] = { round: [14.5, 7.2], square: [12, 3], dark: [12, 5] }[kind];
  // The lenses run from 33 to 47.5 and from 52.5 to 67, leaving the 5 units that the bridge spans.
  // The eyes at 41 and 59 fall inside them.
  const lenses = [33, 52.5].map(
    (x) => `<rect x="${x}" y="41" width="14.5" height="${height}" rx="${corner}"/>`,
  );
  // The last two digits of `#FFFFFF30` are opacity, about 19%, so the eyes show through clear
  // lenses, while dark ones hide them.
  return `<g stroke="${ink}" stroke-width="2.4" fill="${kind === 'dark' ? ink : '#FFFFFF30'}">
    ${lenses.join('')}<path d="M47.5 46H52.5"/></g>`;
}

function features({ scarf, hair, old }: Person): string {
  // A scarf hides the hair, and without `hair` there is no colour to take, so both cases fall back
  // to a fixed brown.
  const brows = scarf || !hair ? '#3B2420' : hair[1];
  return `${old ? line('M40 33H60M42 29H58', '#3A142055', 1.2) : ''}
    ${line('M37 41.5C39 39.5 43 39.5 45 41M55 41C57 39.5 61 39.5 63 41.5', brows, 2.2)}
    <g fill="${ink}">${circles([
      [41, 47.5, 2.7],
      [59, 47.5, 2.7],
    ])}</g>
    ${line('M50 49C52 53 52 55 49 55', '#3A142055', 1.8)}`;
}

/**
 * Painted after the beard. Age changes the mouth from an open white smile to a single closed line.
 */
const smile = (old?: boolean) =>
  old
    ? line('M44 62C47 65 53 65 56 62', '#7A2A2A', 2.2)
    : '<path d="M43.5 61.5C47 63 53 63 56.5 61.5 55 67.5 45 67.5 43.5 61.5Z" fill="#fff"/>';

/** Draws a head and shoulders without the background, in a box of 100. */
export function bust(person: Person): string {
  const { skin, cloth, beard, hat, glasses, earrings, old } = person;
  // With no hair given, the style `none` still supplies two empty pieces, and `ink` becomes the
  // colour of any beard.
  const [style, colour] = person.hair ?? ['none', ink];
  // Each style holds exactly two pieces in the order behind, front, which this unpacking relies
  // on.
  const [hairBehind, hairInFront] = hairs[style].map((art) => `<g fill="${colour}">${art}</g>`);
  // Empty strings stand in for a missing scarf, so the template below doesn't print "undefined".
  const [scarfBehind, scarfInFront] = person.scarf ? scarf(...person.scarf) : ['', ''];

  // Later shapes cover earlier ones, so this order is the depth of the picture: back hair, neck,
  // clothes, face, features, front hair, scarf, hat and glasses. The neck starts at y = 60, under
  // the chin at 72, to avoid a seam.
  return `${hairBehind}${scarfBehind}
      <path fill="${skin}" d="M41 60H59V82H41Z"/><path fill="#3A142048" d="M41 64H59V72C54 78 46 78 41 72Z"/>
      <path fill="${cloth}" d="M0 104C4 86 24 80 40 77 43 84 57 84 60 77 76 80 96 86 100 104Z"/>
      <g fill="${skin}"><path d="${face}"/>${circles([
        [30, 48, 5],
        [70, 48, 5],
      ])}</g>
      ${
        earrings
          ? `<g fill="${earrings}">${circles([
              [29, 56, 2.8],
              [71, 56, 2.8],
            ])}</g>`
          : ''
      }
      <g fill="#F0503F" opacity=".2">${circles([
        [37, 56, 4.5],
        [63, 56, 4.5],
      ])}</g>
      ${beard ? `<g fill="${colour}">${beards[beard]}</g>` : ''}${features(person)}${smile(old)}
      ${hairInFront}${scarfInFront}${hat ? hats[hat[0]](hat[1], hat[2]) : ''}${glasses ? eyewear(glasses) : ''}`;
}

/**
 * Returns the content of an SVG without the `svg` element, in a box of 100. The figure grows by
 * 1.12 around the middle and sinks by 4, so the clothes' lower edge at 104 lands at 54 + 54 * 1.12
 * = 114.48, well below the picture.
 */
export const portrait = (person: Person) =>
  `<defs><radialGradient id="lamp" cy=".1" r="1"><stop stop-color="#fff" stop-opacity=".38"/>
    <stop offset=".6" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#1A1040" stop-opacity=".25"/></radialGradient></defs>
  <rect width="100" height="100" fill="${person.ground}"/><rect width="100" height="100" fill="url(#lamp)"/>
  <g transform="translate(50 54) scale(1.12) translate(-50 -50)">${bust(person)}</g>`;
