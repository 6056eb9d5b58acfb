import type { Locale } from '@/contracts/locales';
import { GameButton, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { partyCopy } from '@/words/party';

import { CenteredPage } from './Centered';

type LeaveQuestionProps = {
  lang: Locale;
  icon: string;
  /** What becomes of the game. */
  note: string;
  leave: string;
  onLeave: () => void;
  onStay: () => void;
  testID?: string;
};

/** Asked in place of a running game, before it is left. A hurried thumb finds the way to go on. */
export function LeaveQuestion({
  lang,
  icon,
  note,
  leave,
  onLeave,
  onStay,
  testID,
}: LeaveQuestionProps) {
  const words = partyCopy[lang];
  return (
    <>
      <CenteredPage>
        <ArtIcon name={icon} size={96} />
        <GameText center title>
          {words.leave}
        </GameText>
        <GameText center>{note}</GameText>
      </CenteredPage>
      <GameButton onPress={onLeave} secondary testID={testID}>
        {leave}
      </GameButton>
      <GameButton onPress={onStay}>{words.stay}</GameButton>
    </>
  );
}
