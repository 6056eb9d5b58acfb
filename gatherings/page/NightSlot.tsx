/*
 * Stacks the parts of the evening's tab: a note while the day is still to come, the board of
 * results, the games, and links to the score book and to further games. What to show is decided
 * from `view`. What the board and the games report back is stored through `hub.updatePage`, while
 * opening another screen is left to the callbacks in the props.
 */
import { createContext, useContext, useEffect } from 'react';
import { View } from 'react-native';

import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { clockZone } from '@/gatherings/copy/words';
import { GatheringGames } from '@/gatherings/games/GatheringGames';
import { NightBoard } from '@/gatherings/night/NightBoard';
import { peopleAmong } from '@/gatherings/rules/people-among';
import { occasionSetup } from '@/gatherings/rules/tables';
import { isEveningToday } from '@/gatherings/rules/time';
import { ArtIcon, Paragraph, ui } from '@/packages/ui/kit';
import { LinkRow } from '@/packages/ui/LinkRow';
import { lineStyle } from '@/packages/ui/text';
import { prefetchPictures } from '@/platform/page';
import { copy } from '@/words/app/copy';
import { scoreCopy } from '@/words/score/score-copy';

import type { PagePartProps } from './page-view';

export type NightSlotProps = PagePartProps & {
  onOpenGame: (context: GatheringTableContext) => void;
  onScoreboard: (guests: GatheringScoreContext['guests'], code: string) => void;
  onShareMemory: () => void;
  onPlay: () => void;
};

/** Whether the code of the other screens is loaded. */
export const ScreensLoadedContext = createContext(false);

/** The tab with the evening's games and their results. */
export function NightSlot(props: NightSlotProps) {
  const { lang, view, hub, now, onOpenGame, onScoreboard, onShareMemory, onPlay } = props;
  const { busy } = props.state;
  const { event, hosting, online, stage, takesPart, closed } = view;
  const { code } = event;
  // An online gathering has no setup, so `GatheringGames` gets null and no `onNotebook`.
  const setup = online ? null : occasionSetup(event.template);
  // Serves both ways to the score book, the one among the games and the row below them. It passes
  // on the names and avatars of the guests, without their other fields.
  const openNotebook = () => {
    onScoreboard(
      peopleAmong(event.guests).map(({ name, avatarId }) => ({ name, avatarId })),
      code,
    );
  };
  /** Whether the host already finds the score book among the games of the `setup`. */
  const inSetup = hosting && !closed && setup?.notebook === true;

  // Who looks at the evening's games may soon play one on this phone, where the connection is bad.
  // On a slow connection, the pictures would hold up the code of a screen that the user opens.
  const hasScreens = useContext(ScreensLoadedContext);
  // Runs again when the flag changes, so a tab that was opened early starts fetching once the
  // screens are loaded. Whatever `prefetchPictures` returns goes to React as the cleanup of the
  // effect.
  useEffect(() => (hasScreens ? prefetchPictures() : undefined), [hasScreens]);

  // The `key` gives another gathering a fresh board, without state from the one before. The
  // board's functions ask the hub for a client at each call instead of holding on to one. The
  // score book has its own row for those who take part, except for a host whose setup already
  // offers it; once the gathering is closed, that host gets the row too.
  return (
    <View style={ui.stack}>
      {stage === 'before' && !isEveningToday(event.startsAt, now) && (
        <View style={[ui.row, lineStyle(lang)]}>
          <ArtIcon name="ui-timer" />
          <View style={{ flex: 1 }}>
            <Paragraph lang={lang}>{nuvraPageCopy[lang].nightSoon}</Paragraph>
          </View>
        </View>
      )}
      {takesPart && (
        <NightBoard
          approveResult={async (id) => (await hub.client()).approveNightResult(code, id)}
          ended={closed}
          fetchNight={async () => (await hub.client()).night(code)}
          inlineShare={false}
          key={code}
          lang={lang}
          onMemory={(memory) => hub.updatePage({ memory })}
          onShareMemory={onShareMemory}
          timezone={clockZone(event)}
        />
      )}
      <GatheringGames
        disabled={busy || view.preview}
        event={event}
        hosting={hosting}
        lang={lang}
        onHeld={(held) => hub.updatePage({ held })}
        onNotebook={setup?.notebook ? openNotebook : undefined}
        onOpenGame={onOpenGame}
        quiet={view.lead === 'card'}
        setup={setup}
      />
      {takesPart && !inSetup && (
        <LinkRow
          disabled={busy}
          icon="tpl-cards"
          lang={lang}
          line={scoreCopy[lang].intro}
          onPress={openNotebook}
          title={scoreCopy[lang].title}
        />
      )}
      <LinkRow
        disabled={busy}
        icon="ui-cards"
        lang={lang}
        onPress={onPlay}
        title={copy[lang].games}
      />
    </View>
  );
}
