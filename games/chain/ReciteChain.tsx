/*
 * Shows the time left while a player recites, and one button whose meaning depends on the pause.
 * The chain itself is not shown, since it has to be remembered.
 */
import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { SecondsLeft } from '@/games/kit/SecondsLeft';
import { GameButton, GameText } from '@/games/kit/ui';

import { chainCopy } from './copy';
import type { ChainAction } from './rules';

type ReciteChainProps = {
  lang: Locale;
  /**
   * The time left, not a point in time. The parent works it out at each render, so there is no
   * timer here.
   */
  milliseconds: number;
  paused: boolean;
  /** Whether the chain is still empty, so that the player has nothing to recite. */
  first: boolean;
  /**
   * Gets 'resume' during a pause and 'recited' otherwise, with the time of the press.
   */
  onAct: (action: ChainAction) => void;
};

export function ReciteChain({ lang, milliseconds, paused, first, onAct }: ReciteChainProps) {
  const words = chainCopy[lang];
  return (
    <>
      <CenteredPage>
        {first && (
          <GameText center title>
            {words.empty}
          </GameText>
        )}
        <SecondsLeft milliseconds={milliseconds} paused={paused} />
        <GameText center title={!first || paused}>
          {paused ? words.paused : words.recall}
        </GameText>
      </CenteredPage>
      <GameButton onPress={() => onAct({ type: paused ? 'resume' : 'recited', now: Date.now() })}>
        {paused ? words.resume : words.recited}
      </GameButton>
    </>
  );
}
