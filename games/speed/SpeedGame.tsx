/*
 * Takes a single player from the introduction through the questions to the result. `useTurnGame`
 * holds the state and the time, `start` deals the proverbs, and the two child pages draw the state
 * and hand actions back. The texts live in `questions` and the rules get only the answer keys, so
 * both must come from the same deal and are matched by position.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { useLocalHistory } from '@/games/history/use-local-history';
import { PartyFrame } from '@/games/kit/PartyFrame';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GamePanel, GameText } from '@/games/kit/ui';
import { useTurnGame } from '@/games/kit/use-turn-game';
import { gameTitle } from '@/games/library/catalog';
import { dealProverbs, type Proverb, SPEED_ROUND } from '@/games/questions/dealing';
import { proverbs } from '@/games/questions/proverbs';
import { poolKey } from '@/games/questions/seen-store';
import { useQuestionPool } from '@/games/questions/use-question-pool';
import { ArtIcon } from '@/packages/ui/kit';
import { isRtl } from '@/packages/ui/text';

import { speedCopy } from './copy';
import { speedRoomCopy } from './room-copy';
import { isRunning, type SpeedAction, type SpeedState, speedStep, startSpeed } from './rules';
import { SpeedQuestion } from './SpeedQuestion';
import { SpeedResult } from './SpeedResult';

/**
 * Kept outside the component so that the hook gets the same object on every render.
 */
const rules = { step: speedStep, isRunning };

type SpeedGameProps = {
  lang: Locale;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
  playerName: string;
  playerFace: number;
};

/** Five proverbs against the clock, for a single player. */
export function SpeedGame(props: SpeedGameProps) {
  const { lang, onExit, onStep, onRemote, playerName, playerFace } = props;
  const turns = useTurnGame<SpeedState, SpeedAction>(rules, { onStep, onExit });
  const { game, now } = turns;
  const pool = useQuestionPool();
  // Filled by `start` before the first question is drawn, and kept after the end because the
  // result page lists every proverb.
  const [questions, setQuestions] = useState<Proverb[]>([]);
  // Records the game once its phase is `finished`. The two callbacks return players and scores in
  // the same order, here one of each, and a name of spaces only becomes the word for "you".
  const award = useLocalHistory(
    'speed',
    game?.phase === 'finished',
    () => [{ name: playerName.trim() || speedCopy[lang].you, face: playerFace }],
    () => [game?.score ?? 0],
  );
  const rtl = isRtl(lang);

  // Runs on each new game, so every round gets its own deal, based on what the pool has seen so
  // far.
  const start = () => {
    const key = poolKey('proverb', lang);
    const all = proverbs[lang];
    // `order` holds places in `all`, and `choices` holds for each round the order in which to show
    // the endings. `keys` belongs to that shuffled order, not to the order in `all`.
    const { order, choices, keys } = dealProverbs(all, pool.seen(key), SPEED_ROUND);
    // Reorders the endings once, so that a tapped position means the same here and in the rules.
    // With `[2, 0, 1]` the ending at index 2 is shown first. `answer` is a text and needs no
    // change.
    setQuestions(
      order.map((place, round) => ({
        ...all[place],
        choices: choices[round].map((choice) => all[place].choices[choice]),
      })),
    );
    turns.begin(() => startSpeed(keys, Date.now()), '');
    // Not awaited, so that the game starts without waiting for the store. It comes after
    // `pool.seen`, or this round's proverbs would already count as seen when they are dealt.
    void pool.remember(key, order, all.length, SPEED_ROUND);
  };

  const introduction = (
    <>
      <View style={{ alignItems: 'center' }}>
        <ArtIcon name="game-speed" size={112} />
      </View>
      <PlayOnline lang={lang} onPress={onRemote} />
      <RulesText lang={lang}>{speedRoomCopy[lang].rules}</RulesText>
      <GamePanel>
        <GameText rtl={rtl} title>
          {speedRoomCopy[lang].practice}
        </GameText>
        <RulesText lang={lang}>{speedCopy[lang].rules}</RulesText>
      </GamePanel>
      <StartGame lang={lang} onPress={start} />
    </>
  );

  // No game means the introduction. The last branch takes every phase but `finished`, so
  // `SpeedQuestion` has to handle the pause and the feedback as well.
  return (
    <PartyFrame
      {...turns.exits}
      error={turns.error}
      icon="game-speed"
      lang={lang}
      plain
      title={gameTitle('speed', lang)}
    >
      {!game ? (
        introduction
      ) : game.phase === 'finished' ? (
        <SpeedResult
          award={award}
          game={game}
          lang={lang}
          onRestart={turns.restart}
          questions={questions}
        />
      ) : (
        <SpeedQuestion game={game} lang={lang} now={now} onAct={turns.act} questions={questions} />
      )}
    </PartyFrame>
  );
}
