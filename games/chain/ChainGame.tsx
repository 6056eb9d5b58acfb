/*
 * Runs a game of word chain from the list of names to the winner. The rules module computes each
 * new state, `useTurnGame` holds the state and the clock, and this component picks the view for
 * the current phase. A turn goes from handing over the phone to reciting, which can be paused, and
 * then to judging. The views report back through `act`, and only the word being typed and the
 * names are kept here.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { useLocalHistory } from '@/games/history/use-local-history';
import { Centered } from '@/games/kit/Centered';
import { PlayerFace, useGameFaces } from '@/games/kit/GameIdentity';
import { GameRoster } from '@/games/kit/GameRoster';
import { HandOff } from '@/games/kit/HandOff';
import { PartyFrame } from '@/games/kit/PartyFrame';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { useTurnGame } from '@/games/kit/use-turn-game';
import { GameEnd } from '@/games/podium/GameEnd';
import { WinnerName } from '@/games/podium/WinnerName';
import { addFaces } from '@/games/session/roster';
import { ArtIcon } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { SideBySide } from '@/packages/ui/SideBySide';
import { fill } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import { ChainPlayers } from './ChainPlayers';
import { chainCopy } from './copy';
import { JudgeChain } from './JudgeChain';
import { ReciteChain } from './ReciteChain';
import { chainStep, startChain, type ChainAction, type ChainState } from './rules';

/**
 * Only reciting counts as running; handing over, judging and a pause do not. Defined outside the
 * component, so the object is the same at each render.
 */
const rules = { step: chainStep, isRunning: ({ phase }: ChainState) => phase === 'recall' };

type ChainGameProps = {
  lang: Locale;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/** The word chain on one phone: the players recite and judge aloud, the phone keeps the chain. */
export function ChainGame({ lang, onExit, onStep, onRemote }: ChainGameProps) {
  const words = chainCopy[lang];
  const party = partyCopy[lang];
  const { faces } = useGameFaces();
  const turns = useTurnGame<ChainState, ChainAction>(rules, { onStep, onExit });
  const { game, now } = turns;
  // Kept outside the game state, so the names are still filled in when the players start again.
  const [names, setNames] = useState(['', '']);
  const [word, setWord] = useState('');

  // The last function turns the flags of who is still in into scores: true, false, false becomes
  // 1, 0, 0. The empty lists cover the time before a game exists.
  const award = useLocalHistory(
    'chain',
    game?.phase === 'finished',
    () => addFaces(game?.players ?? [], faces),
    () => (game?.alive ?? []).map(Number),
  );

  // Clears the typed word with each action, so that the next player to judge finds an empty field.
  // A refused word must not come through here, or it would be lost.
  const act = (action: ChainAction) => {
    turns.act(action);
    setWord('');
  };

  // Names are checked when the game is started, not while they are typed. `begin` gets the error
  // text along with the function that builds the first state.
  const setup = (
    <SideBySide gap={18} lang={lang}>
      <>
        <GamePanel>
          <Centered>
            <ArtIcon name={gameIconNames.chain} size={84} />
          </Centered>
          <RulesText lang={lang}>{words.rules}</RulesText>
        </GamePanel>
        <PlayOnline lang={lang} onPress={onRemote} />
      </>
      <>
        <GameRoster lang={lang} names={names} onChange={setNames} />
        <StartGame
          lang={lang}
          onPress={() => turns.begin(() => startChain(names), party.namesError)}
        />
      </>
    </SideBySide>
  );

  // The finished phase has no case here, because `body` handles it first. While paused, the time
  // comes from the stored `remaining`, since `deadline - now` would go on shrinking.
  const turnOf = (current: ChainState) => {
    const { phase, players, turn, deadline, remaining } = current;
    switch (phase) {
      case 'handoff':
        return (
          <HandOff
            lang={lang}
            name={players[turn]}
            onReady={() => act({ type: 'start', now: Date.now() })}
            seat={turn}
          >
            {party.pass}
          </HandOff>
        );
      case 'recall':
      case 'paused':
        return (
          <ReciteChain
            first={current.words.length === 0}
            lang={lang}
            milliseconds={phase === 'paused' ? remaining : deadline - now}
            onAct={act}
            paused={phase === 'paused'}
          />
        );
      case 'judge':
        return (
          <JudgeChain
            chain={current.words}
            lang={lang}
            onCorrect={() => {
              // `as const` keeps the type as the literal 'correct', which `ChainAction` needs.
              const action = { type: 'correct', word } as const;
              // The rules return the same state object when they refuse a word, so the step is
              // tried first and compared by identity. With “lantern” in the chain, “LANTERN”
              // changes nothing and shows the error instead.
              if (chainStep(current, action) === current) turns.setError(words.invalid);
              else act(action);
            }}
            onWord={(typed) => {
              // Typing removes the error, as it was about the previous word.
              setWord(typed);
              turns.setError('');
            }}
            onWrong={() => act({ type: 'wrong' })}
            word={word}
          />
        );
    }
  };

  // Null until a game exists. It is shown as progress during the game and under the winner's name
  // at the end.
  const count = game && fill(words.count, { n: game.words.length });

  const body = () => {
    if (!game) return setup;
    if (game.phase !== 'finished') {
      return (
        <>
          <ChainPlayers game={game} lang={lang} />
          {turnOf(game)}
        </>
      );
    }
    // The position in `alive` is the seat, which finds both the name and the face: with true,
    // false, false it is 0, the first player.
    const winner = game.alive.indexOf(true);
    return (
      <GameEnd
        award={award}
        button={<GameButton onPress={turns.restart}>{party.restart}</GameButton>}
        lang={lang}
        title={party.winner}
      >
        <Centered>
          <PlayerFace index={winner} size={112} />
          <WinnerName name={game.players[winner]} />
          <GameText center>{count}</GameText>
        </Centered>
      </GameEnd>
    );
  };

  return (
    <PartyFrame
      {...turns.exits}
      error={turns.error}
      icon={gameIconNames.chain}
      lang={lang}
      progress={game?.phase !== 'finished' && count}
      title={words.title}
    >
      {body()}
    </PartyFrame>
  );
}
