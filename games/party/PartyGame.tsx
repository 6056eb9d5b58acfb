/*
 * Runs a whole party game on one phone, from entering the names to the final scores. The state of
 * the game is null during setup; after that the rules compute each next state, and its phase
 * decides which screen is drawn. Every step passes through one function, which also empties the
 * typed texts and the error. Once the last round is scored, the result goes into the local history
 * and leaving no longer asks. The frame around the screens holds the title, the progress, the
 * error and the way out.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { useLocalHistory } from '@/games/history/use-local-history';
import { CenteredPage } from '@/games/kit/Centered';
import { DuelScores } from '@/games/kit/DuelScores';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { HandOff } from '@/games/kit/HandOff';
import { isLastScored } from '@/games/kit/last-round';
import { PartyFrame } from '@/games/kit/PartyFrame';
import { ProverbEndings } from '@/games/kit/ProverbEndings';
import { GameButton, GameCard, GameText } from '@/games/kit/ui';
import { useLeaveQuestion } from '@/games/kit/use-leave-question';
import { gameTitle } from '@/games/library/catalog';
import { GameEnd, ScoreList, Winners } from '@/games/podium/GameEnd';
import { dealProverbs, PROVERB_ROUND, type Proverb } from '@/games/questions/dealing';
import { proverbs } from '@/games/questions/proverbs';
import { poolKey } from '@/games/questions/seen-store';
import { useQuestionPool } from '@/games/questions/use-question-pool';
import { addFaces } from '@/games/session/roster';
import { ArtIcon } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { formatProgress } from '@/packages/ui/numbers';
import { gameIconName } from '@/packages/ui/pictures';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { partyCopy } from '@/words/party';

import { HostQuestion } from './HostQuestion';
import { numberError, NumberInput } from './NumberInput';
import { PartySetup } from './PartySetup';
import { readGuess } from './read-guess';
import { RoundResult } from './RoundResult';
import {
  partyTransition,
  startParty,
  validPlayers,
  type PartyAction,
  type PartyState,
} from './rules';

/**
 * The state to which all fields return at each step. The numbers stay text here and are read only
 * when needed, so half-typed input can be shown as it is.
 */
const nothingTyped = { question: '', secret: '', guess: '' };

type PartyGameProps = {
  lang: Locale;
  mode: PartyState['mode'];
  /** Whether two players play the proverbs, with both scores in view during the whole game. */
  duel?: boolean;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/**
 * Proverbs and number guessing on one phone: all players answer in secret, then the answers are
 * revealed.
 */
export function PartyGame({ lang, mode, duel = false, onExit, onStep, onRemote }: PartyGameProps) {
  const words = partyCopy[lang];
  const { faces } = useGameFaces();
  const pool = useQuestionPool();
  // Kept apart from the game, so that playing again finds the same names filled in.
  const [names, setNames] = useState(['', '']);
  const [game, setGame] = useState<PartyState | null>(null);
  const [typed, setTyped] = useState(nothingTyped);
  const [error, setError] = useState('');
  // Turns true at the last result, before the final screen opens, so a game that is left there is
  // still saved.
  const scored = game !== null && isLastScored(game);
  const exits = useLeaveQuestion(game !== null && !scored, onExit);
  // One tap too many would answer for a player, or skip the results.
  useTapGuard('skip', `${game?.phase} ${game?.turn}`);

  // Saved under the mode, so a duel is kept as 'proverb' although its title and icon are those of
  // 'challenge'. The fallbacks to empty lists cover the time before a game exists.
  const award = useLocalHistory(
    mode,
    scored,
    () => addFaces(game?.players ?? [], faces),
    () => game?.scores ?? [],
  );

  // The only place that changes the game. Emptying the fields along with it keeps one player's
  // guess from the next, and the host's secret from everybody. Null leads back to the setup.
  const show = (next: PartyState | null) => {
    setGame(next);
    setTyped(nothingTyped);
    setError('');
    onStep();
  };
  const start = () => {
    if (!validPlayers(names)) {
      setError(words.namesError);
    } else if (mode === 'number') {
      show(startParty(names, mode));
    } else {
      // Seen proverbs are remembered by their place in a list, and each language has its own list,
      // so the key needs the language as well.
      const key = poolKey('proverb', lang);
      const deal = dealProverbs(proverbs[lang], pool.seen(key), PROVERB_ROUND);
      show(startParty(names, mode, deal));
      // Runs after the game is shown and is not awaited, so play does not wait for the storage.
      void pool.remember(key, deal.order, proverbs[lang].length, PROVERB_ROUND);
    }
  };

  // Chooses only the title and the icon; the rules of play still follow the mode.
  const entry = duel ? 'challenge' : mode;
  const icon = gameIconName(entry);
  const title = gameTitle(entry, lang);
  // Rounds count from 0, so round 0 of 3 is shown as 1 / 3. Without a game this is false and no
  // progress appears.
  const progress =
    game !== null && `${words.round} ${formatProgress(lang, game.round + 1, game.rounds)}`;

  const body = () => {
    if (!game) {
      return (
        <PartySetup
          duel={duel}
          icon={icon}
          lang={lang}
          mode={mode}
          names={names}
          onNames={setNames}
          onRemote={onRemote}
          onStart={start}
          title={title}
        />
      );
    }
    const { players, scores, turn } = game;
    // Null in number guessing; the answer and result screens use this to tell the two modes apart.
    const proverb = shownProverb(game, lang);
    // Applies an action to the game as drawn. All phases below go through it, so none of them
    // changes the state by itself.
    const act = (action: PartyAction) => show(partyTransition(game, action));
    switch (game.phase) {
      case 'host':
        return (
          <HostQuestion
            lang={lang}
            onAct={act}
            onError={setError}
            onQuestion={(question) => setTyped({ ...typed, question })}
            onSecret={(secret) => {
              // The spread keeps the question, which shares this state with the secret. Typing
              // again also takes away the message about the old text.
              setTyped({ ...typed, secret });
              setError('');
            }}
            question={typed.question}
            secret={typed.secret}
          />
        );
      case 'handoff':
        return (
          <HandOff
            icon={icon}
            lang={lang}
            name={players[turn]}
            onReady={() => act({ type: 'open' })}
            seat={turn}
          >
            {words.pass}
          </HandOff>
        );
      case 'answer': {
        // Names the player whose turn it is, so that a phone in the wrong hands is noticed before
        // an answer is given.
        const card = (
          <GameCard
            blue={!proverb}
            icon={icon}
            label={`${shownName(players[turn], lang)} · ${progress}`}
            title={proverb?.prompt ?? game.prompt}
          />
        );
        // A tap on an ending is the answer itself. There is no button to confirm it, unlike the
        // typed guess below.
        if (proverb) {
          return (
            <>
              <CenteredPage wide>{card}</CenteredPage>
              <ProverbEndings
                choices={proverb.choices}
                onChoose={(value) => act({ type: 'answer', value })}
              />
            </>
          );
        }
        // A guess that cannot be read leaves the turn where it is and shows why; only a valid
        // number reaches the rules.
        const submit = () => {
          const reading = readGuess(typed.guess);
          if (reading.ok) act({ type: 'answer', value: reading.value });
          else setError(numberError(reading, lang));
        };
        return (
          <>
            {card}
            <NumberInput
              label={words.guess}
              lang={lang}
              onChangeText={(guess) => {
                setTyped({ ...typed, guess });
                setError('');
              }}
              returnKey={{ returnKeyType: 'done', onSubmitEditing: submit }}
              value={typed.guess}
            />
            <GameButton onPress={submit}>{words.submit}</GameButton>
          </>
        );
      }
      // All answers are in, but they stay hidden until somebody taps, so everyone can look at the
      // same time.
      case 'sealed':
        return (
          <>
            <CenteredPage>
              <ArtIcon name={icon} size={96} />
              <GameText center title>
                {words.sealed}
              </GameText>
            </CenteredPage>
            <GameButton onPress={() => act({ type: 'reveal' })}>{words.reveal}</GameButton>
          </>
        );
      case 'result':
        return (
          <RoundResult
            game={game}
            lang={lang}
            onNext={() => act({ type: 'next' })}
            proverb={proverb}
          />
        );
      case 'finished':
        return (
          <GameEnd
            award={award}
            button={<GameButton onPress={() => show(null)}>{words.restart}</GameButton>}
            details={<ScoreList inPoints lang={lang} players={players} scores={scores} />}
            lang={lang}
            title={words.results}
          >
            <Winners lang={lang} players={players} scores={scores} />
          </GameEnd>
        );
    }
  };

  return (
    <PartyFrame
      {...exits}
      error={error}
      icon={icon}
      lang={lang}
      progress={game?.phase !== 'finished' && progress}
      scores={duel && game && <DuelScores lang={lang} names={game.players} scores={game.scores} />}
      title={title}
    >
      {body()}
    </PartyFrame>
  );
}

/** Returns the proverb of the round, with its endings in the order in which they were dealt. */
function shownProverb({ deal, round }: PartyState, lang: Locale): Proverb | null {
  if (!deal) return null;
  // The order holds places in the language's list, one per round, so the deal only fits the list
  // it was made from.
  const proverb = proverbs[lang][deal.order[round]];
  // Each number is the place of an ending in the original list: [2, 0, 3, 1] shows the third
  // ending first, then the first, the fourth and the second. The result screen looks answers up in
  // this same order.
  return { ...proverb, choices: deal.choices[round].map((ending) => proverb.choices[ending]) };
}
