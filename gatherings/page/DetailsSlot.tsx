/*
 * Shows the time and place of a gathering, followed by the actions its host may take. What appears
 * depends on the flags in `view`, while changes go through `hub` for the page's state and through
 * `actions` for the gathering itself. The draft of an edit lives in the hub's page state, and only
 * the question before deleting is kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { wallClock } from '@/contracts/clocks';
import { zoneLabel } from '@/contracts/zones';
import { journeyCopy } from '@/gatherings/copy/journey';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { joinParts, when } from '@/gatherings/copy/words';
import { addressText } from '@/gatherings/place/address-text';
import { placeCopy } from '@/gatherings/place/copy';
import { editDraft } from '@/gatherings/rules/edit';
import { DeleteDialog } from '@/packages/ui/DeleteDialog';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { fonts, palette } from '@/packages/ui/palette';
import { QuietAction } from '@/packages/ui/QuietAction';
import { runRefresh } from '@/packages/ui/refresh';
import { colon, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { copy } from '@/words/app/copy';

import { NuvraEdit } from './NuvraEdit';
import type { PagePartProps } from './page-view';

/** Shows when and where the gathering is, and lets its host change or delete it. */
export function DetailsSlot({ lang, hub, state, view, actions }: PagePartProps) {
  // Only opens the question. The gathering is deleted by `actions.cancel` once the host confirms,
  // and confirming does not reset this flag.
  const [deleting, setDeleting] = useState(false);
  const { busy } = state;
  // The draft itself serves as the switch: `editDraft` fills it when the host starts, each change
  // replaces it, and null closes the form. As the hub holds it, it does not depend on this
  // component staying mounted.
  const { editing } = state.page;
  // `closed` and `ended` are worked out for the page, while `event.closed` is the gathering's own
  // flag. Reopening is offered for `event.closed` alone, and not once the gathering has ended.
  const { event, hosting, online, closed, ended } = view;
  // `address` and `place` are checked separately. With a place but no address, the panel says that
  // a place was selected and still offers directions. With an address but no place, there is only
  // the text.
  const { place, address, startsAt, timezone } = event;
  // The two functions take their arguments in a different order: `wallClock` wants the start
  // first, `when` the language.
  const start = online ? wallClock(startsAt, lang, timezone) : when(lang, startsAt, timezone);
  // Needs the start as well, because the offset of a zone can change during the year.
  const zone = zoneLabel(timezone, lang, startsAt);
  const words = journeyCopy[lang];
  // Texts for the page, not to be confused with `state.page`, which holds its state.
  const page = nuvraPageCopy[lang];
  const places = placeCopy[lang];
  const whoSees = view.canAccept ? copy[lang].addressHidden : page.addressForGuests;
  // Used only if there is neither an address nor a place. Somebody who takes part reads that there
  // is no address. Others read who gets to see it, in different words depending on whether they
  // can still accept.
  const noPlace = view.takesPart ? words.noAddress : whoSees;
  /** Guests get the address by accepting the invitation, and it is too late for that. */
  const withheld = closed && !view.takesPart;
  // A guest who does not take part in a closed gathering gets no place panel at all, rather than a
  // hint to accept. For a host, `closed` removes editing, even if a draft is still there. If
  // `ended` is set too, the notice says expired instead of closed and reopening disappears, but
  // deleting stays.
  return (
    <View style={ui.stack}>
      <Panel>
        <View style={[ui.row, lineStyle(lang)]}>
          <ArtIcon name="ui-calendar" />
          <Heading lang={lang} small>
            {page.whenTitle}
          </Heading>
        </View>
        <Text style={[styles.fact, textStyle(lang)]}>
          {joinParts(start, shownName(event.city, lang))}
        </Text>
        <Paragraph lang={lang}>{`${words.timezone}${colon(lang)}${zone}`}</Paragraph>
        {closed && (
          <Paragraph accent lang={lang}>
            {ended ? words.expired : words.closed}
          </Paragraph>
        )}
      </Panel>
      {!online && !withheld && (
        <Panel>
          <View style={[ui.row, lineStyle(lang)]}>
            <ArtIcon name="ui-pin" />
            <View style={{ flex: 1 }}>
              {address ? (
                <Text selectable style={[styles.fact, textStyle(lang)]}>
                  {shownName(addressText(lang, address), lang)}
                </Text>
              ) : (
                <Paragraph lang={lang}>{place ? places.selected : noPlace}</Paragraph>
              )}
            </View>
          </View>
          {place && (
            <>
              {place.label !== '' && (
                <Heading lang={lang} small>
                  {shownName(place.label, lang)}
                </Heading>
              )}
              {place.instructions !== '' && (
                <Text style={[ui.body, nameStyle(lang)]}>{place.instructions}</Text>
              )}
              <Action
                disabled={busy}
                icon="ui-pin"
                lang={lang}
                onPress={() => void actions.openDirections(place)}
                secondary
              >
                {places.directions}
              </Action>
            </>
          )}
        </Panel>
      )}
      {hosting && !closed && !editing && (
        <Action
          disabled={busy}
          icon="ui-calendar"
          lang={lang}
          onPress={() => hub.showPart({ editing: editDraft(event) })}
          secondary
        >
          {page.edit}
        </Action>
      )}
      {hosting && !closed && editing && (
        <NuvraEdit
          busy={busy}
          draft={editing}
          event={event}
          key={event.code}
          lang={lang}
          onClose={() => hub.updatePage({ editing: null })}
          onEdit={(draft) => hub.updatePage({ editing: draft })}
          onSave={(patch) => actions.edit(patch)}
        />
      )}
      <QuietAction disabled={busy} lang={lang} onPress={() => void runRefresh()}>
        {words.refreshAll}
      </QuietAction>
      {hosting && event.closed && !ended && (
        <QuietAction
          disabled={busy}
          icon="ui-lock"
          lang={lang}
          onPress={() => void actions.reopen()}
        >
          {words.reopen}
        </QuietAction>
      )}
      {hosting && (
        <QuietAction
          deletes
          disabled={busy}
          icon="ui-banned"
          lang={lang}
          onPress={() => setDeleting(true)}
        >
          {words.cancelGathering}
        </QuietAction>
      )}
      <DeleteDialog
        busy={busy}
        cancel={words.cancel}
        confirm={words.cancelConfirm}
        icon="ui-banned"
        lang={lang}
        onClose={() => setDeleting(false)}
        onConfirm={() => void actions.cancel()}
        question={words.cancelTitle}
        visible={deleting}
      >
        <Paragraph lang={lang}>{words.cancelBody}</Paragraph>
      </DeleteDialog>
    </View>
  );
}

const styles = StyleSheet.create({
  /** What guests look for here: the time and the address. */
  fact: { fontFamily: fonts.label, fontSize: 16, lineHeight: 26, color: palette.cream },
});
