/*
 * Draws what comes before a game: a card with the title, the rules and a way to play online in one
 * part, the players and the start button in the other. It holds no state; the names and the start
 * belong to the caller, which also checks the names. A duel swaps in its own texts and allows two
 * players instead of eight.
 */
import type { Locale } from '@/contracts/locales';
import { challengeCopy } from '@/games/challenge/copy';
import { GameRoster } from '@/games/kit/GameRoster';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GameButton, GameCard, GameText } from '@/games/kit/ui';
import type { IconName } from '@/packages/ui/pictures';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import type { PartyState } from './rules';

type PartySetupProps = {
  lang: Locale;
  mode: PartyState['mode'];
  duel: boolean;
  title: string;
  icon: IconName;
  names: string[];
  onNames: (names: string[]) => void;
  /**
   * May be left out. A duel then falls back to the same online entry as the other games.
   */
  onRemote?: () => void;
  onStart: () => void;
};

export function PartySetup(props: PartySetupProps) {
  const { lang, mode, duel, title, icon, names, onNames, onRemote, onStart } = props;
  const words = partyCopy[lang];
  const duelWords = challengeCopy[lang];
  const rtl = isRtl(lang);
  // The mode also picks the rules by key, 'numberRules' or 'proverbRules', so a new mode needs a
  // text with a matching name.
  const numbers = mode === 'number';
  return (
    <SideBySide gap={18} lang={lang}>
      <>
        <GameCard
          blue={numbers}
          icon={icon}
          label={numbers ? words.host : words.choose}
          title={title}
        />
        <RulesText lang={lang}>{duel ? duelWords.rules : words[`${mode}Rules`]}</RulesText>
        {duel && onRemote ? (
          <GameButton onPress={onRemote} secondary>
            {duelWords.remote}
          </GameButton>
        ) : (
          <PlayOnline lang={lang} onPress={onRemote} />
        )}
      </>
      <>
        {duel && (
          <GameText rtl={rtl} title>
            {duelWords.local}
          </GameText>
        )}
        <GameRoster lang={lang} max={duel ? 2 : 8} names={names} onChange={onNames} />
        <StartGame lang={lang} onPress={onStart} />
      </>
    </SideBySide>
  );
}
