/*
 * Stands between two turns: it names the player who must take the phone and goes on only when the
 * button calls `onReady`. It shows neither the prompt nor any answer, since the previous player
 * can still see the screen.
 */
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { GameButton, GameText } from '@/games/kit/ui';
import { partyCopy } from '@/words/party';

import { writeCopy } from './copy';
import type { WriteSnapshot } from './record';
import { SeatFace } from './SeatFace';

type PassPhoneProps = {
  saved: WriteSnapshot;
  lang: Locale;
  disabled: boolean;
  onReady: () => void;
};

/** Hides what comes next until the player whose turn it is holds the phone. */
export function PassPhone({ saved, lang, disabled, onReady }: PassPhoneProps) {
  const { roster, game, locale } = saved;
  // A phase that starts with "write" gets the first heading and any other the second, so the name
  // of a new phase decides its heading. Both are in the language of the game.
  const { write, match } = writeCopy[locale];
  return (
    <>
      <CenteredPage>
        <GameText center title>
          {game.phase.startsWith('write') ? write : match}
        </GameText>
        <GameText center>{partyCopy[lang].pass}</GameText>
        <SeatFace roster={roster} seat={game.turn} size={112} />
        <View testID="write-handoff-player">
          <GameText center title>
            {roster[game.turn].name}
          </GameText>
        </View>
      </CenteredPage>
      <GameButton disabled={disabled} onPress={onReady}>
        {partyCopy[lang].ready}
      </GameButton>
    </>
  );
}
