import type { Locale } from '@/contracts/locales';
import type { RoomAction } from '@/contracts/table/action';
import type { RoomPlayer } from '@/contracts/table/identity';
import type { TableSpeed } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';

export type Moment = { now: number; random: () => number };

/** What a game learns of its table. Players are meant by their position from here on. */
export type Setup = {
  code: string;
  locale: Locale;
  players: readonly RoomPlayer[];
  /** By player, for games between two teams. */
  teams: readonly (0 | 1)[];
  /** Who begins, when the host has chosen somebody. */
  first: number | null;
  speed: TableSpeed;
  options: TableOptions;
  /** What other tables of the same gathering have been asked. */
  asked: readonly number[];
};

export type TableOptions = Partial<
  Pick<RoomView, 'partners' | 'dominoRules' | 'colorTable'> & { level: 1 | 2 | 3 }
>;

export type Move = { player: number; host: boolean; action: RoomAction };

/** Whose phones are gone, and who decides for the table. */
export type Attendance = { absent: readonly number[]; host: number };

/** What the computer does for a player. */
export type Choice = Omit<RoomAction, 'requestId' | 'round'>;

/** The part of a table's view that belongs to its game. */
export type GameView = Pick<RoomView, 'phase'> &
  Partial<Omit<RoomView, 'code' | 'game' | 'players' | 'hostId' | 'selfId' | 'revision'>> & {
    /** Whom the player should take for the host, where that is not who decides for the table. */
    host?: number;
  };

/** Whom the table waits for, and whether it is for a card or for something to think about. */
export type Turn = {
  players: readonly number[];
  kind: 'card' | 'call';
  /** There is nothing to choose, so the computer need not think. */
  forced?: boolean;
  /** Each of them decides by themselves, under one clock. */
  together?: boolean;
};

/**
 * The rules of one online game over a plain record. Steps return the next record and never change
 * the one they are given; a move that is not allowed throws a `Refusal`, whose code tells the phone
 * whether to look again.
 */
export type OnlineGame<State> = {
  /** 1, and one more whenever the state takes another form: tables of the old form are closed. */
  version?: number;
  start(setup: Setup, moment: Moment): State;
  act(state: State, move: Move, moment: Moment): State;
  /** For games that wait for people: hears at the start who is there, and whenever that changes. */
  setAttendance?(state: State, attendance: Attendance, moment: Moment): State;
  /** What that player may see now. */
  view(state: State, player: number, now: number): GameView;
  /** For games that go on by themselves: when, and how. */
  dueAt?(state: State): number | null;
  runDue?(state: State, moment: Moment): State;
  /** The same with its full time, after the table stood still. */
  restartClock?(state: State, moment: Moment): State;
  /** For games that the computer can play, too. */
  turn?(state: State): Turn | null;
  choose?(state: State, player: number, moment: Moment): Choice;
  /** For somebody whose time has run out, if it is something else. */
  chooseOnTimeout?(state: State, player: number, moment: Moment): Choice;
  /** The questions of this game, so that the next table of the gathering gets others. */
  askedQuestions?(state: State): readonly number[];
  /** Counts the deals: somebody who came late sits down with a new one. */
  dealNumber?(state: State): number;
  /** Once it is over, what came of it. */
  outcome?(state: State): Outcome | null;
};

export type Outcome = {
  /** Counts the games that this table has finished. */
  match: number;
  /** By player, as the winners are their positions. */
  scores: readonly number[];
  winners: readonly number[];
};

/** The tables hold games of every kind, and none of their records. */

export type AnyGame = OnlineGame<any>;
