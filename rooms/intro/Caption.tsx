/*
 * Shows a main line and an optional second line in the middle of its slot, and has them read out
 * as one text. `Caption` builds that text and keeps the live region, while `Lines` draws the words
 * and fades them in. With reduced motion they appear at once.
 */
import { StyleSheet } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import { type MotionFrame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { useStaysStill } from '@/table/motion/use-stays-still';

import type { IntroCaption } from './caption-of';

type CaptionProps = IntroCaption & { rtl: boolean; reduced: boolean };

/** The text that explains the intro, shown where the hand will be. */
export function Caption(props: CaptionProps) {
  const { main, sub } = props;
  const spoken = sub ? `${main}، ${sub}` : main;
  // The spoken text is also the key of `Lines`. New words therefore mount it afresh and start the
  // fade again, while the region around it stays mounted.
  return (
    <LiveRegion accessible arriving aria-label={spoken} style={styles.slot}>
      <Lines {...props} key={spoken} />
    </LiveRegion>
  );
}

const run = { duration: 220 };
const appearing: MotionFrame[] = [{ at: 0, opacity: 0 }, { at: 1 }];

function Lines({ main, sub, rtl, reduced }: CaptionProps) {
  const still = useStaysStill(reduced);
  // The direction follows the language of the text, which may differ from that of the device.
  const direction = { writingDirection: rtl ? 'rtl' : 'ltr' } as const;
  return (
    <Moving by={useRun(still ? null : run)} frames={still ? STILL : appearing}>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.main, direction]}>
        {main}
      </Text>
      {sub && (
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.sub, direction]}>
          {sub}
        </Text>
      )}
    </Moving>
  );
}

const styles = StyleSheet.create({
  slot: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  main: {
    fontFamily: fonts.bold,
    fontSize: 21,
    lineHeight: 30,
    color: TABLE.cream,
    textAlign: 'center',
    textShadowColor: '#000000AA',
    textShadowRadius: 8,
    textShadowOffset: { width: 0, height: 1 },
  },
  sub: {
    fontFamily: fonts.text,
    fontSize: 14,
    lineHeight: 21,
    color: TABLE.muted,
    textAlign: 'center',
  },
});
