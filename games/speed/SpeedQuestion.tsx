/*
 * Draws one moment of a running game: the pause page, a question with its endings, or the correct
 * answer after a choice. Nothing is stored here; the question is worked out from the number of
 * answers, and each button sends an action through `onAct`, which leads to the next render.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { chainCopy } from '@/games/chain/copy';
import { CenteredPage } from '@/games/kit/Centered';
import { ProverbEndings } from '@/games/kit/ProverbEndings';
import { SecondsLeft } from '@/games/kit/SecondsLeft';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameCard, GameText } from '@/games/kit/ui';
import type { Proverb } from '@/games/questions/dealing';
import { ArtIcon } from '@/packages/ui/kit';
import { formatProgress } from '@/packages/ui/numbers';
import { hues, palette } from '@/packages/ui/palette';
import { colon, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import { type SpeedAction, speedRemaining, type SpeedState } from './rules';

type SpeedQuestionProps = {
  lang: Locale;
  game: SpeedState;
  /** The proverbs, each with its choices in the order in which they are shown. */
  questions: readonly Proverb[];
  /**
   * The time to draw the clock for. Actions read `Date.now()` at the press instead, because this
   * value is as old as the last render.
   */
  now: number;
  onAct: (action: SpeedAction) => void;
};

export function SpeedQuestion({ lang, game, questions, now, onAct }: SpeedQuestionProps) {
  const party = partyCopy[lang];
  const { phase, answers } = game;
  // Returns before the question is drawn, so prompt and endings stay hidden while the clock stands
  // still and a pause gives no extra time to think.
  if (phase === 'paused') {
    return (
      <>
        <CenteredPage>
          <ArtIcon name="game-speed" size={96} />
          <GameText center title>
            {chainCopy[lang].paused}
          </GameText>
        </CenteredPage>
        <GameButton onPress={() => onAct({ type: 'resume', now: Date.now() })}>
          {chainCopy[lang].resume}
        </GameButton>
      </>
    );
  }

  // During feedback the answer just given is already in `answers`, so the count is one too high.
  // With two answers, feedback shows place 1, the second proverb, and the next question is place
  // 2. A finished game must not come here, since after the last answer there is no further place.
  const place = answers.length - (phase === 'feedback' ? 1 : 0);
  const { prompt, answer, choices } = questions[place];
  // Compares positions among the shuffled endings. Before a choice is made `answers[place]` is
  // undefined and this is false, which does no harm because only the feedback uses it.
  const wasRight = answers[place] === game.correct[place];
  // Places count from 0, so the progress adds 1: place 2 of five reads as the third.
  return (
    <>
      <View style={[gameStyles.row, lineStyle(lang), styles.top]}>
        <View testID="speed-clock">
          <SecondsLeft milliseconds={speedRemaining(game, now)} paused={false} />
        </View>
        <Text style={gameStyles.rowTitle}>{formatProgress(lang, place + 1, questions.length)}</Text>
      </View>
      <CenteredPage wide>
        <GameCard icon="ui-trophy" title={prompt} />
      </CenteredPage>
      {phase === 'feedback' ? (
        <>
          <GameText center ink={wasRight ? palette.mint : hues.salmon} title>
            {`${party.answer}${colon(lang)}${answer}`}
          </GameText>
          <GameButton onPress={() => onAct({ type: 'next', now: Date.now() })}>
            {party.next}
          </GameButton>
        </>
      ) : (
        <ProverbEndings
          choices={choices}
          onChoose={(choice) => onAct({ type: 'answer', choice, now: Date.now() })}
          testID="speed-choice"
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ top: { justifyContent: 'space-between' } });
