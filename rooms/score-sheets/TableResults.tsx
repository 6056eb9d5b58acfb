/*
 * Lists one result line per player in a panel, each with a face, a name, a short text and a fact.
 * Lines, names and faces are joined by seat number, and the seats are walked round the table from
 * the player's own. The visible name is a shortened one, while the spoken label of the row uses
 * the full name.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts, hues } from '@/packages/ui/palette';
import { isolate, isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

import { Face } from './Face';
import { shortNames } from './model';
import { resultLinesCopy } from './stories-copy';
import type { ResultLine } from './story';

/**
 * `names` and `faces` are indexed by seat, while each entry in `lines` carries its own seat and
 * may come in any order.
 */
type TableResultsProps = {
  lines: readonly ResultLine[];
  names: readonly string[];
  faces: readonly (number | undefined)[];
  selfSeat: number;
  lang: Locale;
};

/** Shows a short story about each player, starting with the one on this phone. */
export function TableResults({ lines, names, faces, selfSeat, lang }: TableResultsProps) {
  // Without lines the panel would be an empty frame with a title.
  if (lines.length === 0) return null;
  const rtl = isRtl(lang);
  const reading = textStyle(rtl);
  // Shortened from the full list of names and still indexed by seat.
  const short = shortNames(names, 14);
  // The seats in playing order from the own one: with `selfSeat` 2 this gives 2, 3, 0, 1. The
  // table is taken to have four seats, so a line for any other seat would never be shown.
  const round = [0, 1, 2, 3].map((offset) => (selfSeat + offset) % 4);
  return (
    <View style={styles.panel} testID="table-results">
      <Text role="heading" style={[styles.title, reading]}>
        {withDirectionMark(resultLinesCopy[lang].title, rtl)}
      </Text>
      {round.map((seat) => {
        // Only the first line for a seat is used, and a seat without one is skipped, so the panel
        // can have fewer than four rows.
        const line = lines.find((one) => one.seat === seat);
        if (!line) return null;
        const mine = seat === selfSeat;
        return (
          <View
            accessible
            aria-label={[names[seat], line.text, line.fact].join(' · ')}
            key={seat}
            role="img"
            style={[styles.row, lineStyle(rtl)]}
            testID={`table-result-seat-${seat}`}
          >
            <Face id={faces[seat]} ring={mine ? TABLE.mint : '#FFFFFF33'} size={32} />
            <View style={styles.words}>
              <Text numberOfLines={1} style={[styles.name, reading, mine && styles.mine]}>
                {withDirectionMark(isolate(short[seat] ?? ''), rtl)}
              </Text>
              <Text style={[styles.text, reading]} testID={`table-result-text-${seat}`}>
                {withDirectionMark(line.text, rtl)}
              </Text>
              <Text style={[styles.fact, reading]} testID={`table-result-fact-${seat}`}>
                {withDirectionMark(line.fact, rtl)}
              </Text>
            </View>
          </View>
        );
      })}
    </View>
  );
}

/**
 * `mine` comes after `name` in the row's style list and replaces only its colour.
 */
const styles = StyleSheet.create({
  panel: {
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: '#FFFFFF1F',
    borderRadius: 18,
    backgroundColor: `${hues.midnight}CC`,
  },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 25, color: TABLE.cream },
  row: { alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  name: { fontFamily: fonts.label, fontSize: 12, lineHeight: 19, color: TABLE.muted },
  mine: { color: TABLE.mint },
  text: { fontFamily: fonts.label, fontSize: 13.5, lineHeight: 21, color: TABLE.cream },
  fact: { fontFamily: fonts.text, fontSize: 11, lineHeight: 18, color: TABLE.muted },
});
