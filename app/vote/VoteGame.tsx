/*
 * Shows either the setup of the vote game or its running round, depending on `root.screen`, and
 * turns what those views report into state changes. The round is not kept here: each change goes
 * to `move` as a function of the current state and comes back through `root`. The custom questions
 * are the exception, held in a list that both views read.
 */
import { useEffect } from 'react';

import { LanguageSwitch } from '@/app/language/LanguageSwitch';
import type { DeviceLanguage } from '@/app/language/use-device-language';
import * as moves from '@/app/root/moves';
import type { Navigate, RootState } from '@/app/root/state';
import { QuestionList } from '@/games/vote/question-list';
import { VoteRoundScreen } from '@/games/vote/VoteRoundScreen';
import { VoteSetup } from '@/games/vote/VoteSetup';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';

type VoteGameProps = { root: RootState; move: Navigate; language: DeviceLanguage };

/**
 * Made once for the module, so the game finds the same list when it is opened again. The effect
 * below still asks it to load on every mount.
 */
const questions = new QuestionList(() => privateStore('custom-questions'));

/** Draws the vote game on one phone: its setup, or the round that `root` holds. */
export function VoteGame({ root, move, language }: VoteGameProps) {
  const { questions: custom } = useObservable(questions);
  // `void` drops the result of `load`, since an effect may return nothing but a cleanup function.
  useEffect(() => void questions.load(), []);
  const award = useLocalXp(root.voteGame, root.voteRound?.phase === 'finished');
  const { lang } = language;
  // One tap too many would vote for a player, or skip the question or the votes.
  useTapGuard('skip', `${root.screen} ${root.voteRound?.phase}`);
  const exit = () => move((state) => moves.go(state, 'games'));

  if (root.screen === 'setup') {
    return (
      <VoteSetup
        custom={custom}
        lang={lang}
        onChange={(change) => move((state) => ({ ...state, ...change }))}
        onExit={exit}
        onRemote={() => move((state) => moves.playOnline(state, state.voteGame))}
        onStart={() => move((state) => moves.go(state, 'round'))}
        questions={questions}
        vote={root}
      />
    );
  }
  // The state can name another screen than the setup while it holds no round; there is nothing to
  // draw then.
  if (!root.voteRound) return null;
  // Playing again clears the round and goes to the setup in one update. `onRound` applies its
  // change to the round in the current state, not the one drawn, and leaves null if the round has
  // gone.
  return (
    <VoteRoundScreen
      award={award}
      custom={custom}
      lang={lang}
      languageSwitch={<LanguageSwitch language={language} />}
      onAgain={() => move((state) => moves.go({ ...state, voteRound: null }, 'setup'))}
      onExit={exit}
      onRound={(change) =>
        move((state) => ({ ...state, voteRound: state.voteRound && change(state.voteRound) }))
      }
      packId={root.votePack}
      round={root.voteRound}
    />
  );
}
