/*
 * Picks the panel for a room's game and turns what the player does there into table actions.
 * `RemoteGame` looks up `room.game` in `views` and calls the function it finds with all its props.
 * That function takes `act` out and gives the panel narrower callbacks, or `act` itself where the
 * panel builds its own fields. The keys decide when a panel loses its local state: with another
 * seat, or with each round and phase.
 */
import type { ReactNode } from 'react';

import type { RoomGame } from '@/contracts/table/games';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { RemoteColorCards } from '@/rooms/colors/RemoteColorCards';
import type { OnlineTable } from '@/rooms/online-table/online-table';
import type { PanelProps } from '@/rooms/panels/panel-props';
import { RemoteBoard } from '@/rooms/panels/RemoteBoard';
import { RemoteParty } from '@/rooms/panels/RemoteParty';
import { RemoteQuiz } from '@/rooms/panels/RemoteQuiz';
import { RemoteSpeed } from '@/rooms/panels/RemoteSpeed';
import { RemoteTable } from '@/rooms/panels/RemoteTable';
import { RemoteTeam } from '@/rooms/panels/RemoteTeam';
import { RemoteWriting } from '@/rooms/panels/RemoteWriting';
import type { TableFinish } from '@/rooms/score-sheets/GameOver';
import { RemoteShedding } from '@/rooms/shedding/RemoteShedding';
import { RemoteTarneeb } from '@/rooms/tarneeb/RemoteTarneeb';
import { RemoteTrix } from '@/rooms/trix/RemoteTrix';

import { VoteRounds } from './VoteRounds';

type RemoteGameProps = PanelProps & {
  /**
   * Each view takes this out before it spreads the rest, so a panel gets it only under the name of
   * a callback.
   */
  act: OnlineTable['act'];
  /** Given to a card table that fills the screen. */
  chrome?: RoomChrome;
  finish?: TableFinish;
};
/**
 * Views are called as plain functions and not rendered as components, so they must not use hooks:
 * the hooks of `RemoteGame` would then change with the game.
 */
type View = (props: RemoteGameProps) => ReactNode;

/** React keys that reset a view: `seatOf` for another seat, `turnOf` for each round and phase. */
const seatOf = ({ room: { code, selfId } }: PanelProps) => `${code}:${selfId}`;
/**
 * In round 2 the key ends in `:2:finished` once the game is over. Any change of round or phase
 * gives a new key, and React then mounts a fresh panel.
 */
const turnOf = ({ room: { code, round, phase } }: PanelProps) => `${code}:${round}:${phase}`;

/**
 * There is no key here, so a new round alone does not reset `VoteRounds`.
 */
const votes: View = ({ act, ...panel }) => (
  <VoteRounds
    {...panel}
    onNext={() => void act('next')}
    onVote={(choice) => void act('vote', { choice })}
  />
);

/**
 * The key ends the panel's local state with its phase, so nothing half entered is carried into the
 * next one.
 */
const quiz: View = ({ act, ...panel }) => (
  <RemoteQuiz
    key={turnOf(panel)}
    {...panel}
    onGuess={(value) => void act('guess', { value })}
    onNext={() => void act('next')}
    onQuestion={(prompt, value) => void act('set-question', { prompt, value })}
    onVote={(choice) => void act('vote', { choice })}
  />
);

const board: View = ({ act, ...panel }) => (
  <RemoteBoard
    {...panel}
    onHide={() => void act('hide')}
    onMove={(choice) => void act('move', { choice })}
  />
);

/**
 * The panel names the action; `choice` and `end` are packed into one object of fields.
 */
const table: View = ({ act, ...panel }) => (
  <RemoteTable {...panel} onAction={(type, choice, end) => void act(type, { choice, end })} />
);

const party: View = ({ act, ...panel }) => (
  <RemoteParty {...panel} onAction={(type, text) => void act(type, { text })} />
);

const teams: View = ({ act, ...panel }) => (
  <RemoteTeam {...panel} onAction={(type, text) => void act(type, { text })} />
);

/**
 * `Record` makes the compiler ask for an entry for each `RoomGame`, so a game added to that type
 * cannot be left out here.
 */
const views: Record<RoomGame, View> = {
  who: votes,
  two: votes,
  xo: board,
  memory: board,
  proverb: quiz,
  number: quiz,
  write: ({ act, ...panel }) => (
    <RemoteWriting
      key={turnOf(panel)}
      {...panel}
      onAnswer={(text) => void act('answer', { text })}
      onAuthors={(authors) => void act('authors', { authors })}
      onNext={() => void act('next')}
    />
  ),
  ludo: table,
  domino: table,
  chain: party,
  yesno: party,
  speed: ({ act, ...panel }) => (
    <RemoteSpeed
      {...panel}
      onNext={() => void act('next')}
      onVote={(choice) => void act('vote', { choice })}
    />
  ),
  banned: teams,
  charades: teams,
  // Keyed by seat and not by round: the panel keeps its state from one round to the next, but not
  // when another player's seat is shown.
  shedding: ({ act, ...panel }) => (
    <RemoteShedding
      key={seatOf(panel)}
      {...panel}
      onAction={(type, cardId) => void act(type, { cardId })}
    />
  ),
  tarneeb: ({ act, ...panel }) => <RemoteTarneeb key={seatOf(panel)} {...panel} onAction={act} />,
  trix: ({ act, ...panel }) => <RemoteTrix key={seatOf(panel)} {...panel} onAction={act} />,
  'color-cards': ({ act, chrome, ...panel }) =>
    chrome && <RemoteColorCards key={seatOf(panel)} {...panel} chrome={chrome} onAction={act} />,
};

/** Draws the game of a table, while it runs and when it is finished. */
export const RemoteGame: View = (props) => views[props.room.game](props);
