import type { Locale } from '@/contracts/locales';
import { Centered } from '@/games/kit/Centered';
import { GameRoster } from '@/games/kit/GameRoster';
import { RulesText } from '@/games/kit/RulesText';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';
import { roomCopy } from '@/words/room';
import { teamCopy } from '@/words/team';

import { timedCopy } from './copy';
import type { TimedMode } from './rules';

type TimedSetupProps = {
  lang: Locale;
  mode: TimedMode;
  names: string[];
  onNames: (names: string[]) => void;
  onRemote?: () => void;
  onStart: () => void;
};

export function TimedSetup({ lang, mode, names, onNames, onRemote, onStart }: TimedSetupProps) {
  const words = timedCopy[lang];
  const teams = mode !== 'yesno';
  return (
    <SideBySide gap={18} lang={lang}>
      <>
        <GamePanel>
          <Centered>
            <ArtIcon name={gameIconNames[mode]} size={56} />
            <GameText center title>
              {words[mode]}
            </GameText>
          </Centered>
          {teams && <RulesText lang={lang}>{teamCopy[lang].rules}</RulesText>}
          {onRemote && (
            <GameButton onPress={onRemote} secondary>
              {roomCopy[lang].remote}
            </GameButton>
          )}
        </GamePanel>
        <GamePanel>
          <GameText rtl={isRtl(lang)} title>
            {roomCopy[lang].local}
          </GameText>
          <RulesText lang={lang}>{words[`${mode}Rules`]}</RulesText>
        </GamePanel>
      </>
      <>
        <GameRoster
          label={teams ? words.team : undefined}
          lang={lang}
          max={teams ? 2 : 8}
          names={names}
          onChange={onNames}
        />
        <GameButton onPress={onStart}>{partyCopy[lang].start}</GameButton>
      </>
    </SideBySide>
  );
}
