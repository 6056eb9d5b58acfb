/*
 * Compares ids, so the answer follows a change of host.
 */
import type { RoomView } from '@/contracts/table/view';

export const isHost = ({ hostId, selfId }: Pick<RoomView, 'hostId' | 'selfId'>): boolean =>
  hostId === selfId;
