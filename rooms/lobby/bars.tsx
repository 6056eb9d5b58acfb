/*
 * Draws the contents of two lobby bars: the table code with an optional invite button, and the
 * settings summary. Both are stateless and receive finished, translated texts plus an `rtl` flag
 * that sets alignment and direction. Their texts cap font scaling at `FIXED_TEXT_SCALE`, so that
 * large system fonts do not break the tight rows. `CodeStrip` brings its own row, whereas
 * `SettingsBody` returns loose pieces for its caller's container.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

import { codeStyle } from './code-style';
import { GearGlyph, ShareGlyph } from './glyphs';

type CodeStripProps = {
  /**
   * Mirrors the row and aligns the code to the right, but the characters of the code itself still
   * run left to right.
   */
  rtl: boolean;
  label: string;
  code: string;
  /** The text of the invite button; without it, there is no such button. */
  share?: string;
  /** Shows only the symbol on the invite button, not its text. */
  compact: boolean;
  /** Fills the invite button, as inviting a friend is the host's next step. */
  bright: boolean;
  /**
   * Disables and fades the invite button only; the code stays selectable.
   */
  busy: boolean;
  onShare: () => void;
};

/**
 * `share` doubles as the accessible name, so the button is still announced in compact mode, where
 * its text is not drawn. The button is 28 high, and `hitSlop` adds 8 above and 8 below, which
 * makes 44 to touch.
 */
export function CodeStrip(props: CodeStripProps) {
  const { rtl, label, code, share, compact, bright, busy, onShare } = props;
  return (
    <View style={[styles.strip, lineStyle(rtl)]}>
      <Text {...nameLineFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.label}>
        {withDirectionMark(label, rtl)}
      </Text>
      <Text
        adjustsFontSizeToFit
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        minimumFontScale={0.8}
        numberOfLines={1}
        selectable
        style={[styles.code, { textAlign: rtl ? 'right' : 'left' }]}
        testID="lobby-code"
      >
        {code}
      </Text>
      {share !== undefined && (
        <Press
          aria-label={share}
          disabled={busy}
          hitSlop={8}
          onPress={onShare}
          role="button"
          style={[styles.share, lineStyle(rtl), bright && styles.bright, busy && styles.busy]}
          testID="lobby-invite"
        >
          <ShareGlyph dark={bright} size={compact ? 15 : 13} />
          {!compact && (
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              numberOfLines={1}
              style={[styles.shareText, bright && styles.dark]}
            >
              {share}
            </Text>
          )}
        </Press>
      )}
    </View>
  );
}

/**
 * An empty `summary` leaves out the second line altogether, so the title stands alone without a
 * blank line beneath it.
 */
type SettingsBodyProps = { rtl: boolean; title: string; summary: string; chevron?: boolean };

/**
 * The fragment has no layout of its own: the parent must lay its children out in a row, where
 * `styles.lines` takes the free width and pushes the chevron to the far end. The chevron is picked
 * by direction because the character does not turn by itself, and it is hidden from screen readers
 * as mere decoration.
 */
export function SettingsBody({ rtl, title, summary, chevron = false }: SettingsBodyProps) {
  return (
    <>
      <GearGlyph />
      <View style={styles.lines}>
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={1}
          style={[styles.title, textStyle(rtl)]}
        >
          {title}
        </Text>
        {summary !== '' && (
          <Text
            adjustsFontSizeToFit
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            minimumFontScale={0.8}
            numberOfLines={1}
            style={[styles.summary, textStyle(rtl)]}
          >
            {withDirectionMark(summary, rtl)}
          </Text>
        )}
      </View>
      {chevron && (
        <Text aria-hidden maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.chevron}>
          {rtl ? '‹' : '›'}
        </Text>
      )}
    </>
  );
}

/**
 * The `88` appended to the mint colour is a hex alpha of about 53%, which works only while
 * `TABLE.mint` is a six-digit hex colour. `bright` must come after `share` in the style list, or
 * the faint border would win.
 */
const styles = StyleSheet.create({
  strip: { alignItems: 'center', gap: 6, paddingHorizontal: 4 },
  label: {
    flexShrink: 1,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 20,
    color: TABLE.muted,
  },
  code: {
    ...codeStyle,
    // Friends type the code in, so it must show whole: where the row is too narrow, the label
    // shrinks instead.
    flexGrow: 1,
    flexShrink: 0,
    fontSize: 12,
    lineHeight: 22,
    color: TABLE.cream,
    writingDirection: 'ltr',
  },
  share: {
    height: 28,
    minWidth: 36,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: `${TABLE.mint}88`,
    borderRadius: 14,
  },
  bright: { borderColor: TABLE.mint, backgroundColor: TABLE.mint },
  busy: { opacity: 0.5 },
  shareText: { fontFamily: fonts.label, fontSize: 12, lineHeight: 19, color: TABLE.mint },
  dark: { color: TABLE.navy },
  lines: { flex: 1 },
  title: { fontFamily: fonts.label, fontSize: 13, lineHeight: 20, color: TABLE.cream },
  summary: { fontFamily: fonts.text, fontSize: 12, lineHeight: 19, color: TABLE.muted },
  chevron: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 26, color: TABLE.mint },
});
