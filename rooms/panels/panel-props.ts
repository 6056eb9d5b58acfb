import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';

export type PanelProps = {
  room: RoomView;
  lang: Locale;
  /** Whether an action is being sent. Until it is answered, no other one can be sent. */
  busy: boolean;
};
