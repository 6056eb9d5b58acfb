/*
 * Draws the card that replaces the usual one when a gathering has been deleted, with a button that
 * dismisses it through the hub. `GatheringItem` chooses it as soon as the entry's `deleted` is not
 * undefined, so null leads here too.
 */
import type { GatheringEntry } from '@/account/gatherings/records';
import type { Locale } from '@/contracts/locales';
import { done } from '@/gatherings/copy/done';
import { journeyCopy } from '@/gatherings/copy/journey';
import { timeAndPlace } from '@/gatherings/copy/words';
import type { GatheringsHub } from '@/gatherings/hub/hub';
import { Action, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';

type DeletedCardProps = { lang: Locale; entry: GatheringEntry; busy: boolean; hub: GatheringsHub };

/** Tells a guest that the host has deleted a gathering, before they travel to it. */
export function DeletedCard({ lang, entry, busy, hub }: DeletedCardProps) {
  // `deleted` may be null: the code then takes the place of the name, and the line with time and
  // place is left out.
  const { code, deleted } = entry;
  return (
    <Panel>
      <Heading lang={lang} small>
        {journeyCopy[lang].cancelled}
      </Heading>
      <Paragraph accent lang={lang}>
        {deleted ? shownName(deleted.name, lang) : code}
      </Paragraph>
      {deleted && <Paragraph lang={lang}>{timeAndPlace(lang, deleted, deleted.city)}</Paragraph>}
      <Action disabled={busy} lang={lang} onPress={() => void hub.dismiss(code)} secondary>
        {done[lang]}
      </Action>
    </Panel>
  );
}
