/*
 * Draws the two small pieces that can stand by a player's seat: a chip with their bid, and a line
 * with their tricks and remaining cards. Both take every value from the table they are given and
 * hold no state. tarneebSeatModels picks between them: the chip during the auction, and after it
 * the line, which is used only on the small table and only for the other players.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { tarneebSaid, tricksWord } from '@/rooms/score-sheets/lines';
import { CardCount } from '@/table/bar/notices';
import { NIGHT, ON_CORAL, TABLE, withDirectionMark } from '@/table/look';

import type { TarneebTable } from './table';

type SeatProps = { table: TarneebTable; seat: number };

/** What a player has bid. The highest bid is highlighted. */
export function BidChip({ table, seat }: SeatProps) {
  // A bid is a number, a pass or null. Null would be drawn as a pass here, so the caller has to
  // leave the chip out until the seat has bid, as tarneebSeatModels does.
  const { view, words, lang, own, highest } = table;
  const bid = view.bids[seat];
  const passed = typeof bid !== 'number';
  // Seats 0 and 2 are pair 0, seats 1 and 3 are pair 1. For a player at seat 1, `own` is 1, so
  // seat 3 counts as 'us'.
  const side = seat % 2 === own ? 'us' : 'them';
  // Without a highest bid this compares undefined with the seat, so no chip shines.
  const shines = highest?.seat === seat;
  return (
    <View style={[styles.chip, shines && styles[side]]}>
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.bid, passed && styles.passed, shines && letters[side]]}
      >
        {passed ? words.passed : tarneebSaid(bid, lang)}
      </Text>
    </View>
  );
}

/** The tricks of another player, and how many cards they still hold. */
export function TrickLine({ table, seat }: SeatProps) {
  const { view, words, lang, rtl, partner } = table;
  const mate = seat === partner;
  const tricks = tricksWord(view.taken[seat], lang);
  return (
    <View style={[styles.line, lineStyle(rtl)]}>
      <Text style={[styles.tricks, mate && styles.mate]}>
        {withDirectionMark(mate ? `${words.partnerTag} · ${tricks}` : tricks, rtl)}
      </Text>
      <CardCount count={view.handCounts[seat] ?? 0} />
    </View>
  );
}

/**
 * The keys are the same as those of the chip's backgrounds in `styles`, so one `side` picks both.
 * The letters come last in the style array, which lets them replace the cream colour.
 */
const letters = { us: { color: NIGHT }, them: ON_CORAL };

const styles = StyleSheet.create({
  chip: {
    alignSelf: 'center',
    minWidth: 30,
    alignItems: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: '#FFFFFF33',
    borderRadius: 11,
    backgroundColor: TABLE.navy,
  },
  us: { borderColor: TABLE.mint, backgroundColor: TABLE.mint },
  them: { borderColor: TABLE.coral, backgroundColor: TABLE.coral },
  bid: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 21, color: TABLE.cream },
  passed: { fontFamily: fonts.text, fontSize: 11, color: TABLE.muted },
  line: { flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 4 },
  tricks: { fontFamily: fonts.text, fontSize: 10.5, lineHeight: 17, color: TABLE.muted },
  mate: { color: TABLE.mint },
});
