import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { partyCopy } from '@/words/party';

import { useStartedBefore } from './GameIdentity';
import { GameButton } from './ui';

type StartGameProps = { lang: Locale; disabled?: boolean; onPress: () => void };

/**
 * The button at the end of a setup. After a game, everything is still filled in, so the page opens
 * where the next game starts.
 */
export function StartGame({ lang, disabled, onPress }: StartGameProps) {
  const [startedBefore, setStarted] = useStartedBefore();
  const [again] = useState(startedBefore);
  const start = () => {
    setStarted(true);
    onPress();
  };
  return (
    <ScrollIntoView step={again ? 'again' : null}>
      <GameButton disabled={disabled} onPress={start}>
        {partyCopy[lang].start}
      </GameButton>
    </ScrollIntoView>
  );
}
