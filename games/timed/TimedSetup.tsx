/*
 * Shows the page before a timed game, with the rules on one side and the names and start button on
 * the other. It holds no state: edited names go to the parent, which also checks them when the
 * game starts. The mode decides the texts and whether the names are those of teams or of single
 * players.
 */
import type { Locale } from '@/contracts/locales';
import { Centered } from '@/games/kit/Centered';
import { GameRoster } from '@/games/kit/GameRoster';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GamePanel, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl } from '@/packages/ui/text';
import { roomCopy } from '@/words/room';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

import type { TimedMode } from './rules';

type TimedSetupProps = {
  lang: Locale;
  mode: TimedMode;
  /**
   * The parent owns this list and passes the new one back after onNames.
   */
  names: string[];
  onNames: (names: string[]) => void;
  onRemote?: () => void;
  onStart: () => void;
};

export function TimedSetup({ lang, mode, names, onNames, onRemote, onStart }: TimedSetupProps) {
  const words = timedCopy[lang];
  // Charades and the forbidden word are played by two teams, while "no yes or no" takes up to
  // eight single players. This choice sets the label and the limit of the roster, and adds the
  // team rules.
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
          <PlayOnline lang={lang} onPress={onRemote} />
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
        <StartGame lang={lang} onPress={onStart} />
      </>
    </SideBySide>
  );
}
