/*
 * Runs the memory game as one screen, for a single player or for two on the same phone. Until the
 * first deal it shows the setup, whose choices and names are kept here; after that it shows the
 * table, because `game` does not go back to null. Starting deals a state into `useMemoryGame`, the
 * table draws that state, and a tap on the grid goes back through `flip` to make the next one. A
 * finished game stays in place, so the same table turns into the result until another deal
 * replaces it.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { useLocalHistory } from '@/games/history/use-local-history';
import { DuelScores } from '@/games/kit/DuelScores';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { GameRoster } from '@/games/kit/GameRoster';
import { PartyFrame } from '@/games/kit/PartyFrame';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GameButton, GameStats, GameText } from '@/games/kit/ui';
import { useLeaveQuestion } from '@/games/kit/use-leave-question';
import { validPlayers } from '@/games/party/rules';
import { addFaces } from '@/games/session/roster';
import { ArtIcon } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { useBringIntoView, useScrollToTop } from '@/packages/ui/ScrollArea';
import { SideBySide } from '@/packages/ui/SideBySide';
import { colon, isolate, isRtl } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';
import { turnWord } from '@/words/turn';

import { memoryCopy } from './copy';
import { MemoryGrid } from './MemoryGrid';
import { type MemoryChoice, MemorySetup } from './MemorySetup';
import { createMemory, type MemoryState } from './rules';
import { useMemoryGame } from './use-memory-game';

type MemoryGameProps = {
  lang: Locale;
  onExit: () => void;
  /** Whether two players take turns, instead of one playing alone. */
  duel?: boolean;
  onRemote?: () => void;
};

export function MemoryGame({ lang, onExit, duel = false, onRemote }: MemoryGameProps) {
  const { game, done, seconds, deal, flip } = useMemoryGame();
  const { faces } = useGameFaces();
  // Kept apart from the dealt game, so that another round uses the same deck and size without
  // asking again.
  const [choice, setChoice] = useState<MemoryChoice>({ deck: 'faces', pairs: 6 });
  const [names, setNames] = useState(['', '']);
  const [error, setError] = useState('');
  // `moves` grows only when a second card is turned up, so a game with a single open card does not
  // yet count as begun here, and neither does a finished one.
  const exits = useLeaveQuestion(game !== null && game.moves > 0 && !done, onExit);
  const words = memoryCopy[lang];
  const party = partyCopy[lang];
  const rtl = isRtl(lang);

  // A single player takes only the first of the two name slots.
  const seats = duel ? names : names.slice(0, 1);
  // Faces and scores are matched by seat, so both must have the same length. A duel won 4 to 2
  // gives two faces and [4, 2]; a game alone gives one face and [0], since `scores` is not counted
  // without a duel.
  const award = useLocalHistory(
    'memory',
    done,
    () => addFaces(seats, faces),
    () => game?.scores.slice(0, seats.length) ?? [],
  );

  // One tap too many would leave a new game, or begin the next one before anybody has seen the
  // result.
  useTapGuard(done ? 'harm' : 'skip', game && `done: ${done}`);

  // The last pair may have been far down the page, and the result stands at its top.
  const top = useScrollToTop(done || null);
  const toTop = useBringIntoView(top, 'top');
  // Also deals the later rounds, which need no new check of the names: they can be edited only in
  // the setup, and that is gone after the first deal.
  const play = () => {
    deal(createMemory(Math.random, { duel, ...choice }));
    toTop();
  };
  // A single player sees no roster, so only a duel can fail on its names. Setting the error to an
  // empty text clears the message of an earlier try.
  const start = () => {
    const ready = !duel || validPlayers(names);
    setError(ready ? '' : party.namesError);
    if (ready) play();
  };

  const setup = (
    <>
      <RulesText lang={lang}>{duel ? words.intro : words.soloIntro}</RulesText>
      <PlayOnline lang={lang} onPress={onRemote} />
      <MemorySetup choice={choice} lang={lang} onChange={setChoice} />
      {duel && <GameRoster lang={lang} max={2} names={names} onChange={setNames} />}
      <StartGame lang={lang} onPress={start} />
    </>
  );
  // Takes the state as a parameter because `game` may be null; it is called only once there is
  // one. At the end `turn` is withheld from the scores, although the state still names the player
  // who found the last pair.
  const table = (current: MemoryState) => (
    <>
      {duel && (
        <>
          <DuelScores
            lang={lang}
            names={names}
            scores={current.scores}
            turn={done ? undefined : current.turn}
          />
          <VisuallyHidden>
            {done ? resultOf(current, names, lang) : `${turnWord[lang]}: ${names[current.turn]}`}
          </VisuallyHidden>
        </>
      )}
      <SideBySide gap={18} lang={lang}>
        <>
          {done && duel && (
            <GameText center rtl={rtl} title>
              {resultOf(current, names, lang)}
            </GameText>
          )}
          <GameText center rtl={rtl}>
            {done ? words.found : words.find}
          </GameText>
          {done && <XpEarned lang={lang} result={award} />}
          <GameStats
            items={[
              { label: words.moves, value: current.moves },
              { label: words.time, value: clock(seconds) },
              { label: words.run, value: current.best },
            ]}
            lang={lang}
          />
          {done && (
            <>
              <View style={{ alignItems: 'center' }}>
                <ArtIcon name="ui-trophy" size={100} />
              </View>
              <GameButton onPress={play}>{words.again}</GameButton>
            </>
          )}
        </>
        <MemoryGrid game={current} lang={lang} onFlip={flip} />
      </SideBySide>
    </>
  );

  // The outer view carries the ref that both scroll hooks aim at. The frame offers a new deal only
  // during play; at the end the table's own button does that.
  return (
    <View ref={top} style={{ flexGrow: 1 }}>
      <PartyFrame
        {...exits}
        error={error}
        icon={gameIconNames[duel ? 'memory' : 'memory-solo']}
        lang={lang}
        // No title while the player is asked whether to leave, so that only the question is shown.
        title={exits.leaving ? undefined : words.title}
        ways={game && !done ? [{ label: words.again, onPress: play }] : []}
      >
        {game ? table(game) : setup}
      </PartyFrame>
    </View>
  );
}

/**
 * Meant for a duel only: a game alone stays at 0 to 0 and would read as a tie. With scores [2, 4],
 * `first > second` is false, so the name at index 1 is the winner's.
 */
function resultOf(
  { scores: [first, second] }: MemoryState,
  names: readonly string[],
  lang: Locale,
): string {
  const { tie, winner } = partyCopy[lang];
  return first === second
    ? tie
    : `${winner}${colon(lang)}${isolate(names[first > second ? 0 : 1])}`;
}

/**
 * 65 gives "1:05". Minutes do not roll over into hours, so 3600 gives "60:00".
 */
const clock = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
