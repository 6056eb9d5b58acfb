/*
 * Builds the screen for a finished game by filling the shared GameOver component with tarneeb's
 * pairs, results and highlights. The two scores decide between a tie and a winning pair, and the
 * headline, the verdict and the winners all follow from that. The highlights and the score sheet
 * need the room's log and are left out without one.
 */
import { Image, StyleSheet } from 'react-native';

import { shownNames } from '@/packages/ui/names';
import { icons } from '@/packages/ui/pictures';
import { fill } from '@/packages/ui/text';
import { recordCopy } from '@/rooms/score-sheets/copy';
import { GameOver, type Highlight, type TableFinish } from '@/rooms/score-sheets/GameOver';
import { tarneebSaid } from '@/rooms/score-sheets/lines';
import { tarneebHighlights } from '@/rooms/score-sheets/model';
import { TableResults } from '@/rooms/score-sheets/TableResults';
import { TableTalkLine } from '@/rooms/score-sheets/TableTalkLine';
import type { TalkChannel } from '@/table/talk/channel';
import { GAME_OVER_TALK } from '@/table/talk/situations';
import { scoreCopy } from '@/words/score/score-copy';

import { resultLinesOf, seatsOf, type TarneebTable } from './table';
import { TarneebScoreSheet } from './TarneebScoreSheet';

type TarneebGameOverProps = { table: TarneebTable; channel: TalkChannel; finish?: TableFinish };

export function TarneebGameOver({ table, channel, finish }: TarneebGameOverProps) {
  const { room, view, words, lang, own, other, names, faces } = table;
  const copy = recordCopy[lang];
  // The position in scores is the number of the pair, and a missing score counts as 0.
  const [first = 0, second = 0] = view.scores;
  const tie = first === second;
  // Also gives 1 for a tie, so every use of the winner or its names must test tie first. Scores of
  // 12 and 33 give pair 1, which is seats 1 and 3.
  const winner = first > second ? 0 : 1;
  const winnerNames = shownNames(
    seatsOf(winner).map((seat) => names[seat]),
    lang,
  );
  // Collects what GameOver needs to draw one seat. It serves both the pairs and the winners.
  const player = (seat: number) => ({ seat, name: names[seat], face: faces[seat] });

  return (
    <GameOver
      {...finish}
      headline={tie ? words.tie : fill(scoreCopy[lang].winnerTeam, { team: winnerNames })}
      highlights={room.tarneebLog ? highlightsOf(table) : []}
      kicker={copy.final}
      lang={lang}
      pairs={[own, other].map((pair) => ({
        label: pair === own ? words.us : words.them,
        mine: pair === own,
        score: view.scores[pair] ?? 0,
        players: seatsOf(pair).map(player),
      }))}
      results={
        <>
          <TableTalkLine
            channel={channel}
            faceOf={(seat) => faces[seat]}
            kinds={GAME_OVER_TALK}
            lang={lang}
            nameOf={(seat) => names[seat]}
            testID="tarneeb-over-talk"
          />
          <TableResults
            faces={faces}
            lang={lang}
            lines={resultLinesOf(table)}
            names={names}
            selfSeat={view.selfSeat}
          />
        </>
      }
      sheet={room.tarneebLog && <TarneebScoreSheet table={table} />}
      testID="tarneeb-over"
      verdict={
        tie
          ? { text: words.tie, tone: 'tie' }
          : winner === own
            ? { text: copy.youWonPair, tone: 'won' }
            : { text: copy.youLostPair, tone: 'lost' }
      }
      winners={tie ? [] : seatsOf(winner).map(player)}
    />
  );
}

/**
 * Makes up to two highlights from the log. Either is skipped if the log yields nothing for it, for
 * instance when no hand had a bid.
 */
function highlightsOf({ log, names, lang }: TarneebTable): Highlight[] {
  const { mostBids, bestBid } = recordCopy[lang];
  const { bids, best } = tarneebHighlights(log);
  const highlights: Highlight[] = [];
  if (bids) {
    // Several seats can share this highlight, so their names are joined in the manner of the
    // language.
    const who = shownNames(
      bids.seats.map((seat) => names[seat]),
      lang,
    );
    const icon = <Image source={icons['ui-vote']} style={styles.icon} />;
    highlights.push({ key: 'bids', icon, title: mostBids, who, count: `×${bids.count}` });
  }
  if (best) {
    // The bid is shown as players say it, so 10 tricks appear as 4.
    highlights.push({
      key: 'best',
      icon: <Image source={icons['ui-trophy']} style={styles.icon} />,
      title: bestBid,
      who: names[best.seat],
      count: tarneebSaid(best.bid, lang),
    });
  }
  return highlights;
}

const styles = StyleSheet.create({ icon: { width: 24, height: 24 } });
