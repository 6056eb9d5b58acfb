import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { isRtl } from '@/packages/ui/text';
import { useReducedMotion } from '@/platform/motion';
import { cardSize } from '@/table/cards/metrics';
import type { CardSize } from '@/table/geometry';

import { fan, fanHeight, sortHand } from './fan';
import { HandCard } from './HandCard';
import type { HeldCard } from './held-card';
import { HAND_MARGIN, useHand } from './use-hand';

type FannedHandProps = {
  cards: readonly HeldCard[];
  lang: Locale;
  /** Whether the player may play a card now. */
  interactive: boolean;
  /**
   * Whether a move is on its way. If it fails, the card returns to the hand when this becomes
   * false.
   */
  busy: boolean;
  onPlay: (cardId: string) => void;
  card?: CardSize;
};

/** The player's own cards. One is played by a tap, or by dragging it up to the table. */
export function FannedHand({
  cards,
  lang,
  interactive,
  busy,
  onPlay,
  card: { w, h } = cardSize('hand'),
}: FannedHandProps) {
  const reduced = useReducedMotion();
  const { width, measure, play } = useHand(onPlay);

  const hand = sortHand(cards);
  const spots = fan(hand.length, width - 2 * HAND_MARGIN, {
    card: w,
    rtl: isRtl(lang),
    raised: hand.map(({ legal }) => interactive && legal),
    groups: hand.map(({ suit }) => suit),
  });
  const strip = narrowestStrip(
    spots.map(({ left }) => left),
    w,
  );

  return (
    <View onLayout={measure} style={{ height: fanHeight(h) + 8 }}>
      {width > 0 &&
        hand.map((card, index) => (
          <HandCard
            busy={busy}
            card={card}
            h={h}
            interactive={interactive}
            key={card.id}
            lang={lang}
            onPlay={play}
            reduced={reduced}
            spot={{ ...spots[index], left: spots[index].left + HAND_MARGIN }}
            strip={strip}
            w={w}
          />
        ))}
    </View>
  );
}

/** Returns how much of a card stays in sight where its neighbour hides the most of it. */
function narrowestStrip(lefts: readonly number[], cardWidth: number): number {
  const sorted = [...lefts].sort((a, b) => a - b);
  const steps = sorted.slice(1).map((left, index) => left - sorted[index]);
  return steps.length > 0 ? Math.min(...steps) : cardWidth;
}
