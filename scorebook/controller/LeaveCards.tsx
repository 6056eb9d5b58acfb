import type { Locale } from '@/contracts/locales';
import { INK } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { scoreCopy } from '@/words/score/score-copy';

type LeaveCardProps = { lang: Locale; onStay: () => void; onLeave: () => void };

/** Asks for confirmation before the players leave a game that is not saved on the device. */
export function LeaveUnsavedCard(props: LeaveCardProps) {
  const { lang } = props;
  return (
    <SheetCard edge={INK.coral} testID="leave-unsaved">
      <SheetTitle lang={lang}>{scoreCopy[lang].unsavedLeave}</SheetTitle>
      <LossButtons {...props} />
    </SheetCard>
  );
}

/** The button that loses nothing is the one that catches the eye. */
function LossButtons({ lang, onStay, onLeave }: LeaveCardProps) {
  const copy = scoreCopy[lang];
  return (
    <>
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
    </>
  );
}

type LeaveRoundProps = LeaveCardProps & {
  /** Whether the game is lost when the app closes, because the device does not save it. */
  unsaved: boolean;
  /** Whether a recorded round is being corrected. */
  isEditing: boolean;
  /** Clears the answers and goes back to the question before them; null if there is none. */
  onClear: (() => void) | null;
};

/** Asks for confirmation before the players leave a round whose answers are not recorded yet. */
export function LeaveRoundCard(props: LeaveRoundProps) {
  const { lang, unsaved, isEditing, onStay, onLeave, onClear } = props;
  const copy = scoreCopy[lang];
  const hint = unsaved ? copy.unsaved : copy.leaveRoundHint;
  return (
    // A phone's back key asks wherever the page has been scrolled to.
    <ScrollIntoView>
      <SheetCard edge={isEditing ? INK.coral : INK.gold} testID="leave-round">
        <SheetTitle lang={lang} size={19}>
          {isEditing ? copy.leaveEdit : copy.leaveRound}
        </SheetTitle>
        <SheetText lang={lang}>{isEditing ? copy.leaveEditHint : hint}</SheetText>
        {isEditing ? (
          <LossButtons {...props} />
        ) : (
          <>
            <SheetButton
              label={copy.leaveYes}
              lang={lang}
              onPress={onLeave}
              testID="leave-round-yes"
            />
            <SheetButton
              compact
              kind="quiet"
              label={copy.stay}
              lang={lang}
              onPress={onStay}
              testID="leave-round-stay"
            />
          </>
        )}
        {onClear && (
          <SheetButton
            compact
            kind="quiet"
            label={copy.clearRound}
            lang={lang}
            onPress={onClear}
            testID="leave-round-clear"
          />
        )}
      </SheetCard>
    </ScrollIntoView>
  );
}
