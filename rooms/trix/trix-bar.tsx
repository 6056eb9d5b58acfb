/*
 * Builds the content of the bar above the trix table from the room. Until the intro has shown the
 * first king, the title names the kind of game, and the contract, its cost and the progress of the
 * kingdom are held back. The pairs' totals don't wait for this; they appear whenever pairs play.
 */
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { shownNames } from '@/packages/ui/names';
import { fill, isRtl } from '@/packages/ui/text';
import type { CardTableBar } from '@/rooms/card-table/CardTableScreen';
import { nameAt } from '@/rooms/intro/caption-of';
import { introCopy } from '@/rooms/intro/copy';
import { ContractGlyph } from '@/rooms/score-sheets/ContractGlyph';
import { KingdomStrip } from '@/rooms/score-sheets/KingdomStrip';
import { TeamScores } from '@/table/bar/scores';
import { kingdomProgress } from '@/table/trick/trix-table';
import { countForm } from '@/words/plurals';
import { contractNames } from '@/words/trick-words';

import { trixCopy } from './copy';
import { costTexts } from './costs';
import { pairTotals, type TrixRoom } from './trix-room';

/**
 * Returns the content of the table's bar: the contract in play, the totals of the pairs and the
 * progress of the kingdom. `crowned` is false until the intro has shown the first king.
 */
export function trixBar(room: TrixRoom, lang: Locale, crowned: boolean): CardTableBar {
  const { contract } = room.trix;
  // Glyph and cost both depend on this value, so neither can give the contract away during the
  // intro.
  const called = crowned ? contract : null;
  return {
    title: titleOf(room, lang, crowned),
    glyph: called && <ContractGlyph contract={called} size={19} />,
    cost: called
      ? { text: costTexts(lang)[called], tone: called === 'ladder' ? 'mint' : 'coral' }
      : undefined,
    scores: pairTotals(room) && <PairScores lang={lang} room={room} />,
    below: kingdomOf(room) && (crowned ? <Kingdom lang={lang} room={room} /> : <View />),
  };
}

type PartProps = { room: TrixRoom; lang: Locale };

/**
 * A falsy result leaves out the strip. `Kingdom` calls this again and relies on `trixBar` having
 * checked it.
 */
const kingdomOf = ({ trix, trixLog }: TrixRoom) =>
  kingdomProgress(trixLog, trix.king, trix.contract);

function titleOf(room: TrixRoom, lang: Locale, crowned: boolean): string {
  const { partners, contract, callable, king } = room.trix;
  const words = trixCopy[lang];
  // The order matters: the intro hides everything else, a contract in play comes before the call,
  // and only a player with contracts to choose from is prompted. The others read whose kingdom it
  // is.
  if (!crowned) return introCopy[lang][partners ? 'trixPairs' : 'trixSolo'];
  if (contract) return contractNames[lang][contract];
  if (callable.length > 0) return words.callPrompt;
  return fill(words.kingdomOf, { name: nameAt(room, king) });
}

function PairScores({ room, lang }: PartProps) {
  const words = trixCopy[lang];
  // Partners sit opposite each other, so a seat's parity is its side: seats 0 and 2 are side 0,
  // seats 1 and 3 side 1. For seat 3, `mine` is 1 and the rivals are side 0.
  const mine = room.trix.selfSeat % 2;
  // The totals can't be null here, since `trixBar` renders `PairScores` only when `pairTotals`
  // returns them.
  const pair = (label: string, side: number) => ({
    label,
    value: pairTotals(room)![side],
    names: shownNames([nameAt(room, side), nameAt(room, side + 2)], lang),
  });
  return (
    <TeamScores rtl={isRtl(lang)} them={pair(words.them, 1 - mine)} us={pair(words.us, mine)} />
  );
}

function Kingdom({ room, lang }: PartProps) {
  const words = trixCopy[lang];
  // The number is also needed by `countForm`, which picks the text with the right plural form for
  // the label.
  const { king, remaining: n } = room.trix;
  const owner = nameAt(room, king);
  return (
    <KingdomStrip
      left={fill(words.leftShort, { n })}
      leftLabel={fill(words[`left${countForm(n)}`], { n })}
      names={contractNames[lang]}
      owner={owner}
      ownerLabel={fill(words.kingdomOf, { name: owner })}
      progress={kingdomOf(room)!}
      rtl={isRtl(lang)}
      words={{ done: words.played, now: words.now }}
    />
  );
}
