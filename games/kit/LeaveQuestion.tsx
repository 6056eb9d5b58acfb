import type { Locale } from '@/contracts/locales';
import { ArtIcon } from '@/packages/ui/kit';
import type { IconName } from '@/packages/ui/pictures';
import { partyCopy } from '@/words/party';

import { CenteredPage } from './Centered';
import { GameButton, GameText } from './ui';

type LeaveQuestionProps = {
  lang: Locale;
  icon: IconName;
  /** Says what happens to the game if the players leave it. Missing if no game is under way. */
  note?: string;
  leave: string;
  onLeave: () => void;
  onStay: () => void;
  testID?: string;
};

/**
 * Asks whether to leave a running game. The button to stay comes last, where a hurried thumb taps.
 */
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
        {note !== undefined && <GameText center>{note}</GameText>}
      </CenteredPage>
      <GameButton onPress={onLeave} secondary testID={testID}>
        {leave}
      </GameButton>
      <GameButton onPress={onStay}>{words.stay}</GameButton>
    </>
  );
}
