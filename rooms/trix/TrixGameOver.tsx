/*
 * Turns the final scores of a room into what the shared result screen needs. `outcomeOf` decides
 * once who has won, and the headline, the verdict and the list of winners all read that result, so
 * they can't contradict each other. Games of pairs are decided by the sums of the pairs, all
 * others by first place. Nothing is stored between renders.
 */
import type { Locale } from '@/contracts/locales';
import { shownNames } from '@/packages/ui/names';
import { fill } from '@/packages/ui/text';
import { nameAt } from '@/rooms/intro/caption-of';
import { ContractGlyph } from '@/rooms/score-sheets/ContractGlyph';
import { recordCopy } from '@/rooms/score-sheets/copy';
import { GameOver, type Highlight, type TableFinish } from '@/rooms/score-sheets/GameOver';
import { pairOf, standings } from '@/rooms/score-sheets/lines';
import { trixHighlights } from '@/rooms/score-sheets/model';
import { TableTalkLine } from '@/rooms/score-sheets/TableTalkLine';
import type { TalkChannel } from '@/table/talk/channel';
import { GAME_OVER_TALK } from '@/table/talk/situations';
import { scoreCopy } from '@/words/score/score-copy';
import { contractNames } from '@/words/trick-words';

import { trixCopy } from './copy';
import { pairTotals, type TrixRoom } from './trix-room';
import { TrixScores, TrixStories } from './TrixRecord';

type TrixGameOverProps = {
  room: TrixRoom;
  lang: Locale;
  channel: TalkChannel;
  finish?: TableFinish;
};

/** The result of the game, once all twenty contracts have been played. */
export function TrixGameOver({ room, lang, channel, finish }: TrixGameOverProps) {
  const { scores, selfSeat } = room.trix;
  const words = trixCopy[lang];
  const result = outcomeOf(room);
  const { paired, winners } = result;
  const player = (seat: number) => ({
    seat,
    name: nameAt(room, seat),
    face: room.players[seat]?.avatarId,
    score: scores[seat] ?? 0,
  });
  // Seats 0 and 2 are side 0, seats 1 and 3 are side 1. The player's own pair is listed first: for
  // seat 3 the order is [1, 0], so seats 1 and 3 come before 0 and 2.
  const side = selfSeat % 2;
  const pairs = [side, 1 - side].map((one) => ({
    label: one === side ? words.us : words.them,
    mine: one === side,
    score: pairOf(scores)[one],
    players: [player(one), player(one + 2)],
  }));
  const places = standings(scores).map(({ seat, place }) => ({
    ...player(seat),
    place,
    mine: seat === selfSeat,
  }));

  // Either `pairs` or `places` is given, never both. When single players tie, everyone in first
  // place is passed as a winner, such as seats 0 and 1 for 300, 300, 0, 0. When pairs tie, the
  // list stays empty.
  return (
    <GameOver
      again={finish?.again}
      back={finish?.back}
      headline={headlineOf(room, lang, result)}
      highlights={highlightsOf(room, lang)}
      kicker={words.over}
      lang={lang}
      pairs={paired ? pairs : undefined}
      places={paired ? undefined : places}
      results={
        <>
          <TableTalkLine
            channel={channel}
            faceOf={(seat) => room.players[seat]?.avatarId}
            kinds={GAME_OVER_TALK}
            lang={lang}
            nameOf={(seat) => nameAt(room, seat)}
            testID="trix-talk-line"
          />
          <TrixStories lang={lang} room={room} />
        </>
      }
      sheet={<TrixScores lang={lang} room={room} />}
      testID="trix-over"
      verdict={verdictOf(room, lang, result)}
      winners={(winners.length > 0 || paired ? winners : result.top).map(player)}
    />
  );
}

type Outcome = {
  paired: boolean;
  /** Empty when the game is a tie. */
  winners: number[];
  /** All players who share the first place. */
  top: number[];
};

/**
 * For pairs with 120, 0, 90, 200 the sums are 210 and 200, so seats 0 and 2 win although `top`
 * holds only seat 3. That is why `top` must not be used to name the winners of a game of pairs.
 */
function outcomeOf(room: TrixRoom): Outcome {
  const { scores } = room.trix;
  const paired = pairTotals(room) !== null;
  const top = standings(scores)
    .filter(({ place }) => place === 1)
    .map(({ seat }) => seat);
  // A shared first place counts as a tie, so a single player wins only when nobody else has place
  // 1.
  if (!paired) return { paired, top, winners: top.length === 1 ? top : [] };
  const [one, other] = pairOf(scores);
  return { paired, top, winners: one === other ? [] : one > other ? [0, 2] : [1, 3] };
}

function headlineOf(room: TrixRoom, lang: Locale, { paired, winners }: Outcome): string {
  const { tie, winnerTeam, winnerName } = scoreCopy[lang];
  if (winners.length === 0) return tie;
  const names = winners.map((seat) => nameAt(room, seat));
  // Taking just the first name is enough without pairs, because `outcomeOf` then gives exactly one
  // winner or none, and none has been handled above.
  return paired
    ? fill(winnerTeam, { team: shownNames(names, lang) })
    : fill(winnerName, { name: names[0] });
}

function verdictOf({ trix }: TrixRoom, lang: Locale, { paired, winners }: Outcome) {
  const { youWonPair, youLostPair, youLost } = recordCopy[lang];
  // A tie has to be handled first: its list of winners is empty, so the check below would call it
  // a loss for everyone.
  if (winners.length === 0) return { text: scoreCopy[lang].tie, tone: 'tie' } as const;
  return winners.includes(trix.selfSeat)
    ? ({ text: paired ? youWonPair : trixCopy[lang].youWon, tone: 'won' } as const)
    : ({ text: paired ? youLostPair : youLost, tone: 'lost' } as const);
}

/** Returns what stands out in the game, such as who took the most queens. */
function highlightsOf(room: TrixRoom, lang: Locale): Highlight[] {
  const { firstOut, times } = recordCopy[lang];
  // A room without a log simply has no highlights. The contract serves as the key, so it may occur
  // only once in the list. The ladder gets an addition to its title, as it is about who was out
  // first and not about cards taken.
  return trixHighlights(room.trixLog ?? []).map(({ contract, count, seats }) => {
    const name = contractNames[lang][contract];
    return {
      key: contract,
      icon: <ContractGlyph contract={contract} size={16} />,
      title: contract === 'ladder' ? `${name} · ${firstOut}` : name,
      who: shownNames(
        seats.map((seat) => nameAt(room, seat)),
        lang,
      ),
      count: times.replace('{n}', String(count)),
    };
  });
}
