import { AVATAR_COUNT } from '@/contracts/avatars';
import { TEMPLATES } from '@/contracts/locales';

import {
  avatars,
  gameIconName,
  icons,
  isIconName,
  occasionArt,
  occasionBackground,
} from './pictures';

test('every picture comes from the file that its key names', () => {
  const file = (path: string) => ({ testUri: expect.stringMatching(`/${path}\\.webp$`) });
  for (const [key, icon] of Object.entries(icons)) expect(icon).toEqual(file(`icons/${key}`));
  for (const template of TEMPLATES) {
    expect(occasionArt[template]).toEqual(file(`backgrounds/bg-${template}`));
  }
  expect(avatars).toEqual(
    Array.from({ length: AVATAR_COUNT }, (_, index) =>
      file(`avatars/av-${String(index + 1).padStart(2, '0')}`),
    ),
  );
});

test('an unknown occasion has the background of an ordinary gathering', () => {
  for (const template of [undefined, null, '', 'wedding', 'constructor']) {
    expect(occasionBackground(template)).toBe(occasionArt.nuvra);
  }
  expect(occasionBackground('christmas')).toBe(occasionArt.christmas);
});

test('a game without an icon of its own gets the fallback icon', () => {
  expect(gameIconName('tawla')).toBe('ui-cards');
  expect(gameIconName('tawla', 'ui-dice')).toBe('ui-dice');
  expect(gameIconName('toString')).toBe('ui-cards');
  expect(gameIconName('color-cards', 'ui-cards')).toBe('game-color-cards');
});

test('a name from elsewhere is an icon only if the app has it', () => {
  expect(['ui-lock', 'tpl-christmas', 'constructor'].map(isIconName)).toEqual([true, false, false]);
});
