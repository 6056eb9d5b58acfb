/*
 * Picks the one component that draws the current game and turns what the player does there into
 * calls of `act`. The tests run from top to bottom and the first match returns, so their order
 * decides when a room fits more than one of them, and `VoteRounds` takes whatever is left. The
 * promises from `act` are dropped with `void`, so a panel does not learn here whether its action
 * succeeded.
 */
import type { OnlineTable } from './online-table';
import { VoteRounds } from './VoteRounds';
import { RemoteColorCards } from '../colors/RemoteColorCards';
import type { PanelProps } from '../panels/panel-room';
import { RemoteBoard } from '../panels/RemoteBoard';
import { RemoteParty } from '../panels/RemoteParty';
import { RemoteQuiz } from '../panels/RemoteQuiz';
import { RemoteSpeed } from '../panels/RemoteSpeed';
import { RemoteTable } from '../panels/RemoteTable';
import { RemoteTeam } from '../panels/RemoteTeam';
import { RemoteWriting } from '../panels/RemoteWriting';
import type { TableFinish } from '../record/GameOver';
import type { RoomChrome } from '../room-chrome';
import { RemoteShedding } from '../shedding/RemoteShedding';
import { RemoteTarneeb } from '../tarneeb/RemoteTarneeb';
import { RemoteTrix } from '../trix/RemoteTrix';

type GameViewProps = PanelProps & {
  act: OnlineTable['act'];
  /** Given to a card table that fills the screen. */
  chrome?: RoomChrome;
  finish?: TableFinish;
};

/** The running or finished game of a table, whichever it is. */
export function GameView({ act, chrome, finish, ...panel }: GameViewProps) {
  const { code, game, selfId, round, phase, teamGame, party, table, board } = panel.room;
  // As a key, this stays the same from round to round, so a card table keeps its own state between
  // deals. Another table code or player id mounts it anew.
  const seat = `${code}:${selfId}`;
  // Changes with each round and phase: when round 2 moves on from `voting`, the key changes and
  // React mounts a fresh panel, so nothing typed or chosen earlier is carried over.
  const turn = `${code}:${round}:${phase}`;
  const next = () => void act('next');
  const vote = (choice: number) => void act('vote', { choice });

  if (game === 'trix') {
    return (
      <RemoteTrix
        key={seat}
        {...panel}
        chrome={chrome}
        finish={finish}
        onAction={(type, payload) => void act(type, payload)}
      />
    );
  }
  if (game === 'tarneeb') {
    return (
      <RemoteTarneeb
        key={seat}
        {...panel}
        chrome={chrome}
        finish={finish}
        onAction={(type, payload) => void act(type, payload)}
      />
    );
  }
  if (game === 'color-cards') {
    // Without `chrome` this returns undefined and nothing is drawn; it does not fall through to
    // the panels below.
    return (
      chrome && (
        <RemoteColorCards
          key={seat}
          {...panel}
          chrome={chrome}
          finish={finish}
          onAction={(type, payload) => void act(type, payload)}
        />
      )
    );
  }
  if (game === 'shedding') {
    const play = (type: Parameters<typeof act>[0], cardId?: string) => void act(type, { cardId });
    return <RemoteShedding key={seat} {...panel} chrome={chrome} onAction={play} />;
  }
  // Stands above the tests for `write`, `speed` and the quizzes, so a team game gets the team
  // panel whichever of those it is.
  if (teamGame)
    return <RemoteTeam {...panel} onAction={(type, text) => void act(type, { text })} />;
  if (game === 'write') {
    return (
      <RemoteWriting
        key={turn}
        {...panel}
        onAnswer={(text) => void act('answer', { text })}
        onAuthors={(authors) => void act('authors', { authors })}
        onNext={next}
      />
    );
  }
  if (game === 'speed') return <RemoteSpeed {...panel} onNext={next} onVote={vote} />;
  if (game === 'proverb' || game === 'number') {
    return (
      <RemoteQuiz
        key={turn}
        {...panel}
        onGuess={(value) => void act('guess', { value })}
        onNext={next}
        onQuestion={(prompt, value) => void act('set-question', { prompt, value })}
        onVote={vote}
      />
    );
  }
  if (party) return <RemoteParty {...panel} onAction={(type, text) => void act(type, { text })} />;
  if (table) {
    const move = (type: Parameters<typeof act>[0], choice?: number, end?: 'left' | 'right') =>
      void act(type, { choice, end });
    return <RemoteTable {...panel} onAction={move} />;
  }
  if (board) {
    return (
      <RemoteBoard
        {...panel}
        onHide={() => void act('hide')}
        onMove={(choice) => void act('move', { choice })}
      />
    );
  }
  return <VoteRounds {...panel} onNext={next} onVote={vote} />;
}
