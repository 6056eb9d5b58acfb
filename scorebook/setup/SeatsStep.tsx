/*
 * Shows the players in their seats and lets a tap either choose who starts or, while seats are
 * being arranged, pick the two to swap. Which of these a tap does depends on `arranging`, the only
 * state here; seats and starter live in the setup. In teams one button swaps a fixed pair, while
 * otherwise a button turns arranging on and off.
 */
import { useState } from 'react';

import { SheetButton, SheetText } from '@/games/kit/notebook';
import { SideBySide } from '@/packages/ui/SideBySide';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import { checkStep } from '@/scorebook/engine/setup/check-step';
import { resolveSeats } from '@/scorebook/engine/setup/seats';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { type PickerSeat, SeatPicker } from './SeatPicker';
import { applyActions, type StepProps } from './step-props';
import { StepEnd } from './StepEnd';
import { TurnArrow } from './TurnArrow';

/** Who sits where, and who starts. */
export function SeatsStep(step: StepProps) {
  const { lang, setup, onChange } = step;
  const copy = scoreCopy[lang];
  /**
   * The first of two seats that are to be swapped, or "armed" until it is tapped. Null while no
   * seats are being swapped.
   */
  const [arranging, setArranging] = useState<number | 'armed' | null>(null);
  // The second half of a double tap on a seat would drop it again.
  useTapGuard('repeat', arranging);
  const { game, mode, players, teams, startId } = setup;
  if (!game) return null;

  // Decides only the words and the badge's colour. The starter is `startId` in both cases.
  const isKing = GAME_SHAPES[game].firstTurn === 'king';
  const badge = isKing
    ? ({ text: copy.kingPill, tone: 'gold' } as const)
    : ({ text: copy.dealerPill, tone: 'mint' } as const);
  // Puts the players in the order of their seats. An id without a player adds nothing, so the list
  // holds no gaps.
  const seated = resolveSeats(setup).flatMap((id) => players.filter((one) => one.id === id));
  const seats = seated.map(({ id, name, face }, seat): PickerSeat => {
    // Whoever is not in the first team is counted as the second. The result is used only when the
    // mode is 'teams'.
    const team = teams[0].includes(id) ? 0 : 1;
    return {
      name,
      face,
      team: mode === 'teams' ? team : null,
      selected: arranging === seat,
      badge: id === startId ? badge : undefined,
      a11y: fill(copy.seatOf, { name }),
    };
  });
  // Takes seat numbers, not player ids. The button for teams passes 1 and 3, so the players at 0
  // and 2 are left alone.
  const swap = (a: number, b: number) =>
    onChange(applyActions(setup, { type: 'SWAP_SEATS', a, b }));
  // While arranging, the first tap remembers a seat and the second completes the swap. Once armed,
  // tapping 2 and then 0 calls `swap(2, 0)`; tapping 2 twice ends arranging without a change.
  const tapSeat = (seat: number) => {
    if (arranging === null) {
      onChange(applyActions(setup, { type: 'SET_START', seat }));
    } else if (arranging === 'armed') {
      setArranging(seat);
    } else {
      // Ends arranging for either outcome. `arranging` still holds the first seat on the next
      // line, since a state change shows only in the next render.
      setArranging(null);
      if (arranging !== seat) swap(arranging, seat);
    }
  };
  const question = isKing ? copy.firstKing : copy.firstDealer;
  const { ok } = checkStep(setup, 'seats');

  return (
    <>
      <SheetText lang={lang} size={16} testID="seats-question" tone="cream">
        {arranging === null ? question : copy.arrangeHint}
      </SheetText>
      <SideBySide gap={8} lang={lang}>
        <SeatPicker center={<TurnArrow label={copy.turnRight} />} onSeat={tapSeat} seats={seats} />
        <>
          {mode === 'teams' ? (
            <SheetButton
              compact
              kind="secondary"
              label={fill(copy.swapPair, { a: seats[1]?.name ?? '', b: seats[3]?.name ?? '' })}
              lang={lang}
              onPress={() => swap(1, 3)}
              testID="seats-swap"
            />
          ) : (
            <SheetButton
              compact
              kind="secondary"
              label={arranging === null ? copy.arrange : copy.arrangeDone}
              lang={lang}
              onPress={() => setArranging(arranging === null ? 'armed' : null)}
              testID="seats-arrange"
            />
          )}
          {!ok && (
            <SheetText lang={lang} size={15} testID="start-missing" tone="gold">
              {copy.startMissing}
            </SheetText>
          )}
          <StepEnd {...step} ready={ok} />
        </>
      </SideBySide>
    </>
  );
}
