import type { ReactNode } from 'react';

import type { Locale } from '@/contracts/locales';
import { GamePage } from '@/games/kit/GamePage';
import { GameHeader, GameText } from '@/games/kit/ui';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import { type ExitAction, ExitActions } from './ExitActions';
import { LeaveQuestion } from './LeaveQuestion';

type PartyFrameProps = {
  lang: Locale;
  icon: string;
  title?: string;
  /** The title stands without its icon. */
  plain?: boolean;
  /** Where the game stands, under its title. */
  progress?: string | false | null;
  /** Stays in view, whatever is shown below it. */
  scores?: ReactNode;
  /** Empty while nothing is wrong. */
  error: string;
  /** The players are asked whether they want to lose their game. */
  leaving: boolean;
  onBack: () => void;
  onStay: () => void;
  onExit: () => void;
  /** What stands beside the way back. */
  ways?: readonly ExitAction[];
  children: ReactNode;
};

/** What stands around a game that lives only on its screen: its title, and the way out. */
export function PartyFrame(props: PartyFrameProps) {
  const { lang, icon, title, plain = false, progress, scores, error, children } = props;
  const { leaving, onBack, onStay, onExit, ways = [] } = props;
  const words = partyCopy[lang];
  const rtl = isRtl(lang);
  return (
    <GamePage>
      {title !== undefined && (
        <GameHeader icon={plain ? undefined : icon} lang={lang} line={progress} title={title} />
      )}
      {scores}
      {leaving ? (
        <LeaveQuestion
          icon={icon}
          lang={lang}
          leave={words.back}
          note={words.leaveNote}
          onLeave={onExit}
          onStay={onStay}
        />
      ) : (
        children
      )}
      {error !== '' && (
        <GameText error rtl={rtl}>
          {error}
        </GameText>
      )}
      {!leaving && (
        <ExitActions lang={lang} actions={[...ways, { label: words.back, onPress: onBack }]} />
      )}
    </GamePage>
  );
}
