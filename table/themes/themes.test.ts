/*
 * Checks the finished themes together with the code that depends on their colours and ids:
 * contrast, large print and particles. Several tests go through every theme, so a new theme is
 * covered as soon as it is in the list, but the fixed totals have to be raised with it.
 */
import { LOCALES } from '@/contracts/locales';

import { AMBIENCE, ambienceFrames, ambienceLook, ambienceParticles } from './ambience';
import { TABLE_THEMES, tableTheme, THEME_IDS } from './themes';
import { contrast, wideFaceInks, widePrintSizes } from './wide-print';

const all = Object.values(TABLE_THEMES);

test('an unknown theme id gives the classic theme', () => {
  for (const id of THEME_IDS) expect(tableTheme(id).id).toBe(id);
  // "constructor" matters because every plain object inherits a property of that name, so a bare
  // lookup would find something that is not a theme.
  for (const id of ['', null, 3, 'Classic', 'classic ', 'constructor']) {
    expect(tableTheme(id)).toBe(TABLE_THEMES.classic);
  }
});

test('every theme has a name in each language, and colours in the format that the views need', () => {
  expect(all).toHaveLength(24);
  for (const { names, accent, room, felt, rim, face, plate } of all) {
    expect(LOCALES.every((lang) => names[lang].length > 0)).toBe(true);
    // Exactly six digits, since the room appends two more for opacity. The colours below may
    // already have eight.
    for (const base of [accent, room.base]) expect(base).toMatch(/^#[0-9A-F]{6}$/);
    const colors = [...felt.tint, ...rim.colors, rim.trim, face.bg, face.red, ...plate.bg];
    for (const color of colors) expect(color).toMatch(/^#[0-9A-F]{6}([0-9A-F]{2})?$/);
  }
  const rarities = ['basic', 'rare', 'epic', 'legend'].map(
    (rarity) => all.filter((theme) => theme.rarity === rarity).length,
  );
  expect(rarities).toEqual([8, 10, 3, 3]);
});

test('contrast is measured as for web pages', () => {
  // White on black is (1 + 0.05) / (0 + 0.05) = 21. The next line shows that "#" is optional and
  // that digits for opacity do not count.
  expect(contrast('#FFFFFF', '#000000')).toBeCloseTo(21);
  expect(contrast('FFFFFF00', '#000000')).toBeCloseTo(21);
  expect(contrast('#000000', '#FFFFFF')).toBe(contrast('#FFFFFF', '#000000'));
  expect(contrast('#4A4A4A', '#4A4A4A')).toBe(1);
});

test('large print fits the card and can be read in every theme', () => {
  expect(widePrintSizes(19, 15, 82)).toEqual({ rank: 29, pip: 26 });
  expect(widePrintSizes(13, 11, 62)).toEqual({ rank: 20, pip: 19 });
  // On a low card the height sets the limit: 38 - 8 leaves 30, so the rank gets floor(14.4) = 14
  // instead of 17, and the pip 30 - 14 - 4 = 12 instead of 15.
  expect(widePrintSizes(11, 9, 38)).toEqual({ rank: 14, pip: 12 });

  for (const { face } of all)
    expect(wideFaceInks(face)).toEqual({ red: face.red, black: face.black });
  // The grey has a contrast of only about 2.8 on white, below 4.5. Both inks are replaced, even
  // though the red is legible by itself.
  expect(wideFaceInks({ bg: '#FFFFFF', red: '#C00000', black: '#999999' })).toEqual({
    red: '#D22B1E',
    black: '#151A3F',
  });
});

test('the particles over a table are the same on every phone', () => {
  expect([ambienceParticles('classic'), ambienceParticles('derby')]).toEqual([[], []]);

  const rain = ambienceParticles('neon');
  expect(rain).toHaveLength(20);
  const { left, top, phase, size } = rain[0];
  // These digits pin down the hash, the generator and the order of the draws; a change to one of
  // them scatters the particles anew.
  expect([left, top, phase, size].map((value) => value.toFixed(6))).toEqual([
    '62.342893',
    '13.461593',
    '0.822427',
    '4.095665',
  ]);

  const bulbs = ambienceParticles('roof');
  expect(bulbs[1].left).toBeCloseTo(13.181818);
  expect(bulbs[1].top).toBeCloseTo(4.690395);
  expect(bulbs.at(-1)).toMatchObject({ left: 95 });
  expect([ambienceLook('roof'), ambienceLook('beirut')]).toMatchObject([
    { color: '#FFD27A' },
    { color: '#FF8A7A' },
  ]);
});

test('a particle is out of sight when it jumps back', () => {
  for (const kind of Object.values(AMBIENCE)) {
    if (!kind) continue;
    const frames = ambienceFrames(kind, 0, 500);
    expect([frames[0], frames.at(-1)]).toMatchObject([
      { at: 0, opacity: 0 },
      { at: 1, opacity: 0 },
    ]);
  }
});
