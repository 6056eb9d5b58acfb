/*
 * Maps each kind of storage error to a title, an optional hint and one way forward, and draws them
 * in a single card beside a button for going back. The card does nothing itself: the parent
 * supplies every action and the `busy` flag.
 */
import type { Locale } from '@/contracts/locales';
import { INK } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { scoreCopy } from '@/words/score/score-copy';

import type { StoreError } from './state';

type StoreErrorCardProps = {
  lang: Locale;
  error: StoreError;
  busy: boolean;
  onRetry: () => void;
  onPlayUnsaved: () => void;
  onStartFresh: () => void;
  onExit: () => void;
};

/** Says why the saved games cannot be shown, with a button for what the players can do about it. */
export function StoreErrorCard({ lang, error, busy, onExit, ...ways }: StoreErrorCardProps) {
  const copy = scoreCopy[lang];
  // Picks the entry for `error`; whatever remains after `title` and `hint` is spread onto the main
  // button. A new kind of error needs an entry here, or there would be nothing to take apart.
  const { title, hint, ...way } = {
    in_use: {
      title: copy.inUse,
      hint: copy.inUseHint,
      label: copy.retry,
      onPress: ways.onRetry,
      testID: 'sheet-retry',
    },
    unavailable: {
      title: copy.unavailable,
      hint: null,
      label: copy.playUnsaved,
      onPress: ways.onPlayUnsaved,
      testID: 'sheet-unsaved',
    },
    unreadable: {
      title: copy.unreadable,
      hint: copy.unreadableHint,
      label: copy.startFresh,
      onPress: ways.onStartFresh,
      testID: 'sheet-fresh',
    },
  }[error];
  // While `busy`, only the main button is disabled, so the players can still go back.
  return (
    <SheetCard edge={INK.coral} testID={`sheet-error-${error}`}>
      <SheetTitle lang={lang}>{title}</SheetTitle>
      {hint !== null && (
        <SheetText lang={lang} size={15}>
          {hint}
        </SheetText>
      )}
      <SheetButton {...way} disabled={busy} lang={lang} />
      <SheetButton compact kind="quiet" label={copy.back} lang={lang} onPress={onExit} />
    </SheetCard>
  );
}
