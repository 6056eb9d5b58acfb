/*
 * Draws the home page from the hub's state: the hero, cards for deleted and next gatherings, the
 * toggle for an invitation, and a lower part with games and the way to the full list. One value of
 * `now` decides which gatherings are next and whether one is for today, so the hero and the cards
 * agree. `joining` picks one of two places for the feedback. The lower part is missing from the
 * first render and follows in a deferred one.
 */
import { Fragment, type ReactNode, useDeferredValue } from 'react';
import { View } from 'react-native';

import type { GatheringTableContext } from '@/gatherings/context';
import { gatheringFilterCopy } from '@/gatherings/copy/filter';
import { journeyCopy } from '@/gatherings/copy/journey';
import { LiveGames } from '@/gatherings/games/LiveGames';
import { useNow } from '@/gatherings/kit/use-now';
import { gatheringGroups, isForToday, nextGatherings } from '@/gatherings/rules/groups';
import { Action, Heading, Panel, Paragraph, ArtIcon, ui } from '@/packages/ui/kit';
import { LinkRow } from '@/packages/ui/LinkRow';
import { Spinner } from '@/packages/ui/Spinner';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { copy } from '@/words/app/copy';

import { DeletedCard } from './DeletedCard';
import { GatheringItem } from './GatheringItem';
import { Hero } from './Hero';
import { JoinToggle } from './JoinPanel';
import type { ListViewProps } from './ListView';

type HomeViewProps = ListViewProps & {
  /**
   * Replaces the built-in games panel when given. It is called with the current `busy`, so that
   * its result can be disabled along with the rest of the page.
   */
  play?: (disabled: boolean) => ReactNode;
  /**
   * Used by the button of the built-in panel, which is not drawn when `play` is given.
   */
  onPlay: () => void;
  onList: () => void;
  onOpenGame: (context: GatheringTableContext) => void;
};

export function HomeView(props: HomeViewProps) {
  const { lang, hub, state, feedback, onCreate, play, onPlay, onList, onOpenGame } = props;
  const { entries, loading, busy, joining } = state;
  const now = useNow();
  // The hero's `quiet`, the tap guard, the cards and the key of the message all depend on this one
  // list. The guard gets 0 while loading, so with two next gatherings its value goes from 0 to 2
  // in the same render that inserts their cards.
  const next = nextGatherings(gatheringGroups(entries, now).upcoming, now);
  // Taken from all entries and not from the groups, so that a deleted gathering gets its card
  // whatever group it falls into.
  const deleted = entries.filter((entry) => entry.deleted);
  const words = copy[lang];
  // When the next gatherings appear after a start, they push away what the user is about to press.
  useTapGuard('repeat', loading ? 0 : next.length);
  // The lower part of the page is drawn later, so that its first buttons can be pressed sooner.
  const whole = useDeferredValue(true, false);
  // While loading, neither kind of card is drawn, even if `entries` already holds some. The
  // spinner belongs to the deferred part, so it is absent from the first render too. The feedback
  // appears once: under the toggle when `joining`, otherwise at the very end. With next gatherings
  // `a` and `b`, the key of the message is `a,b`; with none it is empty.
  return (
    <View style={ui.stack}>
      <Hero
        busy={busy}
        lang={lang}
        onCreate={onCreate}
        quiet={next.some((entry) => isForToday(entry, now))}
      />
      {!loading &&
        deleted.map((entry) => (
          <DeletedCard busy={busy} entry={entry} hub={hub} key={entry.code} lang={lang} />
        ))}
      {!loading && next.length > 0 && (
        <>
          <Heading lang={lang} small>
            {journeyCopy[lang].nextGathering}
          </Heading>
          {next.map((entry) => (
            <GatheringItem
              busy={busy}
              entry={entry}
              hub={hub}
              key={entry.code}
              lang={lang}
              now={now}
            />
          ))}
        </>
      )}
      <JoinToggle busy={busy} lang={lang} onJoin={(text) => void hub.join(text)} />
      {/* The next gatherings above push the message down when they appear. The key changes with
          them, which mounts the message anew and so scrolls it into view. */}
      {joining && <Fragment key={next.map(({ code }) => code).join()}>{feedback}</Fragment>}
      {whole && (
        <>
          <LiveGames disabled={busy} entries={entries} lang={lang} onOpenGame={onOpenGame} />
          {play ? (
            play(busy)
          ) : (
            <Panel>
              <Heading lang={lang} small>
                {words.gamesTonight}
              </Heading>
              <Paragraph lang={lang}>{words.gameBody}</Paragraph>
              <ArtIcon name="ui-cards" />
              <Action disabled={busy} lang={lang} onPress={onPlay}>
                {words.games}
              </Action>
            </Panel>
          )}
          <Heading lang={lang} small>
            {words.gatherings}
          </Heading>
          <LinkRow
            disabled={busy}
            icon="ui-calendar"
            lang={lang}
            onPress={onList}
            title={gatheringFilterCopy[lang].viewAll}
          />
          {loading && <Spinner lang={lang} />}
        </>
      )}
      {!joining && feedback}
    </View>
  );
}
