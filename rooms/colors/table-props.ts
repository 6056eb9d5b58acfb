import type { Locale } from '@/contracts/locales';
import type { RoomActionType } from '@/contracts/table/action';
import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';

import type { ColorWords } from './copy';
import type { ColorPlayPayload } from './hand';

export type SendColorAction = (type: RoomActionType, payload?: Partial<ColorPlayPayload>) => void;

/** The props that the parts of a colour-card table share. */
export type ColorPieceProps = {
  view: ColorCardsView;
  players: RoomView['players'];
  words: ColorWords;
  lang: Locale;
  rtl: boolean;
  /** Whether an action is being sent to the service. */
  busy: boolean;
  onAction: SendColorAction;
};

export const nameIn =
  (players: RoomView['players']) =>
  (seat: number): string =>
    players[seat]?.name ?? '';
