/*
 * Shows the player's name and the time left, and below them the part that fits the phase and mode.
 * Button presses become rule actions, most of them stamped with the current time, and go to the
 * parent through onAct. The remaining time is worked out from the game state and the parent's
 * clock on each render, so nothing is counted here. Changing the question and hiding the card do
 * not touch the rules and have callbacks of their own.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Centered, CenteredPage } from '@/games/kit/Centered';
import { SecondsLeft } from '@/games/kit/SecondsLeft';
import { gameStyles } from '@/games/kit/styles';
import { cardInk, GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { colon, isRtl, lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';
import { timedCopy } from '@/words/timed';

import { BannedWords } from './BannedWords';
import type { ForbiddenCard } from './cards/en';
import { timedRemaining, type TimedAction, type TimedState } from './rules';
import { TurnCard } from './TurnCard';
import { bans } from './yesno-questions';

type TimedTurnProps = {
  lang: Locale;
  game: TimedState;
  /**
   * Used only to draw the time left. Actions read Date.now() at the press, since this value is as
   * old as the last render.
   */
  now: number;
  /**
   * The first entry is the word to guess and the others are the words that must not be said. It is
   * used only in the forbidden word.
   */
  card: ForbiddenCard;
  question: string;
  hidden: boolean;
  onHide: (hidden: boolean) => void;
  onAnother: () => void;
  onAct: (action: TimedAction) => void;
};

/** Shows a turn from its start until it has a result, also while its clock is stopped. */
export function TimedTurn(props: TimedTurnProps) {
  const { lang, game, now } = props;
  const { mode, players, scores, turn, phase } = game;
  const rtl = isRtl(lang);
  // The clock stays visible in a pause or dispute and is marked as paused. Points are left out of
  // "no yes or no", whose players are not teams.
  return (
    <>
      <View style={[gameStyles.row, lineStyle(lang)]}>
        <View style={styles.name}>
          <Text role="heading" style={[gameStyles.title, nameStyle(lang)]}>
            {players[turn]}
          </Text>
          {mode !== 'yesno' && (
            <GameText rtl={rtl}>
              {`${partyCopy[lang].points}${colon(lang)}${scores[turn]}`}
            </GameText>
          )}
        </View>
        <SecondsLeft milliseconds={timedRemaining(game, now)} paused={phase !== 'playing'} />
      </View>
      <Play {...props} />
    </>
  );
}

/**
 * Stopped phases are handled before the modes, so a pause or dispute looks the same in each game
 * and the code further down can assume a running clock.
 */
function Play(props: TimedTurnProps) {
  const { lang, game, card, question, hidden, onHide, onAnother, onAct } = props;
  const { mode, phase, secret } = game;
  const words = timedCopy[lang];

  // Neither the card nor the question is drawn here, so a pause gives no extra time to study them.
  if (phase === 'paused') {
    return (
      <>
        <CenteredPage>
          <ArtIcon name={gameIconNames[mode]} size={96} />
          <GameText center title>
            {words.paused}
          </GameText>
        </CenteredPage>
        <GameButton onPress={() => onAct({ type: 'resume', now: Date.now() })}>
          {words.resume}
        </GameButton>
      </>
    );
  }
  // A rejected claim sends the time, because the clock runs on from that moment. A confirmed one
  // ends the turn and needs none: a claim after 7 seconds gives 7 points in "no yes or no".
  if (phase === 'dispute') {
    return (
      <>
        <CenteredPage wide>
          <GamePanel>
            <Centered>
              <ArtIcon name="ui-banned" size={84} />
              <GameText center title>
                {words.judge}
              </GameText>
            </Centered>
          </GamePanel>
        </CenteredPage>
        <GameButton onPress={() => onAct({ type: 'confirm' })}>{words.confirm}</GameButton>
        <GameButton onPress={() => onAct({ type: 'reject', now: Date.now() })} secondary>
          {words.reject}
        </GameButton>
      </>
    );
  }
  // Shared by the two modes with words that must not be said. The press stops the clock first, and
  // the players judge afterwards.
  const claim = () => onAct({ type: 'claim', now: Date.now() });
  if (mode === 'yesno') {
    return (
      <>
        <BannedWords lang={lang} words={bans[lang]} />
        <CenteredPage wide>
          <GamePanel bright="mint">
            <View style={styles.question}>
              <GameText center ink={cardInk} title>
                {question}
              </GameText>
            </View>
          </GamePanel>
        </CenteredPage>
        <GameButton onPress={onAnother} secondary>
          {words.another}
        </GameButton>
        <GameButton onPress={claim}>{words.claim}</GameButton>
      </>
    );
  }
  // Only charades and the forbidden word get this far. Charades takes its word from the game's
  // secret and has no clues, so it also has no button for a forbidden word.
  return (
    <>
      <CenteredPage wide>
        <TurnCard
          clues={mode === 'banned' ? card.slice(1) : []}
          hidden={hidden}
          lang={lang}
          mode={mode}
          word={mode === 'banned' ? card[0] : secret}
        />
      </CenteredPage>
      <GameButton onPress={() => onHide(!hidden)} secondary>
        {hidden ? words.show : words.hide}
      </GameButton>
      <GameButton onPress={() => onAct({ type: 'correct', now: Date.now() })}>
        {words.correct}
      </GameButton>
      <View style={[styles.pair, lineStyle(lang)]}>
        {mode === 'banned' && (
          <View style={styles.longer}>
            <GameButton fills onPress={claim} secondary>
              {words.claim}
            </GameButton>
          </View>
        )}
        <View style={styles.half}>
          <GameButton fills onPress={() => onAct({ type: 'skip', now: Date.now() })} secondary>
            {words.skip}
          </GameButton>
        </View>
      </View>
    </>
  );
}

/**
 * With both buttons in the row, the claim button gets 1.5 of 2.5 parts, or 60 percent of the width
 * left beside the gap. Without it the skip button fills the row.
 */
const styles = StyleSheet.create({
  name: { flex: 1 },
  pair: { gap: 10 },
  half: { flex: 1 },
  longer: { flex: 1.5 },
  question: { minHeight: 150, justifyContent: 'center' },
});
