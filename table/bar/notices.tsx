/*
 * Small text pieces around a card table: whose turn it is, problems, remarks, facts about the
 * contract, status lines and card counts. They hold no state: texts, tones and actions come in as
 * props, and closing or retrying is left to the caller's action. Texts pass through
 * `withDirectionMark`, so that they read correctly in either direction. Those that have to be
 * announced are wrapped in a `LiveRegion`, and several share the `pill` style as their outline.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, nameFit, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { NIGHT, TABLE, withDirectionMark } from '@/table/look';
import type { LabelledAction } from '@/table/menu/chrome';

type TurnPillProps = {
  text: string;
  mine: boolean;
  /**
   * Gives the pill its warning colours, but only while `mine` is false.
   */
  alert?: boolean;
  rtl: boolean;
  /** Shows the text as a heading, above a board that leaves it more space than a hand of cards. */
  heading?: boolean;
};

/** Says whose turn it is, and stands out when it is the player's own. */
export function TurnPill({ text, mine, alert = false, rtl, heading = false }: TurnPillProps) {
  // The player's own turn goes before an alert: with both set the look is 'mine'. The result is a
  // key of both `styles` and `cueInks`.
  const look = mine ? 'mine' : alert ? 'alert' : 'quiet';
  return (
    <View style={[styles.pill, styles.cue, styles[look]]}>
      <Text
        {...(heading ? nameLineFit : nameFit)}
        maxFontSizeMultiplier={heading ? undefined : FIXED_TEXT_SCALE}
        role={heading ? 'heading' : undefined}
        style={[styles.cueText, heading && styles.cueHeading, { color: cueInks[look] }]}
      >
        {withDirectionMark(text, rtl)}
      </Text>
    </View>
  );
}

/**
 * Leaves out `heading`, so the cue is always the small pill.
 */
type TurnCueProps = Omit<TurnPillProps, 'heading'> & { testID?: string };

/**
 * The text between the table and the hand, which mostly says whose turn it is. Screen readers
 * announce each change.
 */
export function TurnCue({ testID, ...pill }: TurnCueProps) {
  // The region surrounds the pill and stays in place while the text inside it changes, which lets
  // the change be announced.
  return (
    <LiveRegion arriving style={styles.cuePlace} testID={testID}>
      <TurnPill {...pill} />
    </LiveRegion>
  );
}

/**
 * Needs one entry for each look that `TurnPill` can choose. The text is dark on the bright pill of
 * the player's own turn and light on the other two.
 */
const cueInks = { mine: NIGHT, alert: TABLE.coralSoft, quiet: TABLE.cream };

/**
 * The retry button is shown only if `retry` is given.
 */
type TableNoticeProps = { text: string; rtl: boolean; retry?: LabelledAction };

/** Tells the user about a problem with the table or the connection. */
export function TableNotice({ text, rtl, retry }: TableNoticeProps) {
  // An accessible view would join its children into a single element for screen readers, and the
  // retry button could not be reached by itself. That is why `accessible` is false here.
  return (
    <LiveRegion urgent accessible={false} style={[styles.notice, lineStyle(rtl)]}>
      <Text style={[styles.noticeText, textStyle(rtl)]}>{withDirectionMark(text, rtl)}</Text>
      {retry && (
        <Press
          onPress={retry.onPress}
          role="button"
          style={({ pressed }) => [styles.retry, pressed && styles.pressed]}
        >
          <Text style={styles.retryText}>{retry.label}</Text>
        </Press>
      )}
    </LiveRegion>
  );
}

/**
 * `close` is required, and its label is never drawn: it serves only as the button's name for
 * screen readers.
 */
type TableRemarkProps = { text: string; rtl: boolean; close: LabelledAction };

/** A note that the user can close, about something that does not keep them from playing. */
export function TableRemark({ text, rtl, close }: TableRemarkProps) {
  // The text takes the width that the 44-point close button leaves. The cross is hidden from
  // screen readers, which read the button's label instead, and it does not grow with the system's
  // text size, so it keeps fitting its square.
  return (
    <LiveRegion arriving style={[styles.remark, lineStyle(rtl)]}>
      <Text style={[styles.remarkText, styles.rest, textStyle(rtl)]}>
        {withDirectionMark(text, rtl)}
      </Text>
      <Press
        aria-label={close.label}
        onPress={close.onPress}
        role="button"
        style={({ pressed }) => [styles.close, pressed && styles.pressed]}
      >
        <Text allowFontScaling={false} aria-hidden style={styles.remarkText}>
          ✕
        </Text>
      </Press>
    </LiveRegion>
  );
}

/**
 * A part without a tone is written in cream.
 */
export type InfoPart = { text: string; tone?: 'mint' | 'coral' | 'muted' };

/**
 * `accent` colours only the border; the parts have their own tones.
 */
type InfoPillProps = { parts: InfoPart[]; rtl: boolean; accent?: 'mint' | 'coral' };

/**
 * Coral text uses the softer shade, whereas the border in `InfoPill` takes the full one.
 */
const partInks = { mint: TABLE.mint, coral: TABLE.coralSoft, muted: TABLE.muted };

/** Facts about the contract, in one line if they fit. */
export function InfoPill({ parts, rtl, accent = 'mint' }: InfoPillProps) {
  // The dot belongs to the part after it, so the first part has none: three parts give two dots.
  // Parts have no id and the same text may occur twice, so the index is the key. The pill wraps
  // when the parts do not fit in one line. Its border adds 88 to the accent for about half
  // opacity, which needs a six-digit hex colour.
  return (
    <View style={[styles.pill, styles.info, lineStyle(rtl), { borderColor: `${TABLE[accent]}88` }]}>
      {parts.map(({ text, tone }, index) => (
        <Fragment key={index}>
          {index > 0 && (
            <Text aria-hidden style={styles.dot}>
              ·
            </Text>
          )}
          <Text style={[styles.part, { color: tone ? partInks[tone] : TABLE.cream }]}>
            {withDirectionMark(text, rtl)}
          </Text>
        </Fragment>
      ))}
    </View>
  );
}

/** The text below the hand: what the player has to do, or whom the table is waiting for. */
export function StatusLine({ main, sub, rtl }: { main: string; sub?: string; rtl: boolean }) {
  // Both lines are centred by their own styles, so `rtl` matters only for the direction marks.
  return (
    <View>
      <Text style={styles.main}>{withDirectionMark(main, rtl)}</Text>
      {sub && <Text style={styles.sub}>{withDirectionMark(sub, rtl)}</Text>}
    </View>
  );
}

export function FeltNote({ text, rtl }: { text: string; rtl: boolean }) {
  // `numberOfLines` stands after the spread on purpose: the later prop wins, so the note may take
  // two lines whatever `nameLineFit` says.
  return (
    <View style={[styles.pill, styles.feltNote]}>
      <Text {...nameLineFit} numberOfLines={2} style={styles.feltNoteText}>
        {withDirectionMark(text, rtl)}
      </Text>
    </View>
  );
}

export function CardCount({ count, small = false }: { count: number; small?: boolean }) {
  // The small styles come second and override only the sizes. The width is a minimum, so a longer
  // number widens the badge instead of being cut off, and a count of 0 is drawn like any other.
  return (
    <View style={[styles.count, small && styles.smallCount]}>
      <Text style={[styles.countText, small && styles.smallCountText]}>{count}</Text>
    </View>
  );
}

/**
 * `pill` sets the width and radius of the border, and the styles after it set the colours. `mine`
 * has a transparent border rather than none, so the pill keeps its size when the turn changes. The
 * retry button and the close button are at least 44 high, so that a finger hits them although
 * their texts are small.
 */
const styles = StyleSheet.create({
  pill: { alignSelf: 'center', maxWidth: '100%', borderWidth: 1, borderRadius: 15 },
  cuePlace: { alignSelf: 'center', maxWidth: '100%' },
  cue: { paddingHorizontal: 16, paddingVertical: 3 },
  cueText: { fontFamily: fonts.label, fontSize: 13, lineHeight: 22, textAlign: 'center' },
  cueHeading: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 30 },
  mine: {
    borderColor: 'transparent',
    backgroundColor: TABLE.mintDeep,
    boxShadow: `0 0 12px ${TABLE.mintDeep}88`,
  },
  alert: {
    borderColor: TABLE.coral,
    backgroundColor: '#4A1218',
    boxShadow: `0 0 10px ${TABLE.coral}66`,
  },
  quiet: { borderColor: '#FFFFFF22', backgroundColor: '#FFFFFF14' },

  notice: {
    maxWidth: '100%',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: TABLE.coral,
    borderRadius: 16,
    backgroundColor: '#4A1218F2',
  },
  noticeText: {
    flexShrink: 1,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: TABLE.cream,
  },
  retry: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: '#B8322A',
  },
  pressed: { opacity: 0.7 },
  retryText: { fontFamily: fonts.label, fontSize: 13, lineHeight: 20, color: TABLE.cream },

  remark: {
    alignItems: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: '#FFFFFF22',
    borderRadius: 14,
    backgroundColor: `${hues.abyss}CC`,
  },
  remarkText: { fontFamily: fonts.text, fontSize: 11, lineHeight: 18, color: TABLE.cream },
  rest: { flex: 1 },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },

  info: {
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 8,
    paddingHorizontal: 12,
    paddingVertical: 3,
    backgroundColor: TABLE.navy,
  },
  part: { fontFamily: fonts.text, fontSize: 13, lineHeight: 21 },
  dot: { fontFamily: fonts.text, fontSize: 13, lineHeight: 21, color: '#FFFFFF55' },

  main: {
    fontFamily: fonts.label,
    fontSize: 14,
    lineHeight: 22,
    color: TABLE.mint,
    textAlign: 'center',
  },
  sub: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: TABLE.muted,
    textAlign: 'center',
  },

  feltNote: {
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderColor: '#FFFFFF22',
    backgroundColor: `${hues.abyss}B3`,
  },
  feltNoteText: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 20,
    color: TABLE.cream,
    textAlign: 'center',
  },

  count: {
    minWidth: 18,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#FFFFFF33',
    borderRadius: 5,
    backgroundColor: '#1A2058',
  },
  smallCount: { minWidth: 15, height: 20 },
  countText: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 17, color: TABLE.cream },
  smallCountText: { fontSize: 10, lineHeight: 15 },
});
