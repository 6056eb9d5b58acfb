/*
 * Draws the results of one evening: finished games, standings, results that wait for approval and,
 * after the end, a card with the memory. The component creates one ResultsBoard, gives it the
 * page's functions, tells it when to read and draws the view that the board publishes. Approvals
 * go the other way, from a button to the board, and come back as the approving and refused states.
 * Long lists are drawn in steps, and their parts are memoised, because an evening may have
 * hundreds of results and faces.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatDate } from '@/contracts/date-format';
import type { Locale } from '@/contracts/locales';
import { facesOfStar, type NightMemory, type NightRow } from '@/contracts/night';
import { gameTitle } from '@/games/library/catalog';
import { nightMemoryCopy } from '@/games/share/night-memory-copy';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { nuvraLifecycleCopy } from '@/gatherings/copy/results-board';
import { joinParts } from '@/gatherings/copy/words';
import { errorText } from '@/gatherings/hub/messages';
import { GuestFace } from '@/gatherings/kit/GuestFace';
import { LongList } from '@/gatherings/kit/LongList';
import { Action, ArtIcon, ErrorLine, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName, shownNames } from '@/packages/ui/names';
import { signedNumber } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { colon, fillPlain, lineStyle, nameFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { watchForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import { type BoardPage, ResultsBoard } from './results-board';

/**
 * Applies only while the evening goes on; after its end, usePolling gets null instead.
 */
const READ_MS = 15_000;
/**
 * Standings beyond this number are left out for good, while the rows and faces beyond
 * DRAWN_AT_ONCE still follow a little later.
 */
const MOST_STANDINGS = 8;
const DRAWN_AT_ONCE = 10;

/**
 * BoardPage brings what the board itself needs: ended, fetchNight, approveResult and onMemory. The
 * fields added here serve only the drawing and the sharing.
 */
type NightBoardProps = BoardPage & {
  lang: Locale;
  timezone: string;
  onShareMemory: (memory: NightMemory) => void;
  /** Whether the memory has its own button for sharing. */
  inlineShare?: boolean;
};

/** Shows the evening's results and who is ahead and, once it is over, the memory of it. */
export function NightBoard(props: NightBoardProps) {
  const { lang, timezone, ended, fetchNight, approveResult, onMemory } = props;
  const { onShareMemory, inlineShare = true } = props;
  // The initialiser runs once per mount. A board created directly in the body would be replaced on
  // each draw and lose its view.
  const [board] = useState(() => new ResultsBoard());
  // There is one approving flag for the whole board, so a running approval disables the button of
  // each pending result and that for sharing. A refusal carries the id of its result, so the error
  // appears below that result alone.
  const { view, approving, refused } = useObservable(board);
  const wide = useWideWindow();

  // Has no dependency list on purpose: after each draw the board gets the functions of that draw,
  // and the parent need not memoise them. It must stay the first effect, because effects run in
  // the order they are written and the board needs its page before it is shown or reads.
  useEffect(() => board.setPage({ ended, fetchNight, approveResult, onMemory }));
  // React takes what show returns as the cleanup of this effect, so that may only be a function or
  // nothing.
  useEffect(() => board.show(), [board]);
  // Reads once more when the evening ends, and then only when the app comes to the foreground.
  useEffect(() => watchForeground((active) => void (active && board.read())), [board, ended]);
  usePolling(ended ? null : READ_MS, () => void board.read());

  // There is no view until a read has succeeded, nor after a refusal has cleared the board, and
  // then the whole panel is absent. Hooks have to stay above this return, since React needs the
  // same ones on each draw.
  if (!view) return null;
  const { rows, standings, pending, memory } = view;
  const words = nuvraLifecycleCopy[lang];
  return (
    <Panel>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-trophy" />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {words.nightTitle}
          </Heading>
        </View>
      </View>
      {rows.length === 0 && !ended && <Paragraph lang={lang}>{words.nightEmpty}</Paragraph>}
      <LongList first={DRAWN_AT_ONCE}>
        {rows.map((row) => (
          <ResultRow key={keyOf(row)} lang={lang} row={row} timezone={timezone} />
        ))}
      </LongList>
      {standings.length > 0 && (
        <View style={[styles.chips, lineStyle(lang)]}>
          {standings.slice(0, MOST_STANDINGS).map(({ name, wins, games }, place) => (
            <Text key={place} style={[styles.chip, !wide && styles.grows, textStyle(lang)]}>
              {`${shownName(name, lang)} · ${nightMemoryCopy[lang].wins(wins)} · ${fillPlain(words.nightGames, { n: games })}`}
            </Text>
          ))}
        </View>
      )}
      {pending.length > 0 && (
        <View style={styles.pending}>
          <Heading lang={lang} small>
            {words.nightPendingTitle}
          </Heading>
          {pending.map((row) => (
            <View key={keyOf(row)} style={styles.waiting}>
              <ResultRow lang={lang} row={row} timezone={timezone} />
              <Action
                disabled={approving}
                lang={lang}
                onPress={() => row.id && void board.approve(row.id)}
                secondary
              >
                {words.nightApprove}
              </Action>
              {refused && refused.id === row.id && (
                <ErrorLine lang={lang}>{errorText(lang, refused.problem)}</ErrorLine>
              )}
            </View>
          ))}
        </View>
      )}
      {ended && (
        <MemoryCard lang={lang} memory={memory}>
          {inlineShare && (
            <Action
              disabled={approving}
              icon="ui-share"
              lang={lang}
              onPress={() => onShareMemory(memory)}
            >
              {nuvraPageCopy[lang].memory}
            </Action>
          )}
        </MemoryCard>
      )}
    </Panel>
  );
}

/**
 * A result without an id is known by its kind and time, so two of these in one list must differ in
 * at least one of them; React needs distinct keys among siblings.
 */
const keyOf = ({ id, kind, at }: NightRow) => id ?? `${kind}:${at}`;

function nameOf(lang: Locale, game: string): string {
  const { games } = nuvraGamesCopy[lang];
  // The gatherings' own name for a game goes before the title in the library. The game may be any
  // string, and a plain lookup of one such as "constructor" would find an inherited member instead
  // of a name; hasOwn rules that out.
  return Object.hasOwn(games, game) ? games[game as keyof typeof games] : gameTitle(game, lang);
}

function clock(lang: Locale, at: string, timeZone: string): string {
  try {
    return formatDate(at, lang, { hour: '2-digit', minute: '2-digit', timeZone });
  } catch {
    // An error thrown while drawing would take the board down with it. With an unknown zone or an
    // unreadable date, the row only goes without its time.
    return '';
  }
}

/**
 * The memo below compares these props by identity, so a row is spared a new draw only if the board
 * keeps the same row object from one read to the next.
 */
type ResultRowProps = { lang: Locale; row: NightRow; timezone: string };

/** Drawn again only when the result has changed: a long evening has hundreds of them. */
const ResultRow = memo(function ResultRow({ lang, row, timezone }: ResultRowProps) {
  const wide = useWideWindow();
  return (
    <View style={styles.result}>
      <View style={[styles.head, lineStyle(lang)]}>
        <Text style={styles.game}>{nameOf(lang, row.game)}</Text>
        <Text style={styles.time}>{clock(lang, row.at, timezone)}</Text>
      </View>
      <View style={[styles.chips, lineStyle(lang)]}>
        {row.players.map(({ name, avatarId }, place) => {
          // Winners and scores refer to players by their place in the list: with winners of [1],
          // the second player is drawn in mint and shows scores[1]. Several winners are possible,
          // and a missing score is shown as 0.
          const color = row.winners.includes(place) ? palette.mint : palette.lavender;
          return (
            <View key={place} style={[styles.player, !wide && styles.half, lineStyle(lang)]}>
              <GuestFace avatarId={avatarId} ring={color} size={26} />
              <Text style={[styles.score, textStyle(lang), { color }]}>
                {`${shownName(name, lang)} · ${signedNumber(row.scores[place] ?? 0)}`}
              </Text>
            </View>
          );
        })}
      </View>
    </View>
  );
});

type MemoryCardProps = { lang: Locale; memory: NightMemory; children: React.ReactNode };

/**
 * The children come last in the card; the board passes the share button there, or nothing if the
 * page shares the memory elsewhere.
 */
function MemoryCard({ lang, memory, children }: MemoryCardProps) {
  const { faces, star, topGame, games } = memory;
  const words = nuvraLifecycleCopy[lang];
  // This runs before it is known whether there is a star, so facesOfStar has to accept null. The
  // names are used only if there is one.
  const stars = facesOfStar(star).map(({ name }) => name);
  const starLine = star
    ? joinParts(shownNames(stars, lang), nightMemoryCopy[lang].wins(star.wins))
    : nightMemoryCopy[lang].noStar;
  // Each of the three lines is its own key, which works as long as their labels differ. An evening
  // without a top game shows a dash.
  return (
    <View style={styles.memory}>
      <Heading lang={lang} small>
        {words.memoryTitle}
      </Heading>
      <MemoryFaces faces={faces} lang={lang} />
      {[
        `${words.memoryStar}${colon(lang)}${starLine}`,
        `${words.memoryTopGame}${colon(lang)}${topGame === null ? '—' : nameOf(lang, topGame)}`,
        `${words.memoryGames}${colon(lang)}${games}`,
      ].map((line) => (
        <Text key={line} style={[styles.line, textStyle(lang)]}>
          {line}
        </Text>
      ))}
      {children}
    </View>
  );
}

type MemoryFacesProps = { lang: Locale; faces: NightMemory['faces'] };

/** Drawn again only when a face has changed: a wedding has hundreds of them. */
const MemoryFaces = memo(function MemoryFaces({ lang, faces }: MemoryFacesProps) {
  // Faces have no id, and two guests may share a name and an avatar, so the place in the list is
  // the only distinct key.
  return (
    <View style={[styles.chips, lineStyle(lang)]}>
      <LongList first={DRAWN_AT_ONCE}>
        {faces.map(({ name, avatarId }, place) => (
          <View key={place} style={styles.face}>
            <GuestFace avatarId={avatarId} ring={palette.gold} size={44} />
            <Text {...nameFit} style={styles.faceName}>
              {name}
            </Text>
          </View>
        ))}
      </LongList>
    </View>
  );
});

const styles = StyleSheet.create({
  rest: { flex: 1 },
  chips: { flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: palette.night,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 20,
    color: palette.cream,
  },
  pending: { gap: 12, paddingTop: 14, borderTopWidth: 1, borderColor: palette.line },
  waiting: { gap: 8 },
  result: { gap: 8, padding: 12, borderRadius: 16, backgroundColor: palette.night },
  head: { justifyContent: 'space-between', alignItems: 'center', gap: 10 },
  game: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 15, color: palette.cream },
  time: { fontFamily: fonts.text, fontSize: 12, color: palette.lavender },
  player: { maxWidth: '100%', alignItems: 'center', gap: 6 },
  // Two columns on a phone. Long names and scores would break apart in columns of a fixed width.
  half: { minWidth: '46%' },
  grows: { flexGrow: 1 },
  score: { flexShrink: 1, fontFamily: fonts.label, fontSize: 13, lineHeight: 21 },
  memory: {
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: palette.gold,
    backgroundColor: palette.night,
  },
  face: { width: 72, alignItems: 'center', gap: 3 },
  faceName: { fontFamily: fonts.text, fontSize: 11, lineHeight: 18, color: palette.lavender },
  line: { fontFamily: fonts.label, fontSize: 13, lineHeight: 22, color: palette.cream },
});
