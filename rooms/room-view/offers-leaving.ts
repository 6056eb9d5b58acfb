import type { RoomView } from '@/contracts/table/view';

/** Whether players can give their chair back before the game. */
export const offersLeaving = ({ phase, lobby }: RoomView): boolean =>
  phase === 'lobby' && lobby?.leave === true;
