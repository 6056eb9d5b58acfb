import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import type { RoomView } from '@/contracts/table/view';
import { isBot } from '@/rooms/room-view/computer-players';

export type PanelProps = {
  room: RoomView;
  lang: Locale;
  /** While a step is on its way nothing else can be sent. */
  busy: boolean;
};

/** The viewer's place among the players; -1 for somebody who only looks on. */
export const ownSeat = ({ players, selfId }: RoomView) =>
  players.findIndex(({ id }) => id === selfId);

/** Whoever wins a single hand of domino may get no point for it: the others can hold 0|0 alone. */
export const dominoPlace = ({ table, dominoMatch }: RoomView, seat: number): number | undefined => {
  if (table?.kind !== 'domino' || dominoMatch) return undefined;
  return table.winners.includes(seat) ? 1 : 1 + table.winners.length;
};

/** Whoever knows the number: the host may be somebody else by now. */
export const isAsker = ({ question, players, hostId }: RoomView, id: string): boolean =>
  id === (players[question?.askedBy ?? -1]?.id ?? hostId);

/** Everybody with their points. Whoever asks for a number earns none, but keeps those from before. */
export const standings = (room: RoomView): ResultPlayer[] =>
  room.players
    .map((player, seat) => ({
      ...player,
      score: room.scores[seat],
      place: dominoPlace(room, seat),
      bot: isBot(room, player.id),
      ...(room.teams && { team: room.teams[seat] }),
    }))
    .filter(({ id, score }) => room.game !== 'number' || !isAsker(room, id) || score > 0);

export const wasRight = ({ question, votes = [] }: RoomView, seat: number): boolean =>
  votes[seat] === (question?.correct ?? 0);

/** What reads from left to right in every language. */
export const leftToRight = (text: string | number) => `\u2066${text}\u2069`;

export const fractionText = (part: number, whole: number) => leftToRight(`${part} / ${whole}`);
