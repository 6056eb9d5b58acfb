/*
 * Chooses what follows a finished hand from two fields of the saved game. A match without a
 * finishing time gets the score so far and the button for the next hand. A finished match gets a
 * podium, sharing and the table of hands, while a game without a match gets its winners and the
 * tiles still held. Both final forms share the finish button, and the component changes nothing
 * itself but reports presses through its callbacks.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { tryResultShareData } from '@/contracts/share-data';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { ResultsPodium } from '@/games/podium/ResultsPodium';
import type { SessionWords } from '@/games/session/copy';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import { ArtIcon } from '@/packages/ui/kit';
import { shownInRow, shownName } from '@/packages/ui/names';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl } from '@/packages/ui/text';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import { dominoCopy } from './copy';
import { DominoSeats } from './DominoSeats';
import { HandCard, Tiles } from './HandCard';
import { HandTable } from './HandTable';
import { MatchScore } from './MatchScore';
import type { DominoSnapshot } from './record';
import { dominoResult } from './result';
import type { DominoState } from './rules/state';
import { handTotal } from './rules/tiles';
import { teamWords } from './words';

/**
 * The result components receive these props whole and pick what they need, so a new prop reaches
 * them without further wiring.
 */
type DominoEndProps = {
  lang: Locale;
  saved: DominoSnapshot;
  words: SessionWords;
  award: XpAward | null;
  busy: boolean;
  /** Whether a change is still being saved, or could not be saved. */
  blocked: boolean;
  onNextHand: () => void;
  onFinish: () => void;
};

/** Shown after a hand: its score and a button for the next hand, or the final result. */
export function DominoEnd(props: DominoEndProps) {
  const { lang, saved, words, blocked, onNextHand, onFinish } = props;
  const { game, match, finishedAt } = saved;
  // Both conditions matter. A classic game has no match and goes straight to the final result,
  // even while `finishedAt` is still null.
  if (match && finishedAt === null) {
    return (
      <>
        <MatchScore game={game} lang={lang} match={match} />
        <SideBySide gap={18} lang={lang}>
          <HandCard game={game} lang={lang} match={match} next />
          <>
            <GameButton disabled={blocked} onPress={onNextHand} testID="domino-next-hand">
              {dominoCopy[lang].nextHand}
            </GameButton>
            <HandTable game={game} lang={lang} match={match} />
          </>
        </SideBySide>
      </>
    );
  }
  // Finishing waits for `blocked`, so it stays disabled as long as a change is unsaved. Sharing
  // waits for `busy` and for data to share, and does not look at `blocked`.
  return (
    <SideBySide gap={18} lang={lang}>
      {match ? <MatchResult {...props} /> : <ClassicResult {...props} />}
      <>
        <GameText rtl={isRtl(lang)}>{words.pendingResult}</GameText>
        <GameButton disabled={blocked} onPress={onFinish} testID="domino-finish">
          {words.finish}
        </GameButton>
        {match ? (
          <>
            <ShareResult {...props} />
            <HandCard game={game} lang={lang} match={match} />
            <HandTable game={game} lang={lang} match={match} />
          </>
        ) : (
          <HeldTiles game={game} lang={lang} />
        )}
      </>
    </SideBySide>
  );
}

function MatchResult({ lang, saved, award }: DominoEndProps) {
  // Without a result the podium is left out, but the earned points are still passed on for
  // display.
  const result = dominoResult(saved);
  return (
    <>
      {result && <ResultsPodium lang={lang} players={result.players} teamNames={teamWords(lang)} />}
      <XpEarned lang={lang} result={award} />
    </>
  );
}

function ShareResult({ lang, saved, busy }: DominoEndProps) {
  const [sharing, setSharing] = useState(false);
  // Missing data disables the button and leaves out the sheet, so the sheet is never given empty
  // data. With data, the sheet stays mounted and `sharing` only switches its visibility.
  const data = tryResultShareData(dominoResult(saved));
  return (
    <>
      <GameButton
        disabled={busy || !data}
        onPress={() => setSharing(true)}
        secondary
        testID="domino-share"
      >
        {dominoCopy[lang].share}
      </GameButton>
      {data && (
        <ShareCardSheet
          data={data}
          lang={lang}
          onClose={() => setSharing(false)}
          visible={sharing}
        />
      )}
    </>
  );
}

/** What each player still held at the end of a game by the classic rules. */
function HeldTiles({ lang, game: { players, hands } }: { lang: Locale; game: DominoState }) {
  // The seat number links the two lists: `hands[2]` belongs to `players[2]`. Seats keep their
  // order here, so the number can also serve as the key.
  return players.map((name, seat) => (
    <GamePanel key={seat}>
      <GameText rtl={isRtl(lang)}>
        {`${shownName(name, lang)} · ${handTotal(hands[seat])} ${dominoCopy[lang].remaining}`}
      </GameText>
      <Tiles lang={lang} tiles={hands[seat]} />
    </GamePanel>
  ));
}

/** The end of a game by the classic rules, which is a single hand. */
function ClassicResult({ lang, saved, award }: DominoEndProps) {
  // `winners` holds seat numbers, not names. With winners 0 and 2 the heading announces a tie, and
  // the names of the first and third player are joined below it.
  const { players, winners } = saved.game;
  const { tie, winner } = partyCopy[lang];
  return (
    <>
      <View style={{ alignItems: 'center' }}>
        <ArtIcon name="ui-trophy" size={84} />
      </View>
      <GameText center title>
        {winners.length > 1 ? tie : winner}
      </GameText>
      <GameText center title>
        {shownInRow(
          winners.map((seat) => players[seat]),
          lang,
        )}
      </GameText>
      <XpEarned lang={lang} result={award} />
      <DominoSeats lang={lang} roomy saved={saved} />
    </>
  );
}
