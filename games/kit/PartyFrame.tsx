import type { ReactNode } from 'react';

import type { Locale } from '@/contracts/locales';
import type { IconName } from '@/packages/ui/pictures';
import { isRtl } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { partyCopy } from '@/words/party';

import { type ExitAction, ExitActions } from './ExitActions';
import { GamePage } from './GamePage';
import { LeaveQuestion } from './LeaveQuestion';
import { GameHeader, GameText } from './ui';

type PartyFrameProps = {
  lang: Locale;
  icon: IconName;
  title?: string;
  /** Whether to show the title without its icon. */
  plain?: boolean;
  /** How far the game is, shown below the title. */
  progress?: string | false | null;
  /** The scores, which stay in view whatever is shown below them. */
  scores?: ReactNode;
  /** The current error message, or an empty text. */
  error: string;
  /** Whether a game would be lost if the players left now. */
  underWay: boolean;
  /** Whether the players are being asked if they want to leave. */
  leaving: boolean;
  onBack: () => void;
  onStay: () => void;
  onExit: () => void;
  /** Further buttons, shown beside the one that leaves the game. */
  ways?: readonly ExitAction[];
  children: ReactNode;
};

/** The frame of a game that is not saved and ends with its screen: its title, errors and exit. */
export function PartyFrame(props: PartyFrameProps) {
  const { lang, icon, title, plain = false, progress, scores, error, children } = props;
  const { underWay, leaving, onBack, onStay, onExit, ways = [] } = props;
  const words = partyCopy[lang];
  const rtl = isRtl(lang);
  useTapGuard('harm', leaving);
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
          note={underWay ? words.leaveNote : undefined}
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
