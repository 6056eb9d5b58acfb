/*
 * Shows the list of finished games, with counts, a way to clear them and a detail view from which
 * a result can be shared. The outer component follows who is signed in and remounts the inner one
 * when that changes, so no state passes from one user to the next. The inner one reads everything
 * about the results from a single `HallOfFame` and itself holds only what is selected. Detail and
 * list replace each other within the same screen, and the back button first leaves the detail.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import {
  invitationIdentityRevision,
  onInvitationIdentityChange,
} from '@/account/web-account/session-headers';
import type { Locale } from '@/contracts/locales';
import type { GameResult } from '@/contracts/results';
import { tryResultShareData } from '@/contracts/share-data';
import { selfLeads } from '@/games/kit/ranking';
import { ResultsPodium } from '@/games/podium/ResultsPodium';
import { shareCopy } from '@/games/share/copy';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import { Action, ErrorLine, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { occasionArt } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { secureStore } from '@/platform/secure-store';
import { scoreCopy } from '@/words/score/score-copy';

import { historyCopy } from './copy';
import { openGameHistory } from './game-history';
import { HallOfFame } from './hall-of-fame';
import { finishDate, resultIcon, resultTitle, roundsCount } from './titles';

type HistoryScreenProps = { lang: Locale; onBack: () => void; onPlay: () => void };

/**
 * The hall of fame: the latest results that are kept on this device or with the signed-in user's
 * account.
 */
export function HistoryScreen(props: HistoryScreenProps) {
  // The revision serves only as a value that differs after each change of identity; its content is
  // not used here.
  const user = useSyncExternalStore(onInvitationIdentityChange, invitationIdentityRevision);
  // What `onForeground` returns goes back to React as the cleanup of the effect. Going to the
  // background asks for nothing.
  useEffect(() => onForeground((active) => void (active && checkWhoIsSignedIn())), []);
  // A new key makes React discard the old `History` with its hall, its selected result and any
  // open question about clearing. Without it, the results of the previous user would stay on the
  // screen.
  return <History key={user} {...props} />;
}

/** Makes the account client notice who has signed in or out in another page of the browser. */
const checkWhoIsSignedIn = () =>
  mobileWebAccount()
    .accessToken()
    .catch(() => undefined);

/**
 * Shows either one result or the whole list. A failure is reported below both, so results that are
 * already there stay visible beside the error and the retry button.
 */
function History({ lang, onBack, onPlay }: HistoryScreenProps) {
  const words = historyCopy[lang];
  // The initialiser runs once per mount, so every render uses the same hall. Calling the
  // constructor directly in the body would make a new one, without results, at each render.
  const [hall] = useState(() => new HallOfFame(openGameHistory, mobileWebAccount()));
  const { results, loaded, unsaved, failed, busy } = useObservable(hall);
  const [selected, setSelected] = useState<GameResult | null>(null);
  // Outlives `selected`, which becomes null on the way back, so that the list still knows which
  // line was opened.
  const [lastOpened, setLastOpened] = useState<string>();
  const beginning = useScrollToTop(selected);
  const wide = useWideWindow();
  // `void` drops the promise, because React would take a returned value for a cleanup function.
  useEffect(() => void hall.load(), [hall]);

  // Both states change together: one shows the detail now, the other marks the line to bring into
  // view after the return.
  const open = (result: GameResult) => {
    setSelected(result);
    setLastOpened(result.id);
  };
  // `loaded` and `failed` are separate: the loading text needs both to be false, and the empty
  // panel needs `loaded`, so a failed first load is never presented as an empty history.
  // `hall.clear` is handed over without its object and must therefore work when called on its own.
  return (
    <View collapsable={false} ref={beginning} style={[ui.stack, ui.column]}>
      <View style={[styles.backdrop, wide && styles.rounded]}>
        <Image source={occasionArt.nuvra} style={styles.art} />
        <LinearGradient colors={['#1B154766', '#171240']} style={StyleSheet.absoluteFill} />
      </View>
      <BackAction lang={lang} onPress={selected ? () => setSelected(null) : onBack}>
        {words.back}
      </BackAction>
      <View style={styles.title}>
        <ArtIcon name="ui-trophy" size={76} />
        <Heading lang={lang}>{words.title}</Heading>
      </View>

      {selected ? (
        <Detail lang={lang} result={selected} />
      ) : (
        <>
          <Paragraph lang={lang}>{words.intro}</Paragraph>
          {unsaved && secureStore.forgets && results.length > 0 && (
            <Paragraph lang={lang}>{scoreCopy[lang].unsaved}</Paragraph>
          )}
          {loaded && <Counts lang={lang} results={results} />}
          {!loaded && !failed && <Paragraph lang={lang}>{words.loading}</Paragraph>}
          {loaded && results.length === 0 && (
            <Panel>
              <Paragraph lang={lang}>{words.empty}</Paragraph>
              <Action icon="ui-cards" lang={lang} onPress={onPlay}>
                {words.play}
              </Action>
            </Panel>
          )}
          {results.map((result) => (
            <ScrollIntoView key={result.id} step={result.id === lastOpened ? result.id : null}>
              <Line lang={lang} onOpen={() => open(result)} result={result} />
            </ScrollIntoView>
          ))}
          {results.length > 0 && <Clearing busy={busy} lang={lang} onClear={hall.clear} />}
        </>
      )}

      {failed && (
        <>
          <ErrorLine lang={lang}>{words.error}</ErrorLine>
          <Action disabled={busy} lang={lang} onPress={() => void hall.retry()} secondary>
            {words.retry}
          </Action>
        </>
      )}
    </View>
  );
}

/**
 * Counts the listed results and those that `selfLeads` accepts. Once loaded, an empty history
 * shows 0 twice.
 */
function Counts({ results, lang }: { results: GameResult[]; lang: Locale }) {
  const { games, lead } = historyCopy[lang];
  const counts = [
    { label: games, count: results.length },
    { label: lead, count: results.filter(selfLeads).length },
  ];
  // The labels serve as keys, so the two texts must differ in every language.
  return (
    <View style={[styles.counts, lineStyle(lang)]}>
      {counts.map(({ label, count }) => (
        <View key={label} style={styles.count}>
          <Text style={styles.number}>{count}</Text>
          <Text style={[ui.body, styles.centred]}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

type LineProps = { result: GameResult; lang: Locale; onOpen: () => void };

/**
 * Sums up one result in the list; the players and their scores appear only in the detail.
 */
function Line({ result, lang, onOpen }: LineProps) {
  const { details, players } = historyCopy[lang];
  // A result without a `table` gives two facts, the date and the number of players; one with a
  // table has its rounds between them.
  const facts = [
    finishDate(result.finishedAt, lang),
    ...(result.table ? [roundsCount(result.table.rounds, lang)] : []),
    players(result.players.length),
  ];
  return (
    <Panel>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name={resultIcon(result)} size={44} />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {resultTitle(result, lang)}
          </Heading>
        </View>
      </View>
      <Paragraph lang={lang}>{facts.join(' · ')}</Paragraph>
      <Action lang={lang} onPress={onOpen} secondary>
        {details}
      </Action>
    </Panel>
  );
}

type ClearingProps = { lang: Locale; busy: boolean; onClear: () => Promise<boolean> };

/**
 * Asks before it clears. The first press only opens the question, and the second calls `onClear`.
 * Nothing closes the question afterwards: it disappears with this component when the list becomes
 * empty, and stays open for another try if results are left.
 */
function Clearing({ lang, busy, onClear }: ClearingProps) {
  const { clear, confirm, cancel } = historyCopy[lang];
  const [confirming, setConfirming] = useState(false);
  // The button that clears has the same text as the one that opens the question, so a hurried
  // second tap could hit it; the guard is told when the question is open. As a hook, this call
  // must stay above the early return.
  useTapGuard('harm', confirming);
  if (!confirming) {
    return (
      <Action lang={lang} onPress={() => setConfirming(true)} secondary>
        {clear}
      </Action>
    );
  }
  return (
    <Panel>
      <Paragraph lang={lang}>{confirm}</Paragraph>
      <Action disabled={busy} lang={lang} onPress={() => void onClear()}>
        {clear}
      </Action>
      <Action disabled={busy} lang={lang} onPress={() => setConfirming(false)} secondary>
        {cancel}
      </Action>
    </Panel>
  );
}

/**
 * Shows one result in full. It is mounted anew for each result that is opened, so the share sheet
 * starts closed.
 */
function Detail({ result, lang }: { result: GameResult; lang: Locale }) {
  const [sharing, setSharing] = useState(false);
  // The data for the card is made only while sharing. If none can be made from this result, the
  // value is null and no sheet appears.
  const poster = sharing ? tryResultShareData(result) : null;
  return (
    <>
      <Heading lang={lang} small>
        {resultTitle(result, lang)}
      </Heading>
      <Paragraph lang={lang}>{finishDate(result.finishedAt, lang, true)}</Paragraph>
      <ResultsPodium lang={lang} players={result.players} teamNames={result.table?.teamNames} />
      <Action icon="ui-trophy" lang={lang} onPress={() => setSharing(true)}>
        {shareCopy[lang].results}
      </Action>
      {poster && (
        <ShareCardSheet data={poster} lang={lang} onClose={() => setSharing(false)} visible />
      )}
    </>
  );
}

/**
 * The backdrop is placed outside the normal layout and reaches beyond the column by its negative
 * offsets. It comes first among the children, so the rest is drawn over it, and it lets touches
 * through.
 */
const styles = StyleSheet.create({
  backdrop: {
    position: 'absolute',
    top: -22,
    left: -20,
    right: -20,
    height: 320,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  // On a phone, the picture reaches the edges of the screen.
  rounded: { borderBottomLeftRadius: 22, borderBottomRightRadius: 22 },
  art: { position: 'absolute', width: '100%', height: '100%' },
  title: { alignItems: 'center', gap: 8 },
  rest: { flex: 1 },
  counts: { gap: 12 },
  count: { flex: 1, alignItems: 'center' },
  number: { fontFamily: fonts.bold, fontSize: 34, lineHeight: 48, color: palette.gold },
  centred: { textAlign: 'center' },
});
