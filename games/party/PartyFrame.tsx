import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GamePage } from '@/games/kit/GamePage';
import { GameButton, GameHeader, GameText } from '@/games/kit/ui';
import { isRtl } from '@/packages/ui/text';

import { partyCopy } from './copy';
import { WaysOut } from './WaysOut';

type PartyFrameProps = {
  lang: Locale;
  icon: string;
  title: string;
  /** Where the game stands, under its title. */
  progress?: string | false;
  /** Stays in view, whatever is shown below it. */
  scores?: ReactNode;
  /** Empty while nothing is wrong. */
  error: string;
  /** The players are asked whether they want to lose their game. */
  leaving: boolean;
  onBack: () => void;
  onStay: () => void;
  onExit: () => void;
  children: ReactNode;
};

/** What stands around a game that lives only on its screen: its title, and the way out. */
export function PartyFrame(props: PartyFrameProps) {
  const { lang, icon, title, progress, scores, error, children } = props;
  const { leaving, onBack, onStay, onExit } = props;
  const words = partyCopy[lang];
  const rtl = isRtl(lang);
  return (
    <GamePage>
      <View>
        <GameHeader icon={icon} lang={lang} title={title} />
        {progress && <GameText rtl={rtl}>{progress}</GameText>}
      </View>
      {scores}
      {leaving ? (
        <>
          <GameText rtl={rtl} title>
            {words.leave}
          </GameText>
          <GameText rtl={rtl}>{words.leaveNote}</GameText>
          <GameButton onPress={onExit}>{words.back}</GameButton>
          <GameButton onPress={onStay} secondary>
            {words.stay}
          </GameButton>
        </>
      ) : (
        children
      )}
      {error !== '' && (
        <GameText error rtl={rtl}>
          {error}
        </GameText>
      )}
      {!leaving && <WaysOut lang={lang} ways={[{ label: words.back, onPress: onBack }]} />}
    </GamePage>
  );
}
