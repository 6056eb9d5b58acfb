import type { SoundName } from '@/audio/policy';

import type { ColorMoment } from './events';

type ColorSoundCue = { event: SoundName; key: string };

const SOUNDS: Record<Exclude<ColorMoment['kind'], 'play'>, SoundName> = {
  wild: 'contract',
  stack: 'double',
  skip: 'trick',
  reverse: 'trick',
  draw: 'deal',
  one: 'ready',
  caught: 'double',
  challenge: 'double',
};

/**
 * Returns nothing when an action card is played, because its effect usually has a sound. Otherwise
 * `colorSounds` adds the sound of an ordinary card.
 */
function colorSound(moment: ColorMoment): SoundName | undefined {
  if (moment.kind !== 'play') return SOUNDS[moment.kind];
  return moment.card.kind === 'number' ? 'play' : undefined;
}

const ACTIONS: readonly ColorMoment['kind'][] = ['skip', 'reverse', 'stack', 'wild'];

/** Returns the sounds for these moments, at most the newest `limit`. */
export function colorSounds(moments: readonly ColorMoment[], limit = 3): ColorSoundCue[] {
  const card = moments.some(({ kind }) => ACTIONS.includes(kind)) ? undefined : 'play';
  return moments
    .flatMap((moment) => {
      const event = colorSound(moment) ?? card;
      return event ? [{ event, key: `color:${moment.key}` }] : [];
    })
    .slice(-limit);
}
