import type { Locale } from '@/contracts/locales';
import type { RoomAction } from '@/contracts/table/action';
import type { NewTableOptions } from '@/contracts/table/create';
import type { RoomPlayer } from '@/contracts/table/identity';
import type { TableSpeed } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';

export type Moment = { now: number; random: () => number };

/**
 * What a game learns of its table when it starts. Games refer to players by their position in
 * `players`.
 */
export type Setup = {
  code: string;
  locale: Locale;
  players: readonly RoomPlayer[];
  /** The team of each player, for games between two teams. */
  teams: readonly (0 | 1)[];
  /**
   * The player who deals first or, in trix, calls the first contracts; null if the host has chosen
   * none.
   */
  first: number | null;
  speed: TableSpeed;
  options: TableOptions;
  /**
   * The questions that these players may know, the oldest first. The game prefers others and, once
   * there are none, takes the oldest.
   */
  asked: readonly number[];
};

export type TableOptions = NewTableOptions & Pick<RoomView, 'colorTable'>;

export type Move = { player: number; host: boolean; action: RoomAction };

/** The positions of the players who have left or are absent, and of the present host. */
export type Attendance = { absent: readonly number[]; host: number };

/** An action that the computer chooses for a player. */
export type ComputerAction = Omit<RoomAction, 'requestId' | 'round'>;

/** The part of a table's view that belongs to its game. */
export type GameView = Pick<RoomView, 'phase'> &
  Partial<Omit<RoomView, 'code' | 'game' | 'players' | 'hostId' | 'selfId' | 'revision'>> & {
    /**
     * The player whom the phone should take for the host, if that is not the actual one. Older apps
     * take the host for the player who has asked the question.
     */
    host?: number;
  };

/** The players on turn. For a `call`, such as a bid, they get more time than for a card. */
export type Turn = {
  players: readonly number[];
  kind: 'card' | 'call';
  /** Whether there is nothing to choose, so that the computer moves sooner. */
  forced?: boolean;
  /** Whether these players all decide at the same time, under one clock. */
  together?: boolean;
  /** How much longer the computer waits than before other moves; less than 0 if it is quicker. */
  delayMs?: number;
};

/**
 * The rules of one online game, whose state is a plain record. The functions return the next state
 * and never change the given one. For a move that is not allowed they throw a `Refusal`, whose code
 * tells the phone whether to read the table again.
 */
export type OnlineGame<State> = {
  /**
   * 1 if missing. Raise it when the form of the state changes: running games with an older form are
   * then closed.
   */
  version?: number;
  start(setup: Setup, moment: Moment): State;
  act(state: State, move: Move, moment: Moment): State;
  /**
   * For games that wait for people: tells the game who is there, at the start and whenever that
   * changes.
   */
  setAttendance?(state: State, attendance: Attendance, moment: Moment): State;
  /** Returns what this player may see now. */
  view(state: State, player: number, now: number): GameView;
  /**
   * For games in which something happens without a player's action. `dueAt` tells when, `runDue`
   * does it.
   */
  dueAt?(state: State): number | null;
  runDue?(state: State, moment: Moment): State;
  /** For games whose players say themselves that the time of a turn is up: tells when it is. */
  timeIsUpAt?(state: State): number | null;
  /** Gives the game's clock at least its full time again, after the table has stood still. */
  restartClock?(state: State, moment: Moment): State;
  /**
   * For games that the computer can play: who is on turn, and which action the computer chooses.
   */
  turn?(state: State): Turn | null;
  choose?(state: State, player: number, moment: Moment): ComputerAction;
  /** The action for a person whose time has run out, if it differs from that of `choose`. */
  chooseOnTimeout?(state: State, player: number, moment: Moment): ComputerAction;
  /**
   * The questions of this game, as positions in a list that never changes its order, so that the
   * next table prefers others. `QuestionHistory` knows which games and languages share a list.
   */
  askedQuestions?(state: State): readonly number[];
  /** The one of `askedQuestions` that the players see now. */
  shownQuestion?(state: State): number | undefined;
  /** Counts the deals, because latecomers sit down when a new one begins. */
  dealNumber?(state: State): number;
  /** Whether no deal can follow the present one, so that latecomers get no chair any more. */
  isLastDeal?(state: State): boolean;
  /**
   * For games with rounds, after each of which the host goes on: shows the result if all rounds are
   * over, and otherwise changes nothing.
   */
  showResult?(state: State, moment: Moment): State;
  /**
   * The result, or null while the game is not over. It is known as soon as the last card has been
   * played or the last round is scored, though `view` may not show it yet.
   */
  outcome?(state: State): Outcome | null;
};

export type Outcome = {
  /** The number of this game at its table, counted from 1. */
  match: number;
  /** The score of each player; `winners` holds the positions of players. */
  scores: readonly number[];
  winners: readonly number[];
};

/** Tables keep games of every kind, and never look into their states. */
export type AnyGame = OnlineGame<any>;
