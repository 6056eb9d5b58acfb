/*
 * Lets a developer hear the scenes and the effects, and change the audio settings next to them.
 * `SoundKit` supplies the `AudioProvider`, and `Sounds` below it sends what is pressed to the
 * audio object from `useAudio`.
 */
import { useState } from 'react';

import { AudioProvider, useAudio } from '@/audio/AudioProvider';
import { AudioPreferencesPanel } from '@/audio/AudioSettings';
import { SOUND_NAMES } from '@/audio/policy';
import { QuickMute } from '@/audio/QuickMute';
import type { Locale } from '@/contracts/locales';
import { GameChoices } from '@/games/kit/ui';

import { SampleGroup } from './SampleGroup';

const SCENES = ['menu', 'trix', 'tarneeb'] as const;

/**
 * The generic parameter keeps the exact names, so `onChange` passes a known scene or sound and not
 * just a string.
 */
const options = <Name extends string>(names: readonly Name[]) =>
  names.map((name) => ({ value: name, label: name }));

/**
 * `audio` may be absent, hence the optional calls: the choice still moves then, but without a
 * sound. Effects have a value of null, since a sound that was played does not stay chosen.
 */
function Sounds({ lang }: { lang: Locale }) {
  const audio = useAudio();
  const [scene, setScene] = useState<(typeof SCENES)[number]>('menu');
  return (
    <>
      <SampleGroup name="Scenes">
        <GameChoices
          lang="en"
          onChange={(next) => {
            // `arm` comes before the scene and runs inside the press, because browsers let sound
            // start only after the user has acted. The menu belongs to no game and passes null,
            // while "trix" is sent both as the game and as the last argument.
            setScene(next);
            audio?.arm();
            if (next === 'menu') audio?.scene(null, 'menu');
            else audio?.scene(next, 'playing', next);
          }}
          options={options(SCENES)}
          value={scene}
        />
        <QuickMute lang={lang} />
      </SampleGroup>
      <SampleGroup name="Effects">
        <GameChoices
          lang="en"
          onChange={(sound) => audio?.emit(sound)}
          options={options(SOUND_NAMES)}
          value={null}
        />
      </SampleGroup>
      <AudioPreferencesPanel lang={lang} />
    </>
  );
}

/**
 * The provider has to be a component above `Sounds`: a hook cannot read a context that its own
 * component renders.
 */
export function SoundKit({ lang }: { lang: Locale }) {
  return (
    <AudioProvider>
      <Sounds lang={lang} />
    </AudioProvider>
  );
}
