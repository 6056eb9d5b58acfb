/*
 * Turns the log of a tarneeb game into a table with one row per hand and a total at the bottom.
 * `tarneebTable` supplies rows and total by pair number, and `fromHere` reorders each set of
 * points so that the player's own pair comes first, matching the columns. Every row has two
 * readings: short names and marks on the screen, and a full sentence for screen readers.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TarneebLogEntry } from '@/contracts/table/tarneeb';
import { cellNumber } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { fill, isolate, isRtl, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { PIP, red } from '@/table/cards/names';
import { TABLE, withDirectionMark } from '@/table/look';

import { pairColumns, spokenValues } from './columns';
import { recordCopy } from './copy';
import { tarneebSaid } from './lines';
import { type Points, shortNames, type TarneebRecordRow, tarneebTable } from './model';
import { Heads, Row, RowLabel, SheetFrame, SheetGap } from './sheet';

/**
 * `names` and `faces` are indexed by seat. `words` holds the headings for the own pair and the
 * other one.
 */
type TarneebSheetProps = {
  log: readonly TarneebLogEntry[];
  names: readonly string[];
  selfSeat: number;
  lang: Locale;
  words: { us: string; them: string };
  faces?: readonly (number | undefined)[];
};

/** The score sheet of a tarneeb game, hand by hand. */
export function TarneebSheet(props: TarneebSheetProps) {
  const { log, names, selfSeat, lang, words, faces = [] } = props;
  const copy = recordCopy[lang];
  const { rows, total } = tarneebTable(log);
  // A null total means there is nothing to show yet. The code below reads `rows[0]`, so it relies
  // on there being at least one row whenever the total is a number pair.
  if (total === null) return <SheetFrame empty={copy.emptyTarneeb} lang={lang} />;

  const rtl = isRtl(lang);
  // Partners sit opposite each other: seats 0 and 2 are pair 0, seats 1 and 3 are pair 1.
  const own = selfSeat % 2;
  const columns = pairColumns({ names, faces, selfSeat }, words);
  // Must be applied to all points before they reach a `Row`. For seat 3 the own pair is 1, so [4,
  // 9] becomes [9, 4].
  const fromHere = (pairs: Points) => [pairs[own], pairs[1 - own]];
  const short = shortNames(names);
  // The points from before the first row, found by taking that hand's change from the score after
  // it. Scores of [7, 12] with changes of [7, -5] give [0, 17]. The row is shown only if either
  // pair had points, so a log that starts at zero does not get it.
  const carried = fromHere(rows[0].scores.map((score, pair) => score - rows[0].delta[pair]));
  const shared = { columns, rtl };

  // Uses the full names, unlike the cell on the screen. The null checks are strict because seat 0
  // is a real bidder.
  const spokenBid = ({ bidder, bid, made }: TarneebRecordRow) =>
    bidder === null || bid === null
      ? copy.allPass
      : [names[bidder], tarneebSaid(bid, lang), made ? copy.madeMark : copy.missedMark].join(' ');

  return (
    <SheetFrame lang={lang}>
      <Heads {...shared} label={copy.bidShort} />
      {carried.some((points) => points !== 0) && (
        <Row
          {...shared}
          kind="subtotal"
          spoken={fill(copy.carried, {
            us: cellNumber(carried[0]),
            them: cellNumber(carried[1]),
          })}
          testID="record-carried"
          values={carried}
        >
          <RowLabel look="muted" rtl={rtl} text="…" />
        </Row>
      )}
      {rows.map((row) => {
        // The points won or lost in this hand, not the running score; the sum appears only in the
        // total row.
        const values = fromHere(row.delta);
        const hand = `${copy.handShort} ${row.hand}`;
        return (
          <Row
            {...shared}
            key={row.hand}
            spoken={[hand, spokenBid(row), spokenValues(columns, values)].join('. ')}
            testID={`record-hand-${row.hand}`}
            values={values}
          >
            <BidCell lang={lang} names={short} row={row} />
          </Row>
        );
      })}
      <SheetGap />
      <Row
        {...shared}
        kind="total"
        spoken={`${copy.total}: ${spokenValues(columns, fromHere(total))}`}
        testID="record-total"
        values={fromHere(total)}
      >
        <RowLabel look="bold" rtl={rtl} text={`Σ ${copy.sum}`} />
      </Row>
    </SheetFrame>
  );
}

type BidCellProps = { row: TarneebRecordRow; names: readonly string[]; lang: Locale };

/**
 * The mark shows whether the bid was made, followed by the bidder, the bid and the trump suit. The
 * suit sits on a small card-coloured tile, because its red or black ink is meant for a light card.
 * Without a trump the tile is left out.
 */
function BidCell({ row: { bidder, bid, trump, made }, names, lang }: BidCellProps) {
  const rtl = isRtl(lang);
  // The same test as in `spokenBid`, so that a hand is shown as passed exactly when it is read out
  // as passed.
  if (bidder === null || bid === null) {
    return <RowLabel look="muted" rtl={rtl} text={recordCopy[lang].passMark} />;
  }
  return (
    <View style={[styles.bid, lineStyle(rtl)]}>
      <Text aria-hidden style={[styles.mark, made ? styles.made : styles.missed]}>
        {made ? '✓' : '✗'}
      </Text>
      <Text {...nameLineFit} style={styles.name}>
        {withDirectionMark(isolate(names[bidder] ?? ''), rtl)}
      </Text>
      <Text style={styles.said}>{tarneebSaid(bid, lang)}</Text>
      {trump && (
        <View style={styles.trump}>
          <Text
            allowFontScaling={false}
            style={[styles.pip, { color: red(trump) ? TABLE.redInk : TABLE.blackInk }]}
          >
            {PIP[trump]}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The bid is always set from left to right, also in a right-to-left row. Only the name may shrink,
 * so a long one gives way before the bid and the trump.
 */
const styles = StyleSheet.create({
  bid: { alignItems: 'center', gap: 5 },
  mark: { fontFamily: fonts.label, fontSize: 12, lineHeight: 20 },
  made: { color: TABLE.mint },
  missed: { color: TABLE.coralSoft },
  name: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 12.5,
    lineHeight: 20,
    color: TABLE.cream,
  },
  said: {
    fontFamily: fonts.bold,
    fontSize: 14,
    lineHeight: 22,
    color: TABLE.gold,
    writingDirection: 'ltr',
  },
  trump: {
    width: 16,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: TABLE.card,
  },
  pip: { fontSize: 12, lineHeight: 16 },
});
