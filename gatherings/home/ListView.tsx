/*
 * Shows the user's gatherings under three tabs, with the buttons to create, to join and to
 * refresh. The entries in the hub's state are grouped once per render, and those groups supply the
 * cards, the tab counts and the number of unavailable gatherings. The chosen tab belongs to the
 * caller: a press reports it through `onTab`, and the new value comes back as a prop. Feedback is
 * drawn once, above or below the list.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gatheringFilterCopy } from '@/gatherings/copy/filter';
import { journeyCopy } from '@/gatherings/copy/journey';
import type { GatheringsHub, HubState } from '@/gatherings/hub/hub';
import { LongList, useBusyRows } from '@/gatherings/kit/LongList';
import { useNow } from '@/gatherings/kit/use-now';
import { gatheringGroups, isForToday } from '@/gatherings/rules/groups';
import { ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { Spinner } from '@/packages/ui/Spinner';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { copy } from '@/words/app/copy';

import { CreateAction } from './CreateAction';
import { GatheringItem } from './GatheringItem';
import { JoinToggle } from './JoinPanel';

/**
 * The order here is the order on the screen. Each value is also a key of the groups and of the
 * filter copy, so a new tab needs an entry in both.
 */
const TABS = ['upcoming', 'past', 'all'] as const;
export type ListTab = (typeof TABS)[number];

/**
 * The `first` of `LongList`: how many cards it starts with before the others follow.
 */
const DRAWN_AT_ONCE = 5;

export type ListViewProps = {
  lang: Locale;
  hub: GatheringsHub;
  state: HubState;
  /**
   * Drawn in one of two places, so the views that receive it must not show it in both at once.
   */
  feedback: ReactNode;
  onCreate: () => void;
};

type TabbedProps = ListViewProps & { tab: ListTab; onTab: (tab: ListTab) => void };

/** All the user's gatherings. */
export function ListView(props: TabbedProps) {
  const { lang, hub, state, feedback, onCreate, tab, onTab } = props;
  // `isListRead` and `problem` both guard the empty panel: an empty `entries` proves nothing until
  // the list has been read without a problem.
  const { entries, loading, busy, problem, joining, notice, isListRead } = state;
  /**
   * Messages scroll into view. Below a long list, good news would take the user away from its top.
   */
  const above = joining || notice !== null;
  // Meant for the cards alone. The tabs and the other buttons use `busy` directly.
  const cardsBusy = useBusyRows(busy);
  const now = useNow();
  const groups = gatheringGroups(entries, now);
  const shown = groups[tab];
  const words = gatheringFilterCopy[lang];
  const { gatherings, emptyTitle, emptyBody } = copy[lang];
  // With no entries at all, even the tab for past gatherings shows `emptyBody`. With three
  // upcoming entries and none past, that tab shows `emptyPast` instead. The title of the panel is
  // the same in each case.
  const emptyText =
    entries.length === 0 || tab === 'all'
      ? emptyBody
      : tab === 'past'
        ? words.emptyPast
        : words.emptyUpcoming;

  // The key on `LongList` mounts it anew for each tab, so that a newly chosen tab starts again
  // with the first few cards. Unavailable gatherings are counted in a button that leads to the tab
  // for all, and that button is hidden once the user is there. Refreshing goes through `hub.run`
  // rather than calling `hub.load` alone, and the result of the load is dropped.
  return (
    <View style={ui.stack}>
      <Heading lang={lang}>{gatherings}</Heading>
      <CreateAction
        busy={busy}
        lang={lang}
        onCreate={onCreate}
        quiet={groups.upcoming.some((entry) => isForToday(entry, now))}
      />
      <JoinToggle busy={busy} lang={lang} onJoin={(text) => void hub.join(text)} />
      {above && feedback}
      <View role="tablist" style={[styles.tabs, lineStyle(lang)]}>
        {TABS.map((option) => (
          <Press
            aria-selected={option === tab}
            disabled={busy}
            key={option}
            onPress={() => onTab(option)}
            role="tab"
            style={[styles.tab, option === tab && styles.chosen]}
          >
            <Text {...nameFit} style={[styles.label, option === tab && styles.chosenText]}>
              {words[option]}
            </Text>
            <Text style={styles.count}>{groups[option].length}</Text>
          </Press>
        ))}
      </View>
      {tab !== 'all' && groups.unavailable.length > 0 && (
        <QuietAction disabled={busy} lang={lang} onPress={() => onTab('all')}>
          {`${words.unavailable} (${groups.unavailable.length})`}
        </QuietAction>
      )}
      {loading ? (
        <Spinner lang={lang} />
      ) : (
        <LongList first={DRAWN_AT_ONCE} key={tab}>
          {shown.map((entry) => (
            <GatheringItem
              busy={cardsBusy}
              entry={entry}
              hub={hub}
              key={entry.code}
              lang={lang}
              now={now}
            />
          ))}
        </LongList>
      )}
      {!loading && shown.length === 0 && !problem && isListRead && (
        <Panel>
          <View style={lineStyle(lang)}>
            <ArtIcon name="ui-calendar" size={56} />
          </View>
          <Heading lang={lang} small>
            {emptyTitle}
          </Heading>
          <Paragraph lang={lang}>{emptyText}</Paragraph>
        </Panel>
      )}
      {!above && feedback}
      {!loading && (
        <QuietAction
          disabled={busy}
          lang={lang}
          onPress={() => void hub.run(async () => void (await hub.load()))}
        >
          {journeyCopy[lang].refresh}
        </QuietAction>
      )}
    </View>
  );
}

/**
 * `chosen` and `chosenText` come last in their style arrays, so their colours replace those of
 * `tab` and `label`. `flex: 1` gives the tabs equal widths, whatever the length of their names.
 */
const styles = StyleSheet.create({
  tabs: { gap: 8 },
  tab: {
    flex: 1,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  chosen: { borderColor: palette.mint, backgroundColor: hues.teal },
  label: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: palette.lavender },
  chosenText: { color: palette.cream },
  count: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 19, color: palette.cream },
});
