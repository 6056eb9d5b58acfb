/*
 * Turns the room received from the service into the model that the shedding table draws, or into
 * null when the data does not hold together. remoteSheddingModel first finds the viewer, then
 * checks that the game belongs to this room, that the seats agree and that the hand is complete
 * and the other cards hidden. Only after that does tableOf build the table, from which either the
 * results or the turn screen is made. Nothing is kept between calls, and the room passed in is not
 * changed.
 */
import type { RoomView } from '@/contracts/table/view';
import {
  createSheddingResultsModel,
  createSheddingTurnModel,
  type SheddingResultsModel,
  type SheddingTurnModel,
} from '@/games/shedding/screen-models';
import {
  createSafeSheddingTable,
  type SheddingSeat,
  type SheddingTableModel,
} from '@/games/shedding/table-model';

type Shedding = NonNullable<RoomView['shedding']>;

/** Returns the room without its shedding game, so that no cards can be shown. No screen uses it. */
export function clearRemoteShedding(room: RoomView): RoomView {
  // Other games and rooms already cleared come back as the same object, so comparing by identity
  // shows that nothing changed.
  if (room.game !== 'shedding' || !room.shedding) return room;
  // The delete works on a shallow copy, so the caller's room keeps its game.
  const cleared = { ...room };
  delete cleared.shedding;
  return cleared;
}

/**
 * Returns what the table draws; null if the view of the game is missing, contradicts itself or
 * shows cards that the player must not see.
 */
export function remoteSheddingModel(
  room: RoomView,
  rtl: boolean,
  busy: boolean,
): SheddingTurnModel | SheddingResultsModel | null {
  const { shedding } = room;
  // A seat is the position in room.players; the view has to use the same numbering, which
  // seatsAgree checks.
  const seats = room.players.map(({ id, name }, seat) => ({ id, name, seat }));
  const viewer = seats.find(({ id }) => id === room.selfId);
  if (!shedding || !viewer) return null;
  const fits = isOfRoom(shedding, room) && seatsAgree(shedding, seats) && handAgrees(shedding);
  if (!fits) return null;

  const { view, hand, canDraw, canPass } = shedding;
  const table = tableOf(room, view, seats, rtl);
  if (view.phase === 'finished') {
    // A finished game without any winner counts as contradictory and gives null instead of an
    // empty results screen.
    return table.outcome?.winners.length ? createSheddingResultsModel(table) : null;
  }
  // Can only take permissions away: when busy or off turn everything is disabled, otherwise the
  // service's own legal, canDraw and canPass decide.
  const acts = !busy && table.currentPlayer?.id === viewer.id;
  return createSheddingTurnModel({
    table,
    viewer,
    cards: hand.map((card) => ({ ...card, legal: acts && card.legal })),
    canDraw: acts && canDraw,
    canPass: acts && canPass,
  });
}

function tableOf(
  { revision }: RoomView,
  view: Shedding['view'],
  seats: readonly SheddingSeat[],
  rtl: boolean,
): SheddingTableModel {
  // The revision of the room replaces the one in the table, so 12 stands where the view says 7.
  const table = createSafeSheddingTable(view, seats, rtl ? 'rtl' : 'ltr', null);
  const { outcome } = table;
  // Sorted in a copy because sort works in place; a missing outcome gives an empty list here and
  // stays missing in the result.
  const winners = [...(outcome?.winners ?? [])].sort((a, b) => a.seat - b.seat);
  return { ...table, revision, outcome: outcome && { ...outcome, winners } };
}

function isOfRoom({ selfId, view }: Shedding, room: RoomView): boolean {
  // A room phase that is not listed, such as lobby, gives undefined and so matches no phase of the
  // view. The room says voting while the game says playing.
  const phases = { voting: 'playing', finished: 'finished' } as Record<string, string>;
  return (
    room.game === 'shedding' &&
    selfId === room.selfId &&
    view.audience === 'player' &&
    view.gameId === room.code &&
    view.phase === phases[room.phase]
  );
}

/**
 * The order of the players may differ. The equal length rules out an extra player in the view whom
 * the room does not know.
 */
const seatsAgree = ({ view }: Shedding, seats: readonly SheddingSeat[]): boolean =>
  view.players.length === seats.length &&
  seats.every(({ id, seat }) =>
    view.players.some((player) => player.playerId === id && player.seat === seat),
  );

/**
 * Whether the view shows the player's own hand completely, and neither another hand nor the cards
 * to draw.
 */
function handAgrees({ selfId, view, hand }: Shedding): boolean {
  const isOwn = ({ kind, ownerPlayerId }: Shedding['view']['zones'][number]) =>
    kind === 'hand' && ownerPlayerId === selfId;
  const own = view.zones.find(isOwn);
  // An empty list counts as shown too, since only an absent one passes. Zones of other kinds may
  // show their cards.
  const othersHidden = view.zones.every(
    (zone) => isOwn(zone) || !['hand', 'draw'].includes(zone.kind) || !zone.cards,
  );
  if (!own || !othersHidden) return false;
  // Sets expose duplicates: arc:4 listed twice with a cardCount of 2 gives size 1 and fails. A
  // zone without a cards list gives an empty set, which passes only for a count of 0 and an empty
  // hand.
  const cards = new Set(own.cards);
  const held = new Set(hand.map(({ cardId }) => cardId));
  return (
    cards.size === own.cardCount &&
    hand.length === cards.size &&
    held.size === cards.size &&
    hand.every(({ cardId }) => cards.has(cardId))
  );
}
