import type { Locale } from '@/contracts/locales';
import { INK } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { scoreCopy } from '@/words/score/score-copy';

type LeaveCardProps = { lang: Locale; onStay: () => void; onLeave: () => void };

/** Asks for confirmation before the players leave a game that is not saved on the device. */
export function LeaveUnsavedCard({ lang, onStay, onLeave }: LeaveCardProps) {
  const copy = scoreCopy[lang];
  return (
    <SheetCard edge={INK.coral} testID="leave-unsaved">
      <SheetTitle lang={lang}>{copy.unsavedLeave}</SheetTitle>
      <SheetButton
        label={copy.unsavedStay}
        lang={lang}
        onPress={onStay}
        testID="leave-unsaved-stay"
      />
      <SheetButton
        kind="danger"
        label={copy.unsavedGo}
        lang={lang}
        onPress={onLeave}
        testID="leave-unsaved-go"
      />
    </SheetCard>
  );
}

type LeaveRoundProps = LeaveCardProps & {
  /** Whether the game is lost when the app closes, because the device does not save it. */
  unsaved: boolean;
};

/** Asks for confirmation before the players leave a round that is not recorded yet. */
export function LeaveRoundCard({ lang, unsaved, onStay, onLeave }: LeaveRoundProps) {
  const copy = scoreCopy[lang];
  return (
    <SheetCard edge={INK.gold} testID="leave-round">
      <SheetTitle lang={lang} size={19}>
        {copy.leaveRound}
      </SheetTitle>
      <SheetText lang={lang}>{unsaved ? copy.unsaved : copy.leaveRoundHint}</SheetText>
      <SheetButton label={copy.leaveYes} lang={lang} onPress={onLeave} testID="leave-round-yes" />
      <SheetButton
        compact
        kind="quiet"
        label={copy.stay}
        lang={lang}
        onPress={onStay}
        testID="leave-round-stay"
      />
    </SheetCard>
  );
}
