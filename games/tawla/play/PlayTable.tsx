import { type ReactNode, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton, GamePanel } from '@/games/kit/ui';
import { tawlaCopy } from '@/games/tawla/copy';
import type { TawlaSnapshot } from '@/games/tawla/record';
import { tawlaSteps } from '@/games/tawla/rules/legal-steps';
import { computerToPlay, type TawlaSession } from '@/games/tawla/session';
import { sharedBoardWidth, WIDE_WINDOW } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { colon, lineStyle } from '@/packages/ui/text';

import { DiceRow } from './DiceRow';
import { lastTurnLine, type MoveEffect, scoringLine, statusLine } from './lines';
import { effectOf, moveChoices } from './move-entry';
import { PlayBoard } from './PlayBoard';
import { SeatCards } from './SeatCards';
import { Sentence } from './Sentence';

/**
 * `source` is the point of the picked checker in the numbering of the seat to move. `effect` tells
 * whether the move just made has hit or trapped an opposing checker.
 */
export type MoveEntry = { source: number | null; effect: MoveEffect | null };

/**
 * The height of all that stands above and below the board: the players, the last turn, the dice and
 * the buttons. In a low window, those that leave the game may be out of sight.
 */
const SURROUNDINGS = 484;
const LEAST_SURROUNDINGS = 360;
/** The height of the board in relation to its width. */
const BOARD_SHAPE = 0.685;

type PlayTableProps = {
  saved: TawlaSnapshot;
  lang: Locale;
  /** Whether a change is still being saved, or could not be saved. */
  locked: boolean;
  computerPlays: boolean;
  side: number;
  compact: boolean;
  entry: MoveEntry;
  onEntry: (entry: MoveEntry) => void;
  run: (step: (session: TawlaSession) => Promise<unknown>) => Promise<boolean>;
};

/** A match in progress. Every change goes through `run`, which saves it before it is shown. */
export function PlayTable(props: PlayTableProps) {
  const { saved, lang, locked, computerPlays, side, compact, entry, onEntry, run } = props;
  const { game } = saved;
  const window = useWindowDimensions();
  // A phone on its side is wide, but so low that the page has to scroll.
  const roomy = Math.min(window.width, window.height) >= WIDE_WINDOW;
  const fit = (around: number) => sharedBoardWidth(window, around, BOARD_SHAPE);
  const words = tawlaCopy[lang];
  const moving = game.phase === 'move' && !computerToPlay(saved);

  const steps = useMemo(() => (moving ? tawlaSteps(game) : []), [moving, game]);
  const choices = useMemo(
    () => moveChoices(game, locked ? [] : steps, locked ? null : entry.source),
    [game, steps, locked, entry.source],
  );
  const act = (
    step: (session: TawlaSession) => Promise<unknown>,
    effect: MoveEffect | null = null,
  ) => {
    onEntry({ source: entry.source, effect });
    void run(step);
  };
  const status = statusLine(
    saved,
    {
      computerPlays,
      effect: entry.effect,
      done: moving && steps.length === 0,
      picked: choices.source !== null,
    },
    lang,
  );

  return (
    <View style={styles.table}>
      <SeatCards compact={compact} lang={lang} saved={saved} />
      <LastTurn lang={lang}>{lastTurnLine(saved, lang)}</LastTurn>
      <PlayBoard
        choices={choices}
        lang={lang}
        onMove={(way) => act((session) => session.move(way), effectOf(way))}
        onSelect={(source) => onEntry({ source, effect: null })}
        saved={saved}
        side={roomy ? Math.max(fit(SURROUNDINGS), Math.min(side, fit(LEAST_SURROUNDINGS))) : side}
      />
      <DiceRow game={game} lang={lang} />
      <LiveRegion>
        <Sentence lang={lang} testID="tawla-status">
          {status}
        </Sentence>
      </LiveRegion>
      {game.phase === 'over' && (
        <ScrollIntoView>
          <GameOver lang={lang} saved={saved}>
            <GameButton
              disabled={locked}
              onPress={() => act((session) => session.nextGame())}
              testID="tawla-next-game"
            >
              {words.nextGame}
            </GameButton>
          </GameOver>
        </ScrollIntoView>
      )}
      {game.phase === 'opening' && (
        <GameButton
          disabled={locked}
          onPress={() => act((session) => session.opening())}
          testID="tawla-opening"
        >
          {words.openingRoll}
        </GameButton>
      )}
      {game.phase === 'roll' && !computerToPlay(saved) && (
        <GameButton
          disabled={locked}
          onPress={() => act((session) => session.roll())}
          testID="tawla-roll"
        >
          {words.roll}
        </GameButton>
      )}
      {moving && (
        <View style={[styles.turn, lineStyle(lang)]}>
          <View style={styles.half}>
            <GameButton
              disabled={locked || game.turnSteps.length === 0}
              onPress={() => act((session) => session.undo())}
              secondary
              testID="tawla-undo"
            >
              {words.undo}
            </GameButton>
          </View>
          <View style={styles.half}>
            <GameButton
              disabled={locked || steps.length > 0}
              onPress={() => act((session) => session.end())}
              testID="tawla-done"
            >
              {game.passed ? words.next : words.done}
            </GameButton>
          </View>
        </View>
      )}
    </View>
  );
}

function LastTurn({ lang, children }: { lang: Locale; children: string }) {
  return (
    <LiveRegion style={styles.lastTurn} testID={children === '' ? undefined : 'tawla-last'}>
      <Sentence lang={lang} size="small">
        {children || ' '}
      </Sentence>
    </LiveRegion>
  );
}

type GameOverProps = { saved: TawlaSnapshot; lang: Locale; children: ReactNode };

/** Shown after a game that did not decide the match. */
function GameOver({ saved, lang, children }: GameOverProps) {
  const { result, score } = saved.game;
  const words = tawlaCopy[lang];
  if (!result) return null;
  return (
    <GamePanel>
      <Sentence lang={lang} size="title" testID="tawla-game-over">
        {words.kinds[result.kind]}
      </Sentence>
      <Sentence lang={lang}>
        {result.kind === 'draw'
          ? words.drawn
          : scoringLine(saved, result.winner, result.points, lang)}
      </Sentence>
      <Sentence lang={lang} size="small">
        {`${words.score}${colon(lang)}${score[0]} - ${score[1]}`}
      </Sentence>
      {children}
    </GamePanel>
  );
}

const styles = StyleSheet.create({
  table: { gap: 10 },
  lastTurn: { minHeight: 20 },
  turn: { gap: 10 },
  half: { flex: 1 },
});
