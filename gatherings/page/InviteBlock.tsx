/*
 * Draws the host's invitation block: a tilted poster, a main button that sends, and smaller ones
 * that copy the link and open the preview. Work on the gathering goes out through the callbacks in
 * the props; the block itself remembers whether a folded row was opened and, in `useCopied`,
 * whether the link was copied a moment ago. With `folded` set, it starts as a single row, and a
 * tap swaps in the full block. A given `onReopen` marks replies as closed, which changes the texts
 * and makes the main button secondary.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { InvitationShareData } from '@/contracts/share-data';
import { Poster } from '@/games/share/Poster';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { useFontScale } from '@/packages/ui/font-scale';
import { Action, ArtIcon, Heading, Note, Paragraph, ui } from '@/packages/ui/kit';
import { isNarrow } from '@/packages/ui/layout';
import { gradients } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { SmallAction } from '@/packages/ui/SmallAction';
import { isRtl, lineStyle } from '@/packages/ui/text';

import { FoldedRow } from './FoldedRow';

/**
 * In milliseconds: the copy button shows its done state for 2.5 seconds after the latest copy.
 */
const COPIED_MS = 2500;
const CARD_WIDTH = 112;
/** Below this width of the window, two buttons side by side are too narrow for usual letters. */
const TWO_BUTTONS = 230;

type InviteBlockProps = {
  lang: Locale;
  /** Whether the block starts as a single row, because the planned start has passed. */
  folded: boolean;
  justCreated: boolean;
  readyLine: string;
  /**
   * Null leaves out both the poster and the hint that belongs to it.
   */
  card: InvitationShareData | null;
  busy: boolean;
  onSend: () => void;
  /** Returns whether the link was copied. */
  onCopy: () => Promise<boolean>;
  onPreview: () => void;
  previewLabel: string;
  onOpenCard: () => void;
  /** Lets guests reply again; missing while they can. */
  onReopen?: () => void;
  /** Draws the main button less prominently, because the page has a more urgent one. */
  quiet?: boolean;
};

/** Lets the host send the invitation, copy its link, and see it as a guest does. */
export function InviteBlock(props: InviteBlockProps) {
  const { lang, folded, justCreated, readyLine, card, busy, quiet = false } = props;
  const { onSend, onCopy, onPreview, previewLabel, onOpenCard, onReopen } = props;
  // Nothing sets this back to false, so an opened block stays open until it is unmounted, even if
  // `folded` changes meanwhile.
  const [expanded, setExpanded] = useState(false);
  const [copied, copy] = useCopied(onCopy);
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  // Larger letters need wider buttons, so the limit grows with the font scale: at 1.5 it is 230 ×
  // 1.5 = 345, and a window of 340 counts as narrow. The poster then stands above the text, and
  // the small buttons are no longer side by side.
  const narrow = isNarrow(width) || width < TWO_BUTTONS * fontScale;
  const words = hostPageCopy[lang];
  const { rsvpClosed, reopenRsvp } = nuvraGamesCopy[lang];
  // The handler doubles as the flag, so a caller has to leave `onReopen` out while guests can
  // reply; even a function that does nothing would show replies as closed.
  const closed = onReopen !== undefined;

  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // at each render, and a tap switches from this branch to the other.
  if (folded && !expanded) {
    return (
      <FoldedRow
        hint={closed ? rsvpClosed : words.foldedHint}
        label={words.inviteTitle}
        lang={lang}
        onPress={() => setExpanded(true)}
        picture={<ArtIcon name="ui-share" size={34} />}
        title={words.inviteTitle}
      />
    );
  }

  return (
    <LinearGradient colors={gradients.panel} style={ui.panel}>
      {justCreated && (
        <Paragraph accent lang={lang}>
          {readyLine}
        </Paragraph>
      )}
      <View style={[styles.top, narrow ? styles.narrowTop : lineStyle(lang)]}>
        {card && (
          <Press aria-label={words.cardLabel} onPress={onOpenCard} role="button">
            <View
              style={[
                styles.card,
                { pointerEvents: 'none', transform: [{ rotate: isRtl(lang) ? '3deg' : '-3deg' }] },
              ]}
            >
              <Poster data={card} lang={lang} story={false} width={CARD_WIDTH} />
            </View>
          </Press>
        )}
        <View style={narrow ? styles.wide : styles.rest}>
          <Heading lang={lang} small>
            {words.inviteTitle}
          </Heading>
          <Paragraph accent={closed} lang={lang}>
            {closed ? rsvpClosed : words.inviteBody}
          </Paragraph>
          {card && <Note lang={lang}>{words.cardHint}</Note>}
        </View>
      </View>
      {closed && (
        <QuietAction disabled={busy} icon="ui-lock" lang={lang} onPress={onReopen}>
          {reopenRsvp}
        </QuietAction>
      )}
      <Action
        disabled={busy}
        icon="ui-share"
        lang={lang}
        onPress={onSend}
        secondary={folded || quiet || closed}
      >
        {words.send}
      </Action>
      <View style={[styles.small, !narrow && lineStyle(lang)]}>
        <SmallAction
          disabled={busy}
          done={copied}
          full={narrow}
          label={copied ? words.copied : words.copyLink}
          lang={lang}
          onPress={copy}
        />
        <SmallAction
          disabled={busy}
          full={narrow}
          label={previewLabel}
          lang={lang}
          onPress={onPreview}
        />
      </View>
      <Note lang={lang}>{words.safe}</Note>
    </LinearGradient>
  );
}

/** Returns whether the link was copied a moment ago, and the function that copies it. */
function useCopied(onCopy: () => Promise<boolean>): [copied: boolean, copy: () => void] {
  // `copies` counts the successful copies, and `shown` holds the count whose time has run out.
  // After the first copy 1 > 0 holds, so the link counts as copied; 2.5 seconds later `shown`
  // becomes 1, and 1 > 1 is false.
  const [copies, setCopies] = useState(0);
  const [shown, setShown] = useState(0);
  const alive = useRef(true);
  useEffect(() => {
    // Set here as well as at the start, because React's Strict Mode runs the cleanup and then the
    // effect once more on mounting, and the ref would otherwise stay false.
    alive.current = true;
    return () => {
      alive.current = false;
    };
  }, []);
  useEffect(() => {
    if (copies === 0) return;
    // A second copy one second after the first raises `copies` to 2 and clears the first timer, so
    // the done state lasts 2.5 seconds from the second copy.
    const timer = setTimeout(() => setShown(copies), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copies]);
  const copy = async () => {
    // The block may be gone by the time `onCopy` finishes, so `alive` is read after the await. The
    // updater form starts from the latest count, so two overlapping copies both count.
    if ((await onCopy()) && alive.current) setCopies((count) => count + 1);
  };
  return [copies > shown, () => void copy()];
}

const styles = StyleSheet.create({
  rest: { flex: 1 },
  wide: { width: '100%' },
  top: { alignItems: 'center', gap: 16 },
  narrowTop: { flexDirection: 'column' },
  card: { borderRadius: 14, overflow: 'hidden', boxShadow: '0 8px 20px #00000066' },
  small: { gap: 10 },
});
