/*
 * Renders the end of a turn from a `TimedState` in its "result" phase. The award and the mode
 * choose the icon and the line below the points, and the button hands control back through
 * `onNext`. Nothing here changes the game.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { formatAward } from '@/packages/ui/numbers';
import { gameIconNames } from '@/packages/ui/pictures';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';
import { pluralForm } from '@/words/plurals';
import { timedCopy } from '@/words/timed';

import type { TimedState } from './rules';

type TurnResultProps = { lang: Locale; game: TimedState; onNext: () => void };

/** Shows what a turn earned and, in charades, the title that was secret until then. */
export function TurnResult({ lang, game, onNext }: TurnResultProps) {
  // `turn` still points at whoever just played, because `timedStep` moves it on only with the
  // "next" action.
  const { mode, players, turn, award, secret, round, rounds } = game;
  const words = timedCopy[lang];
  // `round` counts from 0, so with `rounds` at 4 the button reads `finish` when `round` is 3.
  const { next, finish } = partyCopy[lang];
  return (
    <>
      <CenteredPage>
        <ArtIcon name={award > 0 ? 'ui-trophy' : gameIconNames[mode]} size={96} />
        <GameText center title>
          {players[turn]}
        </GameText>
        <Text style={[gameStyles.title, styles.award]}>{formatAward(award)}</Text>
        <GameText center>
          {mode === 'yesno' ? pluralForm(lang, award, words.survived) : words.turnScore}
        </GameText>
        {mode === 'charades' && (
          <GameText center title>
            {secret}
          </GameText>
        )}
      </CenteredPage>
      <GameButton onPress={onNext}>{round + 1 === rounds ? finish : next}</GameButton>
    </>
  );
}

/**
 * The fixed direction keeps the award left to right in Arabic too.
 */
const styles = StyleSheet.create({
  award: { fontSize: 56, lineHeight: 76, writingDirection: 'ltr' },
});
