/*
 * Describes the look of each table theme in English and defines the shape that the stories in the
 * other languages must have. A story is found by the id of its theme, and each of its fields
 * describes one aspect of the set. The card back, the card face and the plate have no field here,
 * because their descriptions are the same for every set and are kept in `partsShared` of the store
 * texts.
 */
import type { TableThemeId } from '@/contracts/table/themes';

/**
 * Every field is required, so a set without much to show still needs a text: the calm classic
 * table says “Calm, nothing drifting” for its atmosphere. The type is not exported; other modules
 * reach it through `ThemeStories`.
 */
type ThemeStory = {
  /** A short text that advertises the set. */
  pitch: string;
  /**
   * The surface that the cards are played on. It need not be cloth: the themes also have grass,
   * sand, obsidian and a frozen lake here, so the text should name the material itself.
   */
  felt: string;
  /**
   * The border round the surface, mostly given as a material with a detail, such as “Walnut with a
   * brass edge”.
   */
  rim: string;
  /**
   * The surroundings of the table. They can be outdoors or far from any building, as with the
   * reef, the volcano and the moon.
   */
  room: string;
  /** The atmosphere at the table, such as falling snow. */
  ambience: string;
  /** What happens when a trick is won. */
  win: string;
};

/**
 * The record has to be complete. When a theme id is added to the contract, each language fails to
 * compile until it has a story for it, and when an id is removed, the story left behind is an
 * error too. A lookup with a valid id therefore needs no fallback.
 */
export type ThemeStories = Record<TableThemeId, ThemeStory>;

/**
 * A pitch is written as one or more short sentences and ends with a full stop or an exclamation
 * mark. The other five texts are short captions without a mark at the end, and a new story should
 * keep to that so the sets look alike. None of the texts has a placeholder, so they can be shown
 * as they stand. The order of the themes in this object plays no part in a lookup by id.
 */
export const en: ThemeStories = {
  classic: {
    pitch: 'The table where every night started.',
    felt: 'Soft green felt',
    rim: 'Walnut with a brass edge',
    room: 'A cosy lounge under a brass lamp',
    ambience: 'Calm, nothing drifting',
    win: 'A mint ripple at the winner',
  },
  roof: {
    pitch: 'The whole city below you, the night up here.',
    felt: 'A plum rug from the old market',
    rim: 'Turquoise painted wood',
    room: 'A roof terrace between two plants',
    ambience: 'Bulbs glowing on a string',
    win: 'Fireworks over the roofs',
  },
  camp: {
    pitch: "Sand, tea and a fire that won't go out.",
    felt: 'Red wool, woven by hand',
    rim: 'Dark tent pole with a cream cord',
    room: 'A tent under the desert moon',
    ambience: 'Sparks rising from the fire',
    win: 'Embers that flare up',
  },
  derby: {
    pitch: 'Ninety minutes? This one goes to 31.',
    felt: 'Fresh grass, cut in stripes',
    rim: 'An LED board round the pitch',
    room: 'Floodlights over a full house',
    ambience: 'Only the crowd holding its breath',
    win: 'Confetti from the stands',
  },
  neon: {
    pitch: 'Cards that light up the street.',
    felt: 'Woven carbon',
    rim: 'Black lacquer with a neon edge',
    room: 'A wet street at two in the morning',
    ambience: 'Neon rain',
    win: 'A bolt through the table',
  },
  deep: {
    pitch: 'Hold your breath, play your ace.',
    felt: 'Rippled sand from the sea floor',
    rim: 'Mother-of-pearl',
    room: 'A reef below the waves',
    ambience: 'Bubbles on their way up',
    win: 'A burst of bubbles',
  },
  inferno: {
    pitch: 'For hands that are too hot to hold.',
    felt: 'Cooled obsidian',
    rim: 'Basalt with glowing cracks',
    room: 'A volcano that is wide awake',
    ambience: 'Embers in the air',
    win: 'A flame for the winner',
  },
  gold: {
    pitch: 'Quiet, heavy and very sure of itself.',
    felt: 'Black velvet',
    rim: 'Brushed gold',
    room: 'A hall from the golden twenties',
    ambience: 'Gold dust in the light',
    win: 'A ring of golden stars',
  },
  beirut: {
    pitch: 'The sea on one side, friends on the other.',
    felt: 'Crimson silk with leaves',
    rim: 'Dark lacquer',
    room: 'The corniche after sunset',
    ambience: 'Bulbs swinging in the breeze',
    win: 'Fireworks over the bay',
  },
  seaside: {
    pitch: 'Salt on your lips, hearts in your hand.',
    felt: 'Old blue sailcloth',
    rim: "Teak from a boat's deck",
    room: 'A pier below the lighthouse',
    ambience: 'Small lights over the water',
    win: 'A splash that misses nobody',
  },
  winter: {
    pitch: 'Snow outside, tea inside, your turn.',
    felt: 'A tartan blanket',
    rim: 'Pale pine',
    room: 'A cabin at the end of the path',
    ambience: 'Slow snow',
    win: 'Snowflakes bursting apart',
  },
  salon: {
    pitch: 'Jasmine, a fountain and a very old rivalry.',
    felt: 'Brocade with golden flowers',
    rim: 'Inlaid wood and mother-of-pearl',
    room: 'A courtyard in old Damascus',
    ambience: 'Jasmine petals drifting down',
    win: 'A mosaic that opens',
  },
  library: {
    pitch: 'Shh. Somebody is counting trumps.',
    felt: 'Green reading-desk leather',
    rim: 'Polished brass',
    room: 'Shelves up to the ceiling',
    ambience: 'Dust dancing in the lamplight',
    win: 'Pages flying off',
  },
  space: {
    pitch: 'Far from home, close to winning.',
    felt: 'A purple nebula',
    rim: "Plates from a ship's hull",
    room: 'A moon with a fine view',
    ambience: 'Stars that blink back',
    win: 'Comets crossing the table',
  },
  retro: {
    pitch: 'Insert coin. Play hearts.',
    felt: 'A glowing grid',
    rim: 'Arcade stripes',
    room: 'A sun that never quite sets',
    ambience: 'Pixel stars',
    win: 'The trick breaks into pixels',
  },
  candy: {
    pitch: 'Sweet to everyone, except in the last trick.',
    felt: 'Pink frosting with sprinkles',
    rim: 'A candy cane all the way round',
    room: 'Hills of sugar, clouds of cream',
    ambience: 'Sprinkles in the air',
    win: 'Sweets for the winner',
  },
  jungle: {
    pitch: 'Something is watching your cards.',
    felt: 'Deep green moss',
    rim: 'Bamboo poles',
    room: 'A path between giant leaves',
    ambience: 'Fireflies between the trees',
    win: 'Leaves whirling up',
  },
  train: {
    pitch: 'Next stop: one more game.',
    felt: 'Red plush from first class',
    rim: 'Mahogany',
    room: 'A night train through the mountains',
    ambience: 'Steam past the window',
    win: 'A puff of steam and a whistle',
  },
  sunset: {
    pitch: 'Stay until the sun is gone. Then one more.',
    felt: 'Warm beach sand',
    rim: 'Driftwood',
    room: 'Palms, a boat and an orange sky',
    ambience: 'The last light on the water',
    win: 'A slow golden glow',
  },
  ice: {
    pitch: 'Cool head, cold hands, clean trick.',
    felt: 'A frozen lake',
    rim: 'Frost on white wood',
    room: 'Northern lights over the peaks',
    ambience: 'Snow that takes its time',
    win: 'Ice breaking into shards',
  },
  steam: {
    pitch: 'Every gear turns for your next card.',
    felt: 'Worn leather with a seam',
    rim: 'Riveted copper',
    room: 'Behind the great clock',
    ambience: 'Steam from the pipes',
    win: 'Sparks from the gears',
  },
  carnival: {
    pitch: 'Roll up, roll up, and cut the cards!',
    felt: 'Violet velvet',
    rim: 'Red and white tent cloth',
    room: 'The fair after dark',
    ambience: 'Confetti all evening',
    win: 'Streamers from every side',
  },
  emerald: {
    pitch: 'A palace that plays cards after dinner.',
    felt: 'Green velvet with a gold line',
    rim: 'Golden filigree',
    room: 'A garden hall behind green curtains',
    ambience: 'Glints of gold',
    win: 'A shower of gems',
  },
  silver: {
    pitch: 'So bright you can see yourself win.',
    felt: 'Soft graphite',
    rim: 'Brushed silver',
    room: 'A hall of three mirrors',
    ambience: 'Little glints everywhere',
    win: 'Light running round the rim',
  },
};
