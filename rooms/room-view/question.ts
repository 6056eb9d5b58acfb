import type { RoomView } from '@/contracts/table/view';

/**
 * Whether this player knows the number to guess. The host may have changed since the question was
 * asked, so `askedBy` decides.
 */
export const isAsker = ({ question, players, hostId }: RoomView, id: string): boolean =>
  id === (players[question?.askedBy ?? -1]?.id ?? hostId);

export const wasRight = ({ question, votes = [] }: RoomView, seat: number): boolean =>
  votes[seat] === (question?.correct ?? 0);
