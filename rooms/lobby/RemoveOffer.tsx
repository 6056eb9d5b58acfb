/*
 * Draws one of two views for the same player: a pill that offers the removal, or a box that asks
 * for confirmation. The parent holds the `asking` flag, so a tap on the pill only calls `onAsk`,
 * and the box appears once the flag comes back as true. Yes and no are likewise reported upwards,
 * and the parent has to clear the flag to bring back the pill.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, isRtl, lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { NIGHT, TABLE } from '@/table/look';
import { lobbyCopy } from '@/words/lobby';

import { ChoiceButton } from './controls';

type RemoveOfferProps = {
  /**
   * Filled into both the offer and the question, so the host sees who is meant before confirming.
   */
  name: string;
  lang: Locale;
  /**
   * Blocks the pill and the yes button. Cancelling stays possible, as it changes nothing at the
   * table.
   */
  busy: boolean;
  /**
   * An upper limit for the pill, which may be narrower for a short name, but the exact width of
   * the confirmation box.
   */
  width: number;
  asking: boolean;
  onAsk: () => void;
  /**
   * Carries no id, so the parent must still know which player was asked about when it is called.
   */
  onYes: () => void;
  onNo: () => void;
};

/** Lets the host remove the player on the picked chair from the table. */
export function RemoveOffer(props: RemoveOfferProps) {
  const { name, lang, busy, width, asking, onAsk, onYes, onNo } = props;
  const rtl = isRtl(lang);
  const { remove, removeAsk, removeYes, cancel } = lobbyCopy[lang];
  // The pill allows the name two lines, and `FIXED_TEXT_SCALE` caps how far the system's font size
  // can enlarge the text.
  if (!asking) {
    return (
      <Press
        disabled={busy}
        onPress={onAsk}
        role="button"
        style={[styles.pill, { maxWidth: width }, busy && { opacity: 0.5 }]}
        testID="lobby-remove"
      >
        <Text
          {...nameLineFit}
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={2}
          style={styles.pillText}
        >
          {fill(remove, { name })}
        </Text>
      </Press>
    );
  }
  // The question has no line limit, so the box grows in height with a long name instead of cutting
  // it off.
  return (
    <View style={[styles.box, { width }]} testID="lobby-remove-confirm">
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.ask, textStyle(rtl)]}>
        {fill(removeAsk, { name })}
      </Text>
      <View style={[styles.row, lineStyle(rtl)]}>
        <ChoiceButton
          disabled={busy}
          label={removeYes}
          onPress={onYes}
          rtl={rtl}
          solid
          testID="lobby-remove-yes"
          tone="coral"
        />
        <ChoiceButton
          disabled={false}
          label={cancel}
          onPress={onNo}
          rtl={rtl}
          testID="lobby-remove-no"
          tone="cream"
        />
      </View>
    </View>
  );
}

/**
 * Both backgrounds let a little of what lies behind show through: the alpha "F2" is 242 of 255,
 * about 95 percent, and "F5" is 245 of 255, about 96 percent. For the box it is added to `NIGHT`,
 * which therefore has to be a colour of six hex digits.
 */
const styles = StyleSheet.create({
  pill: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: TABLE.coral,
    borderRadius: 22,
    backgroundColor: '#3A1018F2',
  },
  pillText: {
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 20,
    color: TABLE.coralSoft,
    textAlign: 'center',
  },
  box: {
    gap: 10,
    padding: 12,
    borderWidth: 1,
    borderColor: TABLE.coral,
    borderRadius: 18,
    backgroundColor: `${NIGHT}F5`,
  },
  ask: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: TABLE.cream },
  row: { gap: 8 },
});
