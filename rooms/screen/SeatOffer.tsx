/*
 * Draws a panel for taking back a seat, or nothing when `offersSeat` finds none to offer.
 * `legacySeat` decides both the words and the action: with it the player may claim or decline the
 * seat kept on the device, without it the button recovers the account's seat.
 */
import { Action, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { gameSeatCopy } from '@/rooms/copy/game-seat';
import { offersSeat } from '@/rooms/online-table/parts/table-state';

import type { TableScreen } from './table-screen';

/** Offers the seat that the account has, or one that was kept on this device before the sign-in. */
export function SeatOffer({ state, table, opening: { lang } }: TableScreen) {
  const words = gameSeatCopy[lang];
  // While the seat status is `unknown`, claiming and recovering are held back; declining waits
  // only for `busy`.
  const { seatStatus, busy, legacySeat } = state;
  if (!offersSeat(state)) return null;
  return (
    <Panel>
      <Heading lang={lang} small>
        {legacySeat ? words.legacyTitle : words.title}
      </Heading>
      <Paragraph lang={lang}>{legacySeat ? words.legacyBody : words.recoverBody}</Paragraph>
      <Action
        disabled={seatStatus === 'unknown' || busy}
        lang={lang}
        onPress={() => void (legacySeat ? table.claimLegacy() : table.recover())}
      >
        {legacySeat ? words.legacyClaim : words.recover}
      </Action>
      {legacySeat && (
        <Action disabled={busy} lang={lang} onPress={() => table.declineLegacy()} secondary>
          {words.separate}
        </Action>
      )}
    </Panel>
  );
}
