import { useState } from 'react';

import { type ColorCardIntent, cardIntent, playPayload } from './hand';
import { ColorPicker, SwapPicker } from './pickers';
import { type ColorPieceProps, nameIn } from './table-props';

/**
 * Plays the card that the player taps, and first asks for the colour or the player to swap with if
 * it needs one.
 */
export function useCardPick({ view, players, words, rtl, busy, onAction }: ColorPieceProps) {
  // A question is dropped as soon as any player has moved, because the cards have changed since.
  const moment = `${view.matchNumber}:${view.roundNumber}:${view.round.revision}`;
  const [asked, setAsked] = useState<{ intent: ColorCardIntent; moment: string } | null>(null);
  const pending = asked?.moment === moment ? asked.intent : null;
  const close = () => setAsked(null);

  const tap = (cardId: string) => {
    const intent = busy ? null : cardIntent(view, cardId);
    if (intent?.kind === 'play') onAction('color-play', playPayload(cardId));
    else if (intent) setAsked({ intent, moment });
  };
  const answer = (choice: Parameters<typeof playPayload>[1]) => {
    if (!pending) return;
    close();
    onAction('color-play', playPayload(pending.cardId, choice));
  };

  const sheet = { words, rtl, onClose: close };
  const targets = pending?.kind === 'swap' ? pending.targets : [];
  const pickers = (
    <>
      <ColorPicker
        {...sheet}
        onPick={(color) => answer({ color })}
        visible={pending?.kind === 'color'}
      />
      <SwapPicker
        {...sheet}
        onPick={(swapWith) => answer({ swapWith })}
        targets={targets.map((seat) => ({
          seat,
          name: nameIn(players)(seat),
          avatarId: players[seat]?.avatarId,
          count: view.round.handCounts[seat] ?? 0,
        }))}
        visible={pending?.kind === 'swap'}
      />
    </>
  );
  return { tap, asking: pending !== null, pickers };
}
