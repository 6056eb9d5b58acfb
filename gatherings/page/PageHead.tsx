/*
 * Builds the top of a gathering's page: a button that leaves the guest preview while one is shown,
 * then the card with the gathering's name, time, people and at most one main button. The view that
 * comes in through the props already holds the decisions, and the helpers below turn its stage,
 * role and action into words and handlers. The action is looked up twice, once for the button and
 * once for the note beside it, so both have to agree on what each action means. No state is kept
 * here; presses go to the hub, the page actions or the callbacks.
 */
import type { Locale } from '@/contracts/locales';
import { isCardGame } from '@/contracts/table/games';
import { nuvraGamesCopy, tableGameName } from '@/gatherings/copy/games';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { journeyCopy } from '@/gatherings/copy/journey';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { fillOne, occasionOf, timeAndPlace, timing } from '@/gatherings/copy/words';
import { headcount } from '@/gatherings/rules/counts';
import { peopleByAnswer } from '@/gatherings/rules/replies';
import type { StageAction } from '@/gatherings/rules/stage';
import { Action } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { type IconName, occasionBackground } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { copy } from '@/words/app/copy';

import type { NightSlotProps } from './NightSlot';
import { NuvraCard } from './NuvraCard';
import type { PagePartProps, PageView } from './page-view';

type PageHeadProps = PagePartProps &
  Pick<NightSlotProps, 'onOpenGame' | 'onShareMemory'> & { onBack: () => void };

/** The way back, and the card that says what the gathering is and what to do next. */
export function PageHead(props: PageHeadProps) {
  const { lang, hub, state, view, now, onBack } = props;
  // Without an action the card gets no button at all. With one, disabled is added after the chosen
  // entry is spread, so busy blocks whichever button was picked.
  const { event, hosting, preview, action } = view;
  const { busy, page } = state;
  // A place label of blanks trims to '' and the || then falls back to the city, as it does when
  // there is no place. Hosts get the counts by answer, guests get faces and a headcount, never
  // both.
  return (
    <>
      {preview && (
        <Action
          disabled={busy}
          icon="ui-people"
          lang={lang}
          onPress={() => hub.showPart({ preview: false })}
          secondary
        >
          {copy[lang].guestPreview}
        </Action>
      )}
      <NuvraCard
        action={action ? { ...actionButtons(props)[action], disabled: busy } : undefined}
        actionNote={actionNote(lang, view, page.held?.game)}
        art={occasionBackground(event.template)}
        back={
          !preview && (
            <BackAction arrowOnly disabled={busy} lang={lang} onPress={onBack}>
              {copy[lang].back}
            </BackAction>
          )
        }
        chip={chipOf(lang, view, now)}
        lang={lang}
        live={view.stage === 'night'}
        name={event.name}
        occasion={occasionOf(lang, event)}
        roleLine={roleOf(lang, view)}
        whenLine={timeAndPlace(lang, event, event.place?.label.trim() || event.city)}
        {...(hosting
          ? { counts: peopleByAnswer(event.guests) }
          : { faces: view.faces, facesLine: headcount(journeyCopy[lang], event.counts) })}
      />
    </>
  );
}

/**
 * The end of the gathering is checked first, so timing is not asked about one that is over. Its
 * last argument is true only during the night stage.
 */
function chipOf(lang: Locale, { stage, event }: PageView, now: number): string {
  if (stage === 'after') return nuvraPageCopy[lang].chipOver;
  return timing(lang, event, now, stage === 'night');
}

function roleOf(lang: Locale, { hosting, event }: PageView): string {
  if (hosting) return hostPageCopy[lang].youHost;
  // A host who is not in the guest list, or whose name is empty, leads to the general invitation
  // line instead of a sentence with a gap in it.
  const host = event.guests.find(({ isHost }) => isHost)?.name;
  return host
    ? fillOne(nuvraPageCopy[lang].invitedBy, 'name', shownName(host, lang))
    : copy[lang].invited;
}

/**
 * Builds all five buttons on each call, although the card shows one. The satisfies check makes the
 * build fail if a StageAction has no entry here, and void drops the promises because onPress
 * returns nothing.
 */
function actionButtons({ lang, actions, onOpenGame, onShareMemory }: PageHeadProps) {
  const { remind, start, sit, memory } = nuvraPageCopy[lang];
  return {
    send: {
      label: hostPageCopy[lang].send,
      icon: 'ui-share',
      onPress: () => void actions.sendInvite(lang),
    },
    remind: { label: remind, icon: 'ui-chat', onPress: () => void actions.remind(lang) },
    start: { label: start, icon: 'ui-confetti', onPress: () => void actions.startNight() },
    sit: { label: sit, icon: 'ui-cards', onPress: () => void actions.sit(onOpenGame) },
    memory: { label: memory, icon: 'ui-share', onPress: onShareMemory },
  } satisfies Record<StageAction, { label: string; icon: IconName; onPress: () => void }>;
}

/**
 * The game is '' when no table is held. Sending has a note only while replies are closed: with
 * open replies it passes every test down to the one for 'sit' and returns undefined.
 */
function actionNote(lang: Locale, { action, rsvpClosed }: PageView, game = ''): string | undefined {
  const { remindNote, startNote, sitNote } = nuvraPageCopy[lang];
  if (action === 'send' && rsvpClosed) return nuvraGamesCopy[lang].rsvpClosed;
  if (action === 'remind') return remindNote;
  if (action === 'start') return startNote;
  if (action !== 'sit') return undefined;
  // At other tables, the chairs belong to those who sit down first.
  const note = isCardGame(game) ? sitNote : nuvraGamesCopy[lang].tableReady;
  return fillOne(note, 'game', tableGameName(lang, game));
}
