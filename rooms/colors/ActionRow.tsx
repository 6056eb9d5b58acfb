/*
 * Turns the moves that the round allows into buttons and reports a tap through `onAction`, without
 * changing any state itself. The row has three parts: the "One left!" button at one side, the
 * current choice in the middle, and an empty side that balances the first. `OneButton` and
 * `ActionButton` only draw and pass on the tap; while `busy` is set, both are disabled, so a
 * second move cannot be sent from here before the first is settled.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';
import { withDirectionMark, ON_CORAL, TABLE } from '@/table/look';
import { STILL, swell } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { HAND_ROW } from './layout';
import { fillSigned } from './say';
import type { ColorPieceProps } from './table-props';
import { oneUrgent, showOne } from './turn';

/**
 * The buttons above the player's hand, for example to draw a card or to pass. "One left!" has a
 * place of its own: a second tap on it must not draw a card, which would take back the call.
 */
export function ActionRow({ view, words, rtl, busy, onAction }: ColorPieceProps) {
  // The middle shows the first choice that applies: challenge or accept, then pass, then draw. If
  // passing and drawing are both allowed, only the pass button appears here. Accepting a
  // challengeable card sends the same `color-draw` as the draw button. A `pendingDraw` of 4 puts
  // that number into the label, while 0 gives the plain wording.
  const { canChallenge, canPass, canDraw, pendingDraw } = view.round;
  const reduced = useReducedMotion();
  const button = { rtl, disabled: busy };
  return (
    <View style={[styles.row, lineStyle(rtl)]}>
      <View style={[styles.side, lineStyle(rtl)]}>
        {showOne(view) && (
          <OneButton
            busy={busy}
            hint={words.oneHint}
            label={words.one}
            onPress={() => onAction('color-declare')}
            reduced={reduced}
            rtl={rtl}
            urgent={oneUrgent(view)}
          />
        )}
      </View>
      <View style={[styles.middle, lineStyle(rtl)]}>
        {canChallenge ? (
          <>
            <ActionButton
              {...button}
              label={words.challenge}
              onPress={() => onAction('color-challenge')}
              tone="coral"
            />
            <ActionButton
              {...button}
              label={words.accept}
              onPress={() => onAction('color-draw')}
              tone="mint"
            />
          </>
        ) : canPass ? (
          <ActionButton
            {...button}
            label={words.pass}
            onPress={() => onAction('color-pass')}
            tone="mint"
          />
        ) : (
          canDraw && (
            <ActionButton
              {...button}
              label={pendingDraw > 0 ? fillSigned(words.drawN, { n: pendingDraw }) : words.draw}
              onPress={() => onAction('color-draw')}
              tone="mint"
            />
          )
        )}
      </View>
      <View style={styles.side} />
    </View>
  );
}

type OneButtonProps = {
  label: string;
  /**
   * Not visible on the button: it is joined to the label for screen readers.
   */
  hint: string;
  /**
   * Whether an opponent can catch this player for not calling "One left!", now or after the
   * player's next card.
   */
  urgent: boolean;
  busy: boolean;
  rtl: boolean;
  reduced: boolean;
  onPress: () => void;
};

/**
 * One beat lasts 840 ms and repeats for as long as the button is urgent.
 */
const pulse = { duration: 840, loop: true };
const pulsing = swell({ scale: 1 }, { scale: 1.1 });

function OneButton({ label, hint, urgent, busy, rtl, reduced, onPress }: OneButtonProps) {
  // With reduced motion the button stands still, but the white border and the glow still mark it
  // as urgent. `useRun` is called in both cases, with null for no movement, because a hook must
  // not be skipped between renders.
  const pulses = urgent && !reduced;
  return (
    <Moving by={useRun(pulses ? pulse : null)} frames={pulses ? pulsing : STILL}>
      <Press
        aria-disabled={busy}
        aria-label={`${label} · ${hint}`}
        disabled={busy}
        onPress={onPress}
        role="button"
        style={({ pressed }) => [
          styles.button,
          styles.one,
          urgent && styles.urgent,
          pressed && styles.pressedOne,
        ]}
      >
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.label, styles.oneLabel]}>
          {withDirectionMark(label, rtl)}
        </Text>
      </Press>
    </Moving>
  );
}

type ActionButtonProps = {
  label: string;
  /**
   * Also the key into `TABLE`, so a new tone needs a colour of the same name there.
   */
  tone: 'mint' | 'coral';
  disabled: boolean;
  rtl: boolean;
  onPress: () => void;
};

function ActionButton({ label, tone, disabled, rtl, onPress }: ActionButtonProps) {
  // The pressed ground is this colour with the alpha digits 55 added, about a third opaque; the
  // resting ground is navy with E6, about 90 percent. Appending digits works only while these
  // colours are written as six-digit hex.
  const color = TABLE[tone];
  return (
    <Press
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.button,
        styles.action,
        { borderColor: color, backgroundColor: pressed ? `${color}55` : `${TABLE.navy}E6` },
        disabled && styles.disabled,
      ]}
    >
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.label, { color: tone === 'coral' ? TABLE.coralSoft : TABLE.mint }]}
      >
        {withDirectionMark(label, rtl)}
      </Text>
    </Press>
  );
}

/**
 * Both sides have `flex: 1`, which keeps the middle centred whether or not "One left!" is shown.
 * The transparent border of `one` reserves its 2 points, so the button does not change size when
 * `urgent` colours it.
 */
const styles = StyleSheet.create({
  row: { height: HAND_ROW.actions, alignItems: 'center', gap: 8 },
  side: { flex: 1, justifyContent: 'flex-end' },
  middle: { minWidth: 88, justifyContent: 'center', gap: 8 },
  button: {
    minHeight: HAND_ROW.actions,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
  },
  one: { borderWidth: 2, borderColor: 'transparent', backgroundColor: TABLE.coral },
  urgent: { borderColor: '#FFFFFF', boxShadow: `0 0 16px ${TABLE.coral}` },
  pressedOne: { backgroundColor: '#D93A2F' },
  action: { minWidth: 88, borderWidth: 1.5 },
  disabled: { opacity: 0.5 },
  label: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 24 },
  oneLabel: ON_CORAL,
});
