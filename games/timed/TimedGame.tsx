/*
 * Holds a whole timed game on one screen and chooses what to show from the phase of the game. The
 * rules reducer, run through useTurnGame, owns players, scores and phase; this component adds what
 * the rules do not know, such as the title draft, the dealt deck and whether the card is hidden.
 * Starting a game deals the deck, and later button presses come back as actions through act. Cards
 * and questions are reported to the pool so that later games can take account of them.
 */
import { useEffect, useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { useLocalHistory } from '@/games/history/use-local-history';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { HandOff } from '@/games/kit/HandOff';
import { isLastScored } from '@/games/kit/last-round';
import { PartyFrame } from '@/games/kit/PartyFrame';
import { GameButton } from '@/games/kit/ui';
import { useTurnGame } from '@/games/kit/use-turn-game';
import { GameEnd, ScoreList, Winners } from '@/games/podium/GameEnd';
import { BANNED_ROUND, dealDeck, deckAt, shownOf } from '@/games/questions/dealing';
import { poolKey } from '@/games/questions/seen-store';
import { useQuestionPool } from '@/games/questions/use-question-pool';
import { addFaces } from '@/games/session/roster';
import { formatProgress } from '@/packages/ui/numbers';
import { gameIconNames } from '@/packages/ui/pictures';
import { partyCopy } from '@/words/party';
import { timedCopy } from '@/words/timed';

import { type CharadesCategory, freshTitles } from './charades';
import { forbiddenWords } from './forbidden-words';
import { PrepareTitle } from './PrepareTitle';
import { startTimed, timedStep, type TimedAction, type TimedMode, type TimedState } from './rules';
import { TimedSetup } from './TimedSetup';
import { TimedTurn } from './TimedTurn';
import { TurnResult } from './TurnResult';
import { yesnoQuestions } from './yesno-questions';

/**
 * Kept outside the component so that it is the same object on every render. A paused or disputed
 * turn does not count as running.
 */
const rules = { step: timedStep, isRunning: ({ phase }: TimedState) => phase === 'playing' };

type TimedGameProps = {
  lang: Locale;
  mode: TimedMode;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/** Charades, the forbidden word and "no yes or no" on one phone. */
export function TimedGame({ lang, mode, onExit, onStep, onRemote }: TimedGameProps) {
  const words = timedCopy[lang];
  const party = partyCopy[lang];
  const { faces } = useGameFaces();
  const pool = useQuestionPool();
  const turns = useTurnGame<TimedState, TimedAction>(rules, { onStep, onExit });
  const { game, now } = turns;
  // Teams begin with ready names, but players of the yes or no game must enter their own.
  const [names, setNames] = useState(mode === 'yesno' ? ['', ''] : [words.mint, words.fire]);
  const [draft, setDraft] = useState({ title: '', hint: '' });
  /** The titles chosen in all games since the screen was opened. */
  const [acted, setActed] = useState<string[]>([]);
  /**
   * Missing until the players choose one: the game then offers the first category with a title that
   * has not been acted out.
   */
  const [category, setCategory] = useState<CharadesCategory['id']>();
  const [hidden, setHidden] = useState(false);
  /** The cards or questions of this game, as positions in the list of the language. */
  const [deck, setDeck] = useState<number[]>([]);
  // An offset into the deck, not a position in the question list. It grows across turns, so the
  // next player goes on where the last one stopped.
  const [question, setQuestion] = useState(0);

  const award = useLocalHistory(
    mode,
    game !== null && isLastScored(game),
    () => addFaces(game?.players ?? [], faces),
    () => game?.scores ?? [],
  );

  const answered = mode === 'yesno' && game?.phase === 'result';
  // Questions are reported at the end of a turn, because only then is it known how many were
  // shown. The forbidden word reports its cards when they are dealt.
  useEffect(() => {
    if (!answered) return;
    const shown = shownOf(deck, question);
    void pool.remember(poolKey('yesno', lang), shown, yesnoQuestions[lang].length, shown.length);
  }, [answered, deck, lang, pool, question]);

  const start = () => {
    // When the names are refused, the deck and the question stay as they were.
    if (!turns.begin(() => startTimed(names, mode), party.namesError)) return;
    setQuestion(0);
    // Charades has no deck: its titles are typed or drawn one at a time before each turn.
    if (mode === 'charades') return;
    const key = poolKey(mode, lang);
    const count = (mode === 'banned' ? forbiddenWords : yesnoQuestions)[lang].length;
    // The forbidden word needs one card a round, so it deals BANNED_ROUND of them. Questions can
    // be changed as often as the player likes, so the whole list is dealt.
    const dealt = dealDeck(count, pool.seen(key), mode === 'banned' ? BANNED_ROUND : count);
    setDeck(dealt);
    if (mode === 'banned') void pool.remember(key, dealt, count, BANNED_ROUND);
  };
  const act = (action: TimedAction) => {
    turns.act(action);
    // A title to be saved travels inside the action, so the draft can be emptied here, and the
    // next turn begins with a blank field.
    setDraft({ title: '', hint: '' });
    // Only a new turn shows its card: one that the player has hidden stays hidden when a stopped
    // clock runs again.
    if (action.type === 'start') setHidden(false);
  };

  const body = () => {
    if (!game) {
      return (
        <TimedSetup
          lang={lang}
          mode={mode}
          names={names}
          onNames={setNames}
          onRemote={onRemote}
          onStart={start}
        />
      );
    }
    const { players, scores, turn, round, phase } = game;
    switch (phase) {
      case 'prepare':
        // The team that is not acting writes the title. For turn 0 the writer is players[1] and
        // for turn 1 it is players[0], which relies on there being exactly two teams.
        return (
          <PrepareTitle
            acted={acted}
            category={category ?? freshTitles(lang, acted)[0].category}
            draft={draft}
            lang={lang}
            onCategory={setCategory}
            onDraft={(next) => {
              setDraft(next);
              // Any change to the draft removes the message about a missing title.
              turns.setError('');
            }}
            onSave={() => {
              // A title made of spaces counts as missing.
              if (draft.title.trim() === '') {
                turns.setError(words.invalid);
                return;
              }
              // Typed titles are recorded as well as drawn ones, so a film that was typed is not
              // offered later.
              setActed([...acted, draft.title]);
              act({ type: 'prepare', secret: draft.title });
            }}
            team={players[turn]}
            writer={players[(turn + 1) % 2]}
          />
        );
      case 'handoff':
        // The start time is taken when the player presses the button, so handing over the phone
        // costs no time.
        return (
          <HandOff
            icon={gameIconNames[mode]}
            lang={lang}
            name={players[turn]}
            onReady={() => act({ type: 'start', now: Date.now() })}
            seat={turn}
          >
            {mode === 'yesno' ? party.pass : words.actor}
          </HandOff>
        );
      case 'playing':
      case 'paused':
      case 'dispute':
        // Both the card and the question are passed in every mode, and TimedTurn uses the one it
        // needs. The fallback to position 0 gives a valid entry where the deck has none, as in
        // charades. Cards follow the round, while questions follow their own counter.
        return (
          <TimedTurn
            card={forbiddenWords[lang][deckAt(deck, round) ?? 0]}
            game={game}
            hidden={hidden}
            lang={lang}
            now={now}
            onAct={act}
            onAnother={() => setQuestion(question + 1)}
            onHide={setHidden}
            question={yesnoQuestions[lang][deckAt(deck, question) ?? 0]}
          />
        );
      case 'result':
        return (
          <TurnResult
            game={game}
            lang={lang}
            onNext={() => {
              // Moves past the question on show, so the next player does not begin with it.
              setQuestion(question + 1);
              act({ type: 'next' });
            }}
          />
        );
      case 'finished':
        return (
          <GameEnd
            award={award}
            button={<GameButton onPress={turns.restart}>{party.restart}</GameButton>}
            details={<ScoreList lang={lang} players={players} scores={scores} />}
            lang={lang}
            title={party.results}
          >
            <Winners lang={lang} players={players} scores={scores} />
          </GameEnd>
        );
    }
  };

  // Rounds are counted from 0, so the first of four is shown as 1 / 4. Before the start and after
  // the end there is no progress to show.
  return (
    <PartyFrame
      {...turns.exits}
      error={turns.error}
      icon={gameIconNames[mode]}
      lang={lang}
      progress={
        game !== null &&
        game.phase !== 'finished' &&
        `${party.round} ${formatProgress(lang, game.round + 1, game.rounds)}`
      }
      title={words[mode]}
    >
      {body()}
    </PartyFrame>
  );
}
