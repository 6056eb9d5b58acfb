/*
 * Shows the winners, the list of scores and the award at the end of the game, inside the frame for
 * finished games.
 */
import type { ReactNode } from 'react';

import type { Locale } from '@/contracts/locales';
import { SavedFaces } from '@/games/kit/GameIdentity';
import { GameEnd, ScoreList, Winners } from '@/games/podium/GameEnd';
import type { XpAward } from '@/progression/local-xp/queue';
import { partyCopy } from '@/words/party';

import type { WriteSnapshot } from './record';

type FinalScoresProps = {
  saved: WriteSnapshot;
  lang: Locale;
  award: XpAward | null;
  /** The button that keeps the result. */
  button: ReactNode;
};

/**
 * Faces come from the saved roster, but names and scores come from the game.
 */
export function FinalScores({ saved: { roster, game }, lang, award, button }: FinalScoresProps) {
  // The winners and the list get the same data, so they cannot disagree about a score.
  const result = { lang, players: game.players, scores: game.scores };
  return (
    <SavedFaces faces={roster.map(({ face }) => face)}>
      <GameEnd
        award={award}
        button={button}
        details={<ScoreList {...result} id="write-score" inPoints />}
        lang={lang}
        title={partyCopy[lang].results}
      >
        <Winners {...result} />
      </GameEnd>
    </SavedFaces>
  );
}
