/*
 * Puts the state of a table into one string for a screen reader. spokenSummary joins what
 * sentences returns; that function answers for closed tables and lobbies itself and otherwise
 * picks the voice of the game from voices. A voice lists its sentences in the order in which they
 * are heard, with false or undefined where one does not apply. Nothing is remembered between
 * calls, so repetition is avoided by leaving out, in a later phase, what an earlier one has told.
 */
import type { Locale } from '@/contracts/locales';
import { isCardGame, type RoomGame } from '@/contracts/table/games';
import type { PartyView, TeamGameView } from '@/contracts/table/party';
import type { RoomView } from '@/contracts/table/view';
import { chainCopy } from '@/games/chain/copy';
import { endLabel } from '@/games/domino/words';
import { rankPlayers } from '@/games/kit/ranking';
import { ludoCopy } from '@/games/ludo/copy';
import { writeCopy } from '@/games/write/copy';
import { formatSignedNumber } from '@/packages/ui/numbers';
import { countPoints } from '@/packages/ui/points';
import { fillPlain, joinList } from '@/packages/ui/text';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { boardCopy } from '@/rooms/panels/board-copy';
import { remotePartyCopy, teamTurnResult } from '@/rooms/panels/party-copy';
import { quizCopy } from '@/rooms/panels/quiz-copy';
import { voteOptions, voteQuestion } from '@/rooms/panels/vote-question';
import { isHost } from '@/rooms/room-view/is-host';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { playersWithPoints } from '@/rooms/room-view/players-with-points';
import { wasRight } from '@/rooms/room-view/question';
import { roomCopy } from '@/words/room';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

/** Sentences to read out one after the other; false and empty ones are left out. */
type Sentences = (string | false | undefined)[];
/**
 * A voice is asked only when the table is neither closed nor in the lobby, so it need not handle
 * those two phases.
 */
type Voice = (room: RoomView, lang: Locale) => Sentences;

/**
 * A seat without a player gives an empty name here, so that the word “undefined” is not read out.
 */
const turnOf = (room: RoomView, seat: number, lang: Locale) =>
  seat === ownSeat(room)
    ? tableLobbyCopy[lang].yourTurn
    : fillPlain(ludoCopy[lang].turn, { name: room.players[seat]?.name ?? '' });

/** Lists the players with their points, the leader first. */
const standingsOf = (room: RoomView, lang: Locale) =>
  joinList(
    lang,
    rankPlayers(playersWithPoints(room)).map(
      ({ name, score }) => `${name}: ${countPoints(lang, score)}`,
    ),
  );

/** Returns whose turn it is in a game that waits for players who are away. */
const boardTurn = (room: RoomView, seat: number, lang: Locale) => {
  // The list of players who are away holds ids, so the seat has to be turned into its player's id
  // before it is looked up. If Rima is away on her turn, the result is “Turn: Rima, away”.
  const turn = turnOf(room, seat, lang);
  const isAway = room.away?.includes(room.players[seat]?.id);
  return isAway ? joinList(lang, [turn, boardCopy[lang].away]) : turn;
};

const xo: Voice = (room, lang) => {
  const { board } = room;
  if (!board) return [];
  // A board without a winner field counts as having none, so once the game is done it is told as a
  // draw.
  const { turn, done, winner = null, cells = [] } = board;
  const words = boardCopy[lang];
  // The place in this list is the seat: seat 0 plays X and seat 1 plays O. Cells are read out from
  // 1, and a mark that has no cell yet becomes false and is dropped.
  const marks = ['X', 'O'].map((mark, seat) => {
    const own = cells.flatMap((owner, cell) => (owner === seat ? [cell + 1] : []));
    return own.length > 0 && `${mark}: ${joinList(lang, own)}`;
  });
  if (!done) return [...marks, boardTurn(room, turn, lang)];
  return [
    ...marks,
    winner === null ? words.draw : `${words.winner}: ${room.players[winner]?.name}`,
  ];
};

const memory: Voice = (room, lang) => {
  const { board } = room;
  if (!board) return [];
  const { turn, done, cards = [], open = [], matched = [] } = board;
  // Indexes and faces start at 0 in the data and at 1 in speech: index 3 with face 7 is “Card 4:
  // 8”.
  const shown = open.map(
    (card) => `${boardCopy[lang].card} ${card + 1}: ${(cards[card] ?? 0) + 1}`,
  );
  return [
    done && roomCopy[lang].results,
    ...shown,
    // A pair that was found no longer counts as open, so the new points tell of it.
    open.length === 0 && matched.length > 0 && standingsOf(room, lang),
    !done && boardTurn(room, turn, lang),
  ];
};

const ludo: Voice = (room, lang) => {
  const { table } = room;
  if (table?.kind !== 'ludo') return [];
  const { phase, die, turn, captured, winner } = table.game;
  const words = ludoCopy[lang];
  // Compared with null because seat 0 can win too. It comes before the phases, as the lines below
  // have no words for a finished game.
  if (winner !== null) return [`${boardCopy[lang].winner}: ${room.players[winner]?.name}`];
  if (phase === 'roll' || phase === 'handoff') return [turnOf(room, turn, lang)];
  // After a 6 with legal moves, the listener hears the roll and the request to choose. Once the
  // pawn has moved, only a capture and the extra roll are told; the extra roll is held back during
  // the move phase.
  return [
    // Read out only before the pawn moves, so that the roll is not heard twice.
    phase !== 'resolved' &&
      fillPlain(words.lastRoll, { name: room.players[turn]?.name ?? '', die }),
    phase === 'no-move' && words.noMove,
    phase === 'move' && table.moves.length > 0 && words.choose,
    captured > 0 && words.captured(captured),
    phase !== 'move' && die === 6 && words.again,
  ];
};

const domino: Voice = (room, lang) => {
  const { table, dominoMatch } = room;
  if (table?.kind !== 'domino') return [];
  const { board, turn, done, winners } = table;
  // An empty board has no ends, so both entries are false until the first tile lies there.
  const ends = (['left', 'right'] as const).map(
    (end) => board.length > 0 && endLabel(board, end, lang),
  );
  if (!done) return [...ends, turnOf(room, turn, lang)];
  // Several players can win together. With no winners the names come out empty, which is told as a
  // draw below.
  const names = joinList(
    lang,
    winners.map((seat) => room.players[seat]?.name ?? ''),
  );
  return [
    names === '' ? boardCopy[lang].draw : `${boardCopy[lang].winner}: ${names}`,
    dominoMatch && standingsOf(room, lang),
  ];
};

/** Returns the voice of a game in which all players answer the same question. */
const rounds =
  (question: (room: RoomView) => string | undefined, answer: Voice): Voice =>
  (room, lang) => {
    // The order of the checks matters: submitted comes after reveal, so that players who have
    // answered still hear the right answer and the points. The round is counted from 0, so round 0
    // is “Question 1”.
    const { phase, submitted, round } = room;
    const { sealed, results, round: number } = roomCopy[lang];
    if (phase === 'finished') return [results, standingsOf(room, lang)];
    if (phase === 'reveal') return [...answer(room, lang), standingsOf(room, lang)];
    if (submitted) return [sealed];
    return [`${number} ${round + 1}`, question(room)];
  };

const prompt = ({ question }: RoomView) => question?.prompt;

/** In a game where players choose between two things, these are the question. */
const questionOf = (room: RoomView) =>
  room.game === 'two' ? joinList(room.locale, voteOptions(room)) : voteQuestion(room, room.locale);

const votes = rounds(questionOf, (room, lang) => {
  const options = voteOptions(room);
  // A vote of 0 is a real choice, the first option, so only a missing vote or null drops the
  // player from the list.
  const chosen = room.players.flatMap(({ name }, seat) => {
    const vote = room.votes?.[seat] ?? null;
    return vote === null ? [] : `${name}: ${options[vote]}`;
  });
  return [roomCopy[lang].results, joinList(lang, chosen)];
});

const proverb = rounds(prompt, (room, lang) => {
  const { question } = room;
  const { correct, right, wrong } = quizCopy[lang];
  // The correct value is an index into the options here. With correct 1 and the options “then” and
  // “than never”, the second is read out.
  return [
    wasRight(room, ownSeat(room)) ? right : wrong,
    `${correct}: ${question?.options?.[question.correct ?? 0] ?? ''}`,
  ];
});

/**
 * Unlike in proverb, the correct value is the answer itself, so it is formatted as a number and
 * not looked up.
 */
const guesses = rounds(prompt, ({ question }, lang) => [
  `${quizCopy[lang].correct}: ${formatSignedNumber(lang, question?.correct ?? 0)}`,
]);
const number: Voice = (room, lang) => {
  const { question, preparing } = quizCopy[lang];
  // In the prompt phase the host is asked for the question while the others hear that it is being
  // prepared. Other phases follow the usual rounds.
  return room.phase === 'prompt' ? [isHost(room) ? question : preparing] : guesses(room, lang);
};

/**
 * Authors are found by id, because a card does not carry a seat.
 */
const answers = rounds(prompt, ({ writing, players }, lang) => [
  roomCopy[lang].results,
  ...(writing?.cards ?? []).map(
    ({ text, authorId }) => `${players.find(({ id }) => id === authorId)?.name}: ${text}`,
  ),
]);
const write: Voice = (room, lang) =>
  room.phase === 'guessing' && !room.submitted ? [writeCopy[lang].match] : answers(room, lang);

const party: Voice = (room, lang) => {
  // Comes before the check for a party, so that the final standings are read out even if the room
  // has none any more.
  if (room.phase === 'finished') return [roomCopy[lang].results, standingsOf(room, lang)];
  if (!room.party) return [];
  const { phase, turn, referee, alive, award = 0 } = room.party;
  const { judge, turnScore } = timedCopy[lang];
  const words = remotePartyCopy[lang];
  const name = room.players[turn]?.name;
  // Phases that are not listed here fall through to the general sentences: who is out, whose turn
  // it is and who referees.
  const moment: Partial<Record<PartyView['phase'], Sentences>> = {
    judge: [words.verdict],
    dispute: [judge],
    paused: [chainCopy[lang].paused],
    result: [name, `${turnScore}: ${award}`],
  };
  // The filter must run on the full list of players, since alive is indexed by seat.
  const out = room.players.filter((_, seat) => !alive[seat]).map(({ name }) => name);
  return (
    moment[phase] ?? [
      out.length > 0 && `${chainCopy[lang].out}: ${joinList(lang, out)}`,
      turnOf(room, turn, lang),
      `${words.referee}: ${room.players[referee]?.name}`,
    ]
  );
};

const teams: Voice = (room, lang) => {
  const { teamGame, players } = room;
  if (!teamGame) return [];
  const { kind, phase, actor, referee, activeTeam, scores, award } = teamGame;
  const { mint, fire, judge, paused } = timedCopy[lang];
  const words = teamCopy[lang];
  const names = [mint, fire];
  const [first = 0, second = 0] = scores;
  const totals = joinList(
    lang,
    [first, second].map((score, team) => `${names[team]}: ${countPoints(lang, score)}`),
  );
  // On equal scores this would name the second team, so it may be used only after the check for a
  // tie, as in finished below.
  const winner = `${words.winner}: ${first > second ? mint : fire}`;
  const moment: Partial<Record<TeamGameView['phase'], Sentences>> = {
    // In charades the referee first writes a title, so players have to hear when it is ready. In
    // the other team game, the word is there from the beginning.
    ...(kind === 'charades' && {
      ready: [ownSeat(room) === actor ? words.ready : words.waiting],
    }),
    dispute: [judge],
    paused: [paused],
    result: [award === undefined ? words.result : teamTurnResult(lang, award), totals],
    finished: [first === second ? words.tie : winner, totals],
  };
  return (
    moment[phase] ?? [
      names[activeTeam],
      `${words.actor}: ${players[actor]?.name}`,
      `${words.referee}: ${players[referee]?.name}`,
    ]
  );
};

/** Card games say nothing here: their tables tell screen readers the news themselves. */
const sayNothing: Voice = () => [];

/**
 * The Record type demands a voice for every game, so a new game does not compile until it has an
 * entry here.
 */
const voices: Record<RoomGame, Voice> = {
  who: votes,
  two: votes,
  xo,
  memory,
  proverb,
  number,
  write,
  ludo,
  domino,
  chain: party,
  yesno: party,
  speed: proverb,
  banned: teams,
  charades: teams,
  shedding: sayNothing,
  tarneeb: sayNothing,
  trix: sayNothing,
  'color-cards': sayNothing,
};

/**
 * Returns what a screen reader tells about the table, such as who is there and whose turn it is. It
 * leaves out the seconds, or it would never be silent.
 */
export function spokenSummary(room: RoomView, lang: Locale): string {
  // Drops false, undefined and empty strings before joining, so that no stray “. ” is left. If
  // nothing remains, the text is empty.
  return sentences(room, lang).filter(Boolean).join('. ');
}

function sentences(room: RoomView, lang: Locale): Sentences {
  // The closed phase is tested before the game is looked at, so card games announce the end of a
  // table as well, although they are silent otherwise.
  const { phase, players, game } = room;
  const { joined, closed } = roomCopy[lang];
  if (phase === 'closed') return [closed];
  if (phase !== 'lobby') return voices[game](room, lang);
  if (isCardGame(game)) return [];
  const names = players.map(({ name }) => name);
  return [`${players.length} ${joined}: ${joinList(lang, names)}`];
}
