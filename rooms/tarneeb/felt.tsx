import type { TarneebView } from '@/contracts/table/tarneeb';
import { shownName } from '@/packages/ui/names';
import { trickPauseMs } from '@/rooms/card-table/last-cards';
import type { TableIntro } from '@/rooms/intro/use-table-intro';
import { PIP, red } from '@/table/cards/names';
import type { CardTableProps } from '@/table/CardTable';
import { placeOf } from '@/table/geometry';
import type { TalkChannel } from '@/table/talk/channel';
import { HAND_OVER_TALK } from '@/table/talk/situations';

import { type TarneebAction, TarneebBidGrid, TarneebTrumpChoice } from './felt-controls';
import { tarneebSeatModels } from './seats';
import type { TarneebTable } from './table';
import { TarneebHandOver } from './TarneebHandOver';
import { tarneebTrickCards } from './trick-cards';

/** What the table is drawn from, both on a full screen and within a page. */
export type LayoutProps = {
  table: TarneebTable;
  busy: boolean;
  onAction: TarneebAction;
  channel: TalkChannel;
  intro: TableIntro;
  /** When this phone received the turn's clock. */
  receivedAt: number;
};

const controls: Partial<Record<TarneebView['phase'], typeof TarneebBidGrid>> = {
  bidding: TarneebBidGrid,
  trump: TarneebTrumpChoice,
};

/** Returns what lies on the felt; `full` is for a table that fills the screen. */
export function feltOf(props: LayoutProps, full: boolean): CardTableProps {
  const { table, busy, onAction, channel, intro, receivedAt } = props;
  const { room, view, lang, words, mine, names } = table;
  const { phase, played, contract, selfSeat, bids } = view;
  const over = phase === 'hand-over';
  // The note about a new deal lets taps through to the bids below it, so a player on turn does not
  // get it. A player who has bid already knows of the deal.
  const hidesNote = over || mine || bids[selfSeat] !== null;
  const Control = controls[phase];

  return {
    lang,
    roomCode: room.code,
    note: hidesNote ? undefined : intro.note,
    seats: over ? {} : tarneebSeatModels(table, { full, intro, receivedAt }),
    cards: over ? [] : tarneebTrickCards(table),
    trickStays: trickPauseMs(room),
    slot: phase === 'playing' && mine && played.length > 0 ? words.yourTurn : undefined,
    center:
      Control && ((box) => <Control box={box} busy={busy} onAction={onAction} table={table} />),
    watermark: contract && { pip: PIP[contract.trump], red: red(contract.trump) },
    talk: {
      channel,
      // What computer players say about a finished hand is shown with its result instead.
      bubble: ({ seat, kind, text, accessibilityText, id }) =>
        over || HAND_OVER_TALK.has(kind)
          ? null
          : {
              text,
              id,
              place: placeOf(seat, selfSeat),
              accessibilityText: `${names[seat]}: ${accessibilityText}`,
            },
    },
    over: over
      ? (geometry) => (
          <TarneebHandOver
            busy={busy}
            channel={channel}
            geometry={geometry}
            onAction={onAction}
            table={table}
          />
        )
      : undefined,
  };
}

/** Returns the scores of both pairs; `us` is the player's own. */
export function sideScores({ view, words, lang, own, other, names }: TarneebTable) {
  const side = (label: string, pair: number) => ({
    label,
    value: view.scores[pair] ?? 0,
    names: [names[pair], names[pair + 2]]
      .filter(Boolean)
      .map((name) => shownName(name!, lang))
      .join(' · '),
  });
  return { us: side(words.us, own), them: side(words.them, other) };
}
