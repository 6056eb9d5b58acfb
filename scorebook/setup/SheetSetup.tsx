/*
 * Shows one step of the setup at a time, under a header with a back button and progress dots, and
 * an error below it. `setup.step` picks the body. The wizard stores no setup itself: a step passes
 * a whole new state to `onChange`, and the screen moves on only when the owner hands that state
 * back as `setup`. The first step is a cover that sorts the open games by age and places them
 * above or below the choice of a new game.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { INK, rowOf } from '@/games/kit/ink';
import { NotebookMark } from '@/games/kit/marks';
import {
  ModePill,
  SheetAlert,
  SheetButton,
  SheetCard,
  SheetText,
  SheetTitle,
  StepDots,
} from '@/games/kit/notebook';
import { setupDots, type SetupStep } from '@/scorebook/engine/setup/setup';
import { isFresh, type OpenSheetRow } from '@/scorebook/sheets/open-games';
import { OpenGames } from '@/scorebook/sheets/OpenGames';
import { penLine } from '@/scorebook/sheets/pen-line';
import type { RecentSheetRow } from '@/scorebook/sheets/recent-sheets';
import { RecentGames } from '@/scorebook/sheets/RecentGames';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { GameStep } from './GameStep';
import type { GatheringGuests } from './GuestChips';
import { ModeStep } from './ModeStep';
import { PlayersStep } from './PlayersStep';
import { RulesStep } from './RulesStep';
import { SeatsStep } from './SeatsStep';
import type { StepProps } from './step-props';
import { TeamsStep } from './TeamsStep';

type SheetSetupProps = StepProps & {
  /**
   * Called at every step, including the first. The wizard does not change the step itself, so the
   * owner decides where back leads.
   */
  onBack: () => void;
  /** The people of the gathering that the score book was opened from. */
  guests: GatheringGuests;
  fromGathering: boolean;
  /**
   * Only null hides the alert; an empty string would still show one.
   */
  error: string | null;
  /**
   * Left out, this list and `open` count as empty.
   */
  recent?: readonly RecentSheetRow[];
  open?: readonly OpenSheetRow[];
  /** Whether some open games cannot be read. */
  unreadable?: boolean;
  onResume: (id: string) => void;
  onDelete: (id: string) => void;
};

/**
 * The key of each step's title in the copy. `as const` keeps the exact keys, which the lookup
 * `copy[TITLES[step]]` needs to pass the type check.
 */
const TITLES = {
  game: 'stepGame',
  mode: 'stepMode',
  players: 'stepPlayers',
  teams: 'stepTeams',
  seats: 'stepSeats',
  rules: 'stepRules',
} as const;

/**
 * The steps to a new game. The first one also lists the open games and those that were finished
 * last.
 */
export function SheetSetup(props: SheetSetupProps) {
  const { lang, setup, onChange, onPlay, busy, onBack, guests, error } = props;
  const copy = scoreCopy[lang];
  const { step, game, mode } = setup;
  // A step without a dot gives an index of -1, which is raised to 0. With five dots, the players'
  // step at index 2 reads as 3 of 5, and the rules get index 4 and read as 5 of 5.
  const dots = setupDots(setup);
  // The rules have no dot of their own: the players open them from the last step, and its dot stays
  // marked.
  const at = step === 'rules' ? dots.length - 1 : Math.max(0, dots.indexOf(step));
  const stepProps = { lang, setup, onChange, onPlay, busy };
  // The record type demands a body for every step. All six elements are created at each render,
  // but only the current one is mounted, so whatever a step keeps in its own state is lost when
  // the players leave it.
  const bodies: Record<SetupStep, ReactNode> = {
    game: <Cover {...props} />,
    mode: <ModeStep {...stepProps} />,
    players: <PlayersStep {...stepProps} guests={guests} />,
    teams: <TeamsStep {...stepProps} />,
    seats: <SeatsStep {...stepProps} />,
    rules: <RulesStep {...stepProps} />,
  };

  return (
    <View style={styles.screen} testID={`setup-${step}`}>
      <View style={[styles.header, rowOf(lang)]}>
        <View style={[styles.side, rowOf(lang)]}>
          <SheetButton
            compact
            kind="quiet"
            label={copy.back}
            lang={lang}
            onPress={onBack}
            testID="setup-back"
          />
        </View>
        <StepDots
          at={at}
          count={dots.length}
          label={fill(copy.stepOf, { n: at + 1, total: dots.length })}
          lang={lang}
        />
        <View style={styles.side} />
      </View>
      {step !== 'game' && (
        <View style={[styles.title, rowOf(lang)]}>
          <SheetTitle lang={lang} size={21}>
            {copy[TITLES[step]]}
          </SheetTitle>
          {step !== 'mode' && game && mode && (
            <ModePill text={fill(copy.modePill, { game: copy.games[game], mode: copy[mode] })} />
          )}
        </View>
      )}
      {bodies[step]}
      {error !== null && <SheetAlert lang={lang}>{error}</SheetAlert>}
    </View>
  );
}

/**
 * The cover of the first step. The question about the game is its heading while no fresh game is
 * open; otherwise the fresh games come first and the choice below them is headed as a new game.
 */
function Cover(props: SheetSetupProps) {
  const { lang, busy, fromGathering, recent = [], open = [], unreadable } = props;
  const { onResume, onDelete } = props;
  const copy = scoreCopy[lang];
  // Taken once, when the cover is mounted. With a new date at each render, a game near the age
  // limit could jump from one list to the other under the player's finger.
  const [today] = useState(() => new Date());
  // The two filters are exact opposites and use the same `today`, so each open game lands in one
  // list only. One changed 23 hours ago stands above the new games, one changed 25 hours ago below
  // them.
  const fresh = open.filter((row) => isFresh(row, today));
  const old = open.filter((row) => !isFresh(row, today));
  // Both lists get the same handlers, so an old game can be resumed and deleted just like a fresh
  // one.
  const listed = { busy, lang, onDelete, onResume };
  return (
    <>
      <View style={styles.cover}>
        <NotebookMark size={84} />
        <SheetTitle center lang={lang} size={30}>
          {copy.title}
        </SheetTitle>
        <SheetText center lang={lang} size={15} tone="cream">
          {copy.tagline}
        </SheetText>
        <SheetText center lang={lang} tone="gold">
          {penLine(copy.penLines, today)}
        </SheetText>
      </View>
      {unreadable && (
        <SheetCard edge={INK.gold}>
          <SheetText lang={lang} size={15} tone="cream">
            {copy.unreadable}
          </SheetText>
          <SheetText lang={lang}>{copy.unreadableHint}</SheetText>
        </SheetCard>
      )}
      {fresh.length === 0 && (
        <SheetTitle lang={lang} size={20}>
          {copy.stepGame}
        </SheetTitle>
      )}
      {fromGathering && (
        <SheetText lang={lang} size={14} tone="mint">
          {copy.fromGathering}
        </SheetText>
      )}
      {fresh.length > 0 && (
        <>
          <OpenGames {...listed} open={fresh} />
          <SheetTitle lang={lang} size={20}>
            {copy.newGame}
          </SheetTitle>
        </>
      )}
      <GameStep {...props} />
      {old.length > 0 && <OpenGames {...listed} open={old} quiet />}
      {recent.length > 0 && <RecentGames lang={lang} recent={recent} />}
    </>
  );
}

/**
 * `side` gives the back button and the empty view opposite it the same share of the width, which
 * keeps the dots in the middle.
 */
const styles = StyleSheet.create({
  screen: { gap: 8 },
  header: { alignItems: 'center', gap: 8 },
  side: { flex: 1 },
  title: { flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8 },
  cover: { alignItems: 'center', gap: 2 },
});
