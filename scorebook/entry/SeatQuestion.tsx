import { type ScoreSheet, teamOf } from '@/scorebook/engine/sheet';
import { SeatPicker } from '@/scorebook/setup/SeatPicker';

type SeatQuestionProps = {
  sheet: ScoreSheet;
  onSeat: (seat: number) => void;
  /** The seats in the order in which they went out; each shows its place. */
  order?: readonly number[];
};

/** The four players round their table, to tap one of them. */
export function SeatQuestion({ sheet, onSeat, order = [] }: SeatQuestionProps) {
  const seats = sheet.players.slice(0, 4).map(({ name, face }, seat) => {
    const place = order.indexOf(seat) + 1;
    const badge = { text: String(place), tone: place === 1 ? 'gold' : 'mint' } as const;
    return {
      name,
      face,
      team: teamOf(sheet, seat),
      selected: place > 0,
      badge: place > 0 ? badge : undefined,
      a11y: place > 0 ? `${name} ${place}` : undefined,
    };
  });
  return <SeatPicker onSeat={onSeat} seats={seats} />;
}
