import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts } from '@/packages/ui/palette';
import { nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';
import { type BubbleSpot, bubbleSpot, type TableGeometry, type TableSide } from '@/table/geometry';
import { TABLE, withDirectionMark } from '@/table/look';
import { type MotionFrame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { useStaysStill } from '@/table/motion/use-stays-still';
import type { TalkChannel } from '@/table/talk/channel';
import type { TalkSaid } from '@/table/talk/table-talk';
import { useTalkSaid } from '@/table/talk/use-table-talk';

/** What a player says in a speech bubble. */
export type TableBubble = {
  place: TableSide;
  text: string;
  /** What screen readers say instead of `text`, with the speaker's name. */
  accessibilityText?: string;
  /** Tells one line from the next; without it, `place` and `text` do. */
  id?: string;
  /** Hides the line for good: it does not appear later either. */
  hidden?: boolean;
};

type BubbleTable = {
  geometry: TableGeometry;
  width: number;
  /** The width of a card of the trick. */
  trickWidth: number;
  rtl: boolean;
  /** Identifies the table, so that the same line at another table counts as a new one. */
  scope: string;
};

type BubbleProps = BubbleTable & { bubble: TableBubble | null };

/** Shows the line in a bubble at its seat, and lets screen readers say it. */
export function Bubble(props: BubbleProps) {
  return (
    <LiveRegion style={styles.layer}>
      <LineBubble {...props} />
    </LiveRegion>
  );
}

/** Shows the line, unless it has been hidden before. */
function LineBubble({ bubble, geometry, width, trickWidth, rtl, scope }: BubbleProps) {
  const [hidden, setHidden] = useState<string | null>(null);
  if (!bubble) return null;
  const key = `${scope}:${bubble.id ?? `${bubble.place}:${bubble.text}`}`;
  if (bubble.hidden && hidden !== key) setHidden(key);
  if (bubble.hidden || hidden === key) return null;

  const spot = bubbleSpot(bubble.place, geometry, width, trickWidth);
  if (!spot) return null;
  const { text, accessibilityText } = bubble;
  return (
    <SpeechBubble
      accessibilityText={accessibilityText}
      key={`${key}:${text}`}
      rtl={rtl}
      spot={spot}
      text={text}
    />
  );
}

export type TableTalk = {
  channel: TalkChannel;
  /** Returns the speech bubble for a line of table talk, or null to show none. */
  bubble: (said: TalkSaid, geometry: TableGeometry) => TableBubble | null;
};

/**
 * Shows what the computer players say. When they speak, only this layer is drawn again, not the
 * table.
 */
export function TalkLayer({ talk, ...surroundings }: BubbleTable & { talk: TableTalk }) {
  const said = useTalkSaid(talk.channel);
  const bubble = said && talk.bubble(said, surroundings.geometry);
  return <Bubble {...surroundings} bubble={bubble} />;
}

const run = { duration: 180, curve: 'easeOut' } as const;
const appearing: MotionFrame[] = [{ at: 0, opacity: 0, scale: 0.85 }, { at: 1 }];

type SpeechBubbleProps = {
  text: string;
  accessibilityText?: string;
  spot: BubbleSpot;
  rtl: boolean;
};

function SpeechBubble({ text, accessibilityText, spot, rtl }: SpeechBubbleProps) {
  const still = useStaysStill(useReducedMotion());
  const progress = useRun(still ? null : run);
  const { maxWidth, tail, ...corner } = spot;
  return (
    <Moving
      by={progress}
      frames={still ? STILL : appearing}
      style={[styles.bubble, corner, { maxWidth }]}
    >
      <View style={[styles.tail, tailPlace(spot)]} />
      <Text
        {...nameLineFit}
        aria-label={accessibilityText ?? text}
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={2}
        style={[styles.text, { writingDirection: rtl ? 'rtl' : 'ltr' }]}
      >
        {withDirectionMark(text, rtl)}
      </Text>
    </Moving>
  );
}

function tailPlace({ tail: { side, at }, right }: BubbleSpot): ViewStyle {
  if (side === 'left') return { left: -5, top: at };
  return right === undefined ? { bottom: -5, left: at } : { bottom: -5, right: at };
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 5, pointerEvents: 'none' },
  bubble: {
    position: 'absolute',
    minWidth: 44,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 13,
    backgroundColor: TABLE.cream,
    boxShadow: '0 3px 10px #00000066',
  },
  tail: {
    position: 'absolute',
    width: 10,
    height: 10,
    borderRadius: 2,
    backgroundColor: TABLE.cream,
    transform: [{ rotate: '45deg' }],
  },
  text: {
    fontFamily: fonts.label,
    fontSize: 12.5,
    lineHeight: 19,
    color: TABLE.navy,
    textAlign: 'center',
  },
});
