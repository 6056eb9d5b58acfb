/*
 * Leads a host through three steps, from the occasion through time and place to the card, and
 * hands the draft to `onSend`. A `CreateWizard` holds the draft, the step and the problems; the
 * component observes it, passes edits and presses on to it, and is drawn again when it changes.
 * Until the draft is loaded, only the heading and a spinner are shown.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';

import { serviceClock } from '@/account/service-clock';
import { webOriginStore } from '@/account/web-origin';
import type { Locale } from '@/contracts/locales';
import { useNow } from '@/gatherings/kit/use-now';
import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { SideBySide } from '@/packages/ui/SideBySide';
import { Spinner } from '@/packages/ui/Spinner';
import { lineStyle } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { ValidatedForm } from '@/packages/ui/validated-form';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { copy } from '@/words/app/copy';

import { CardStep } from './CardStep';
import { createStepsCopy } from './copy';
import type { DraftProblem, GatheringDraft } from './draft';
import { DraftStore } from './draft-store';
import { GatheringPreview } from './GatheringPreview';
import { OccasionStep } from './OccasionStep';
import { StepProgress } from './StepProgress';
import { draftKey } from './stored-draft';
import { wizardStyles } from './styles';
import { TimePlaceStep } from './TimePlaceStep';
import { CreateWizard } from './wizard';

/**
 * Created once for the module, so each wizard that is mounted works with the same store.
 */
const drafts = new DraftStore(webOriginStore);

type CreateNuvraStepsProps = {
  lang: Locale;
  /** The hub is waiting for the service, and nothing can be changed meanwhile. */
  busy: boolean;
  /** The account that the draft belongs to; without one, it belongs to the device. */
  accountEmail?: string;
  /** The host's name, unless another is typed. */
  profileName?: string;
  /** The hub's messages about the last action. */
  feedback: ReactNode;
  /** Counts the presses of the phone's back key. */
  backRequest: number;
  /** Called for each step that is shown, also for the first one. */
  onStep: () => void;
  /**
   * Called when the host goes back from the first step, unless `busy` is set.
   */
  onLeave: () => void;
  /** Returns whether the gathering was created. */
  onSend: (draft: GatheringDraft) => Promise<boolean>;
};

/**
 * The key of the draft is also the React key. If the account changes, the old wizard is unmounted
 * and a new one starts with the other draft.
 */
export function CreateNuvraSteps(props: CreateNuvraStepsProps) {
  const key = draftKey(props.accountEmail);
  return <Wizard {...props} draftId={key} key={key} />;
}

function Wizard(props: CreateNuvraStepsProps & { draftId: string }) {
  const { lang, busy, profileName, feedback, backRequest, onLeave, onSend } = props;
  // The function runs for the first render only, so later props do not reach the constructor. The
  // React key takes care of a new `draftId`, and `setProfileName` of a new name.
  const [wizard] = useState(
    () => new CreateWizard(props.draftId, drafts, profileName, serviceClock.now),
  );
  const { draft, step, loaded, restored, problems } = useObservable(wizard);
  const now = useNow();
  const words = createStepsCopy[lang];

  useEffect(() => wizard.open(), [wizard]);
  // A phone may end an app in the background without notice, so the draft is saved as soon as the
  // app is no longer active.
  useEffect(() => onForeground((active) => !active && wizard.save()), [wizard]);
  useEffect(() => wizard.setProfileName(profileName), [wizard, profileName]);

  // Keeps `onStep` out of the dependencies below. Otherwise a parent that passes a new function at
  // each render would be told of a step that did not change.
  const onStep = useEffectEvent(props.onStep);
  useEffect(() => onStep(), [step]);
  useTapGuard('repeat', step);

  // Serves the button and the phone's back key alike. `back` returns false if there is no earlier
  // step, and then the host leaves the wizard.
  const goBack = () => {
    if (!busy && !wizard.back()) onLeave();
  };
  const takeBackRequest = useEffectEvent(goBack);
  // Starts with the count at mounting, so that earlier presses are not taken for new ones: mounted
  // at 4, the wizard first moves at 5.
  const handled = useRef(backRequest);
  useEffect(() => {
    if (handled.current === backRequest) return;
    // Noted before the step back is tried, so a press that `busy` blocks is not made up for later.
    handled.current = backRequest;
    takeBackRequest();
  }, [backRequest]);

  const heading = <Heading lang={lang}>{copy[lang].create}</Heading>;
  if (!loaded) {
    return (
      <View style={ui.stack}>
        {heading}
        <Spinner lang={lang} />
      </View>
    );
  }

  const last = step === 3;
  // Given to the button below and to the first two steps, so that both follow the same rule for
  // `busy`.
  const next = { disabled: busy, onPress: () => wizard.next() };
  const stepProps = {
    lang,
    busy,
    draft,
    // An empty text means that this problem was not found.
    why: (problem: DraftProblem) => (problems.includes(problem) ? words.problems[problem] : ''),
    onEdit: (change: Partial<GatheringDraft>) => wizard.edit(change),
    next,
  };
  // Steps 1 and 2 have the small preview, which includes the time from step 2 on; step 3 has the
  // whole card instead. The problems are also joined into one hidden text for screen readers, one
  // on each line.
  return (
    <View style={ui.stack}>
      <SideBySide lang={lang}>
        <>
          {heading}
          <StepProgress lang={lang} step={step} />
          {restored && (
            <View style={[ui.row, lineStyle(lang)]}>
              <View style={wizardStyles.rest}>
                <Paragraph lang={lang}>{words.restored}</Paragraph>
              </View>
              <QuietAction disabled={busy} lang={lang} onPress={() => wizard.startOver()}>
                {words.startOver}
              </QuietAction>
            </View>
          )}
        </>
        {!last && <GatheringPreview draft={draft} lang={lang} withTime={step === 2} />}
      </SideBySide>
      <ValidatedForm attempt={problems}>
        {step === 1 && <OccasionStep {...stepProps} />}
        {step === 2 && <TimePlaceStep {...stepProps} now={now} />}
      </ValidatedForm>
      {last && <CardStep draft={draft} lang={lang} now={now} />}
      {problems.length > 0 && (
        <VisuallyHidden arriving urgent>
          {problems.map((problem) => words.problems[problem]).join('\n')}
        </VisuallyHidden>
      )}
      {last && feedback}
      <View style={[ui.row, lineStyle(lang)]}>
        <View style={wizardStyles.rest}>
          <Action disabled={busy} lang={lang} onPress={goBack} secondary>
            {step === 1 ? copy[lang].back : words.previous}
          </Action>
        </View>
        <View style={wizardStyles.forward}>
          {last ? (
            <Action
              disabled={busy}
              icon="ui-share"
              lang={lang}
              onPress={() => void wizard.send(onSend)}
            >
              {busy ? words.sending : words.send}
            </Action>
          ) : (
            <Action {...next} lang={lang}>
              {words.next}
            </Action>
          )}
        </View>
      </View>
      {!last && feedback}
    </View>
  );
}
