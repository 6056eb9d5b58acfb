import type { RoomView } from '@/contracts/table/view';

const text = (room: RoomView): string =>
  JSON.stringify(room, (key, value: unknown) => (key === 'serverNow' ? undefined : value));

/** Whether two views of a table are the same apart from the service's time. */
export const sameButClock = (one: RoomView, other: RoomView): boolean =>
  one.revision === other.revision && text(one) === text(other);
