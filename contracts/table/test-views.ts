/** Views as the service sends them, for tests and measurements. */

export const playerId = (player: number) => `00000000-0000-4000-8000-00000000000${player}`;

/**
 * A fixed time in milliseconds, six hours before `expiresAt` in `baseView`. Clocks in the views
 * are offsets from it, such as a deadline 15 seconds later, so the data is the same on each run.
 */
const now = 1_777_665_600_000;

/**
 * Fields common to both tables below, which spread it and add their own game. Players and scores
 * go by position, and `playerId(at)` ties each position to an id. The viewer is player 0, who is
 * also the host.
 */
export const baseView = {
  code: '0A1B2C3D4E5F',
  locale: 'ar',
  revision: 212,
  phase: 'voting',
  round: 0,
  players: ['سلمى', 'زياد', 'لبنى', 'سمير'].map((name, at) => ({
    id: playerId(at),
    name,
    avatarId: at + 1,
  })),
  scores: [0, 0, 0, 0],
  hostId: playerId(0),
  selfId: playerId(0),
  expiresAt: '2026-05-02T02:00:00.000Z',
  received: 0,
  submitted: false,
};

/**
 * The id uses the first letter of the suit, so hearts and 12 give "trix-h12", the form that
 * `playingCard` requires. A suit has to be written in full and in lower case to fit the schema.
 */
const trixCard = (suit: string, rank: number) => ({ id: `trix-${suit[0]}${rank}`, suit, rank });
/**
 * Thirteen ranks, which fill a hand to the schema's maximum. The trix table marks those above 7 as
 * legal, so it shows both playable and unplayable cards.
 */
const ranks = [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14];
/**
 * The index serves as the seat: seat 0 plays the 2 of clubs and seat 3 the 5. The highest card is
 * thus from seat 3, in line with the `winner` of `lastTrick`. The trick in progress reuses the
 * first three plays.
 */
const trick = [2, 3, 4, 5].map((rank, seat) => ({ seat, card: trixCard('clubs', rank) }));
/**
 * One entry for each seat. The same array stands for the current points, the scores, the last
 * settled contract and each log entry, so the scores are not a sum of the log.
 */
const points = [-75, 0, -25, -50];

/** The last kingdom of trix: the fullest view that a table has. */
export const trixTable = {
  ...baseView,
  game: 'trix',
  tableThemeId: 'beirut',
  playerLevels: Object.fromEntries([1, 12, 7, 3].map((level, at) => [playerId(at), level])),
  seating: { seats: [0, 1, 2, 3].map(playerId), first: null },
  lobby: { leave: true, bots: true, speed: true, fill: true },
  tableSeats: { standIns: [playerId(2)], requests: [] },
  bots: [{ id: playerId(3), level: 'normal' }],
  botTurn: { playerId: playerId(3), at: now + 900, serverNow: now },
  tableSpeed: 'normal',
  turnClock: { playerId: playerId(3), deadline: now + 15_000, serverNow: now, total: 15_000 },
  away: [playerId(2)],
  trix: {
    selfSeat: 0,
    phase: 'playing',
    king: 3,
    turn: 3,
    callable: ['tricks'],
    contract: 'queens',
    hand: ranks.map((rank) => ({ ...trixCard('hearts', rank), legal: rank > 7 })),
    handCounts: [13, 12, 12, 13],
    played: trick.slice(0, 3),
    board: { spades: null, hearts: { low: 9, high: 12 }, diamonds: null, clubs: null },
    out: [],
    canPass: false,
    points,
    scores: points,
    partners: false,
    sides: null,
    remaining: 1,
    lastTrick: { winner: 3, cards: trick },
    lastSettled: { king: 3, contract: 'king', points },
  },
  trixLog: Array.from({ length: 19 }, (_, at) => ({
    king: Math.floor(at / 5),
    contract: ['king', 'queens', 'diamonds', 'tricks', 'ladder'][at % 5],
    points,
    counts: [3, 0, 1, 2],
    doubled: [{ seat: 1, card: trixCard('hearts', 13) }],
  })),
  trixDouble: { open: false, mine: [], doubled: [{ seat: 1, card: trixCard('spades', 12) }] },
  trixTwos: [{ seat: 2, card: trixCard('clubs', 2) }],
};

/**
 * Shared by the table's settings and the game's state, which keeps the two from disagreeing.
 */
const rules = {
  stacking: true,
  challenge: false,
  drawUntilPlayable: false,
  jumpIn: true,
  sevenZero: true,
  lastCardCall: true,
  scoring: 'penalties',
  target: 200,
};
/**
 * Used both as the top card and as the card of the last event, so the two agree. The id repeats
 * the colour, kind and rank, and a change to one needs the same change in the other.
 */
const seven = { id: 'colors:red:number:7:1', color: 'red', kind: 'number', rank: 7 };
/**
 * A wild card has no colour of its own, so `color` is null and its id names none.
 */
const wild = { id: 'colors:wild:2', color: null, kind: 'wild' };

/**
 * A color-cards table in its second round, with values that fit together. The first entry of
 * `handCounts` is 2, matching the two cards in `hand`; `totals` equals the points of the only
 * finished round; and the event has the round's revision, 9. The hand holds one legal and one
 * illegal card, and the event is a seven with a swap between seats 3 and 1. Change related values
 * together.
 */
export const colorTable = {
  ...baseView,
  game: 'color-cards',
  colorTable: { rules, partners: false, bots: 'expert' },
  colorCards: {
    matchNumber: 1,
    mode: 'individual',
    playerCount: 4,
    rules,
    phase: 'playing',
    roundNumber: 2,
    totals: [12, 0, 40, 8],
    history: [{ roundId: 'r1', dealer: 0, reason: 'shed', finisher: 1, points: [12, 0, 40, 8] }],
    winnerSides: null,
    round: {
      selfSeat: 0,
      dealer: 1,
      revision: 9,
      phase: 'playing',
      turn: 0,
      direction: -1,
      color: 'red',
      top: seven,
      hand: [
        { card: wild, legal: true },
        { card: { id: 'colors:blue:skip:1', color: 'blue', kind: 'skip' }, legal: false },
      ],
      drawnCardId: null,
      handCounts: [2, 7, 5, 6],
      drawCount: 60,
      discardCount: 10,
      pendingDraw: 0,
      pendingDrawKind: null,
      announcedSeats: [],
      canDraw: true,
      canPass: false,
      canChallenge: false,
      canDeclare: true,
      catchableSeat: null,
      outcome: null,
    },
    events: [
      {
        revision: 9,
        kind: 'play',
        seat: 3,
        card: seven,
        color: 'red',
        draws: [],
        declared: false,
        challengeResult: null,
        jumpIn: false,
        swap: { seat: 3, with: 1 },
        rotated: false,
      },
    ],
  },
};
