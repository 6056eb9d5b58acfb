/*
 * Draws the tarneeb table as one column inside a page: scores, a short pill about the bidding, the
 * felt, the player's hand, a status line and the score sheet. What it shows is read from the table
 * in its props, and moves go back out through onAction. It holds no state, so the parent decides
 * whether the sheet is open.
 */
import { StyleSheet, View } from 'react-native';

import { fill } from '@/packages/ui/text';
import { tarneebSaid, tricksWord } from '@/rooms/score-sheets/lines';
import { RecordToggle } from '@/rooms/score-sheets/RecordToggle';
import { InfoPill, type InfoPart, StatusLine } from '@/table/bar/notices';
import { SideScores } from '@/table/bar/scores';
import { PIP, red, suitNames } from '@/table/cards/names';
import { CardTable } from '@/table/CardTable';
import { FannedHand } from '@/table/hand/FannedHand';
import { inSentence } from '@/words/trick-words';

import { feltOf, type LayoutProps, sideScores } from './felt';
import { tarneebStatus } from './status';
import type { TarneebTable } from './table';
import { TarneebScoreSheet } from './TarneebScoreSheet';

type InlineTableProps = LayoutProps & { sheetOpen: boolean; onToggleSheet: () => void };

/** The table as a part of a page. */
export function InlineTable({ sheetOpen, onToggleSheet, ...props }: InlineTableProps) {
  const { table, busy, onAction } = props;
  const { room, view, words, lang, rtl, mine } = table;
  // The status can be missing, and then the line below the hand is left out.
  const status = tarneebStatus(table);
  const parts = infoParts(table);
  return (
    <View style={styles.column}>
      <SideScores {...sideScores(table)} middle={fill(words.to, { n: view.target })} rtl={rtl} />
      {parts.length > 0 && <InfoPill parts={parts} rtl={rtl} />}
      <CardTable {...feltOf(props, false)} />
      {view.hand.length > 0 && (
        <FannedHand
          busy={busy}
          cards={view.hand}
          interactive={view.phase === 'playing' && mine}
          lang={lang}
          onPlay={(cardId) => onAction('tarneeb-play', { cardId })}
        />
      )}
      {status && <StatusLine {...status} rtl={rtl} />}
      {room.tarneebLog && (
        <>
          <RecordToggle
            lang={lang}
            onToggle={onToggleSheet}
            open={sheetOpen}
            testID="tarneeb-sheet-toggle"
          />
          {sheetOpen && <TarneebScoreSheet table={table} />}
        </>
      )}
    </View>
  );
}

/**
 * The first match wins: a contract gives three parts, then the trump phase, then the bidding. With
 * no match the list is empty and the caller draws no pill.
 */
function infoParts({ view, words, lang, highest, names }: TarneebTable): InfoPart[] {
  const { contract, phase } = view;
  if (contract) {
    const { seat, tricks, trump } = contract;
    const n = tarneebSaid(tricks, lang);
    const suit = `${PIP[trump]} ${inSentence(lang, suitNames[lang][trump])}`;
    return [
      { text: fill(words.bidPart, { n, tricks: tricksWord(tricks, lang) }) },
      { text: fill(words.trumpPart, { suit }), tone: red(trump) ? 'coral' : undefined },
      { text: fill(words.declaredBy, { name: names[seat] }), tone: 'muted' },
    ];
  }
  // Tests the whole bid object and not its seat, since seat 0 is a valid bidder and would count as
  // false.
  const leader = highest && {
    name: names[highest.seat],
    n: tarneebSaid(highest.tricks, lang),
  };
  // The bid is won here but there is no contract yet, so the winner is named without a suit.
  if (phase === 'trump' && leader) return [{ text: fill(words.wonBid, leader) }];
  if (phase !== 'bidding') return [];
  return [{ text: leader ? fill(words.highest, leader) : words.noBid }];
}

const styles = StyleSheet.create({ column: { gap: 12 } });
