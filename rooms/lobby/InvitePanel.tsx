/*
 * Shows the ways to bring people to a table: a button for each guest already invited, a button
 * that shares with anyone, and the table's code as selectable text. The panel keeps no state and
 * does no sharing itself. Both kinds of button call `onShare`, and the outcome comes back through
 * the `notice` prop.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetFace, SheetText, SheetTitle } from '@/games/kit/notebook';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Press } from '@/packages/ui/Press';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { lobbyCopy } from '@/words/lobby';

import { codeStyle } from './code-style';
import type { InvitedGuest } from './invite';

type InvitePanelProps = {
  lang: Locale;
  /**
   * Shown as it is given, in text that can be selected for copying.
   */
  code: string;
  /**
   * May be empty, in which case the heading and the row of guests are both left out and only the
   * general share button remains.
   */
  guests: readonly InvitedGuest[];
  /**
   * Blocks the guest buttons and the share button, but not the closing button, so the sheet can be
   * left at any time.
   */
  busy: boolean;
  /**
   * The table's notice, such as whether sharing worked. It is repeated here because this sheet
   * hides the table.
   */
  notice?: string;
  /** Shares an invitation. If it is for one guest, it addresses them by `name`. */
  onShare: (name?: string) => void;
  onClose: () => void;
};

/**
 * A guest button shows `name` but passes `reply` to `onShare`, so the two must not be swapped. The
 * general button calls `onShare()` through an arrow function, because handing `onShare` over
 * directly could put the press event where the name belongs.
 */
export function InvitePanel(props: InvitePanelProps) {
  // The empty default lets a missing notice and an empty one take the same path. The live region
  // itself is rendered in both cases and only its content changes, since screen readers announce
  // text more dependably in a region that already exists.
  const { lang, code, guests, busy, notice = '', onShare, onClose } = props;
  const words = lobbyCopy[lang];
  return (
    <SheetCard edge={INK.mint} testID="invite-panel">
      <SheetTitle lang={lang} size={19}>
        {words.inviteTitle}
      </SheetTitle>
      {guests.length > 0 && (
        <>
          <SheetText lang={lang}>{words.inviteFromGathering}</SheetText>
          <View style={[styles.guests, rowOf(lang)]}>
            {guests.map(({ id, name, reply, avatarId }) => (
              <Press
                aria-label={`${words.inviteFriend}: ${name}`}
                disabled={busy}
                key={id}
                onPress={() => onShare(reply)}
                role="button"
                style={[styles.guest, rowOf(lang), busy && styles.busy]}
                testID={`invite-guest-${id}`}
              >
                <SheetFace id={avatarId} label="" ring={INK.mint} size={32} />
                <Text {...nameFit} style={[font.strong, styles.name]}>
                  {name}
                </Text>
              </Press>
            ))}
          </View>
        </>
      )}
      <SheetButton
        compact
        disabled={busy}
        icon="ui-share"
        kind="secondary"
        label={words.inviteAnyone}
        lang={lang}
        onPress={() => onShare()}
        testID="invite-share"
      />
      <LiveRegion answer>
        {notice !== '' && (
          <SheetText lang={lang} tone="mint">
            {notice}
          </SheetText>
        )}
      </LiveRegion>
      <View style={[styles.codeRow, rowOf(lang)]}>
        <SheetText lang={lang}>{words.inviteCode}</SheetText>
        <Text selectable style={[font.number, codeStyle, styles.code]} testID="invite-code">
          {code}
        </Text>
      </View>
      <SheetButton
        compact
        kind="quiet"
        label={words.inviteDone}
        lang={lang}
        onPress={onClose}
        testID="invite-close"
      />
    </SheetCard>
  );
}

/**
 * The code is forced to run left to right, so its characters keep their order in a right-to-left
 * language too. The guest border adds "55" to `INK.mint` as an alpha value, 85 of 255 or about a
 * third, which works only while that colour is written with six hex digits.
 */
const styles = StyleSheet.create({
  guests: { flexWrap: 'wrap', gap: 8 },
  guest: {
    minHeight: 44,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: `${INK.mint}55`,
    borderRadius: 22,
  },
  busy: { opacity: 0.5 },
  name: { flexShrink: 1, fontSize: 13, lineHeight: 22 },
  codeRow: { flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  code: { fontSize: 19, lineHeight: 30, letterSpacing: 2, writingDirection: 'ltr' },
});
