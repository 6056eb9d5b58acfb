/*
 * Asks for the tables at the user's current gatherings every few seconds while mounted, and draws
 * a panel with a button to open each one. One `LiveTables` object, made at the first render, holds
 * the state; effects hand it the current props, start it and poll it, and its snapshot decides
 * what is drawn. News it reports through `onNews` goes on to `tableNews` where notices are
 * possible.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { connection } from '@/account/gatherings/connection';
import type { GatheringEntry } from '@/account/gatherings/records';
import { serviceClock } from '@/account/service-clock';
import type { Locale } from '@/contracts/locales';
import type { GatheringTableContext } from '@/gatherings/context';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { fillOne } from '@/gatherings/copy/words';
import { useInterval, useNow } from '@/gatherings/kit/use-now';
import { Action, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { palette } from '@/packages/ui/palette';
import { useObservable } from '@/platform/observable';

import { type LiveGame, pollable } from './live-games';
import { LiveTables } from './live-tables';
import { askNotice, canNotify, noticeAllowed } from './notices';
import { tableNews } from './table-news';
import { TableLine } from './TableLine';

const POLL_MS = 8000;

type LiveGamesProps = {
  entries: readonly GatheringEntry[];
  lang: Locale;
  onOpenGame: (context: GatheringTableContext) => void;
  disabled?: boolean;
};

/** Shows the open tables at the user's gatherings; draws nothing if there are none to show. */
export function LiveGames({ entries, lang, onOpenGame, disabled = false }: LiveGamesProps) {
  const [live] = useState(() => new LiveTables(connection, serviceClock.now));
  const { games, busy } = useObservable(live);
  const [allowed, setAllowed] = useState(true);
  const now = useNow();
  const words = nuvraGamesCopy[lang];

  const onNews = (tables: LiveGame[], news: LiveGame[]) => {
    // The games are shown on the home page even without a notice.
    if (canNotify) tableNews.report(tables, news, lang).catch(() => undefined);
  };
  // Has no dependency list, so `live` gets the props and callbacks of the latest render. It stands
  // first because effects run in order: the page must be set before `show` and `poll` use it.
  useEffect(() => live.setPage({ entries, disabled, onOpenGame, onNews }));
  useEffect(() => live.show(), [live]);

  // Joined to a string so that the effect compares by content: `HOST2222,GUEST222` stays equal
  // while `now` moves on, where a new array would cause a poll at each render. No gatherings give
  // an empty string, which stops the interval.
  const codes = pollable(entries, now).join();
  useEffect(() => void live.poll(), [live, codes]);
  useInterval(codes === '' ? null : POLL_MS, () => void live.poll());

  // Asks again when the number of tables changes. The cleanup drops an answer that arrives after a
  // newer question or after unmounting.
  useEffect(() => {
    let wanted = true;
    void noticeAllowed().then((answer) => wanted && setAllowed(answer));
    return () => {
      wanted = false;
    };
  }, [games.length]);

  // Must stay below the hooks, which have to run in the same order even when nothing is drawn.
  if (games.length === 0) return null;
  const locked = disabled || busy;
  return (
    <Panel>
      <Heading lang={lang} small>
        {words.live}
      </Heading>
      <Paragraph lang={lang}>{words.liveIntro}</Paragraph>
      {games.map((game) => (
        <View key={game.roomCode} style={styles.table}>
          <TableLine lang={lang} table={game}>
            <Paragraph lang={lang}>
              {fillOne(words.liveHostedBy, 'name', shownName(game.nuvraName, lang))}
            </Paragraph>
          </TableLine>
          <Action
            disabled={locked}
            icon="ui-cards"
            lang={lang}
            onPress={() => void live.open(game)}
          >
            {words.liveOpen}
          </Action>
        </View>
      ))}
      {canNotify && !allowed && (
        <Action
          disabled={locked}
          icon="ui-chat"
          lang={lang}
          onPress={() => void askNotice().then(setAllowed)}
          secondary
        >
          {words.notifyEnable}
        </Action>
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({
  table: { gap: 12, padding: 12, borderRadius: 16, backgroundColor: palette.night },
});
