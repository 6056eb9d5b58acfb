/*
 * Draws the record of a trix game from its log. The log and the game's scores become kingdoms and
 * a total, and one set of columns, for pairs or for single players, is chosen for the whole sheet.
 * Each contract, subtotal and total row then reads its points through those same columns, so
 * switching the view regroups the numbers without touching the log. The chosen view is the only
 * state here, and it matters only in a game with pairs.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixLogEntry } from '@/contracts/table/trix';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, isRtl, lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';
import { Crown } from '@/table/seat/Crown';
import { contractNames } from '@/words/trick-words';

import { columnShares, columnValues, pairColumns, playerColumns, spokenValues } from './columns';
import { ContractGlyph } from './ContractGlyph';
import { recordCopy } from './copy';
import { type Points, trixTable } from './model';
import { Heads, Row, RowLabel, SheetFrame, SheetGap } from './sheet';

type RecordView = 'pairs' | 'players';

type TrixSheetProps = {
  log: readonly TrixLogEntry[];
  names: readonly string[];
  selfSeat: number;
  paired: boolean;
  lang: Locale;
  words: { us: string; them: string; kingdomOf: string };
  scores: Points;
  /**
   * Listed by seat, like `names`. A missing list or entry leaves the face undefined.
   */
  faces?: readonly (number | undefined)[];
};

/** The score sheet of a trix game, kingdom by kingdom. */
export function TrixSheet(props: TrixSheetProps) {
  const { log, names, selfSeat, paired, lang, words, scores, faces = [] } = props;
  // This hook has to stay above the early return for an empty log. React needs the same hooks on
  // every render, and the log can go from empty to filled while the sheet is mounted.
  const [view, setView] = useState<RecordView>('pairs');
  const copy = recordCopy[lang];
  if (log.length === 0) return <SheetFrame empty={copy.emptyTrix} lang={lang} />;

  const rtl = isRtl(lang);
  // Without pairs the state still says 'pairs', so `paired` has to be tested too.
  const byPair = paired && view === 'pairs';
  const sitting = { names, faces, selfSeat };
  const columns = byPair ? pairColumns(sitting, words) : playerColumns(sitting, paired);
  // Builds the props that all rows share, from the points of the four seats. For the player in
  // seat 1, the points [-25, 0, -75, 0] give the pair columns 0 (seats 1 and 3) and -100 (seats 0
  // and 2). Shares are passed only for pairs, as a column of one player has nothing to split.
  const rowOf = (points: Points, title: string) => {
    const values = columnValues(columns, points);
    return {
      columns,
      rtl,
      values,
      shares: byPair ? columnShares(columns, points, names) : undefined,
      spoken: `${title}: ${spokenValues(columns, values)}`,
    };
  };
  // Four scores replace the sum of the log in the total row. The subtotals still come from the
  // log, so the two need not agree.
  const { kingdoms, total } = trixTable(log, scores);

  return (
    <SheetFrame
      control={paired && <ViewSwitch lang={lang} onChange={setView} view={view} />}
      lang={lang}
    >
      <Heads columns={columns} rtl={rtl} />
      {kingdoms.map(({ king, rows, seat }, kingdom) => (
        <View key={kingdom} testID={`record-kingdom-${kingdom}`}>
          <View style={[styles.kingdom, lineStyle(rtl)]}>
            <Crown size={16} />
            <Text {...nameLineFit} role="heading" style={[styles.king, textStyle(rtl)]}>
              {withDirectionMark(fill(words.kingdomOf, { name: names[king] ?? '' }), rtl)}
            </Text>
          </View>
          {rows.map(({ contract, doubled, seat: points }, place) => {
            const name = contractNames[lang][contract];
            // The number in the test ID leaves five places for each kingdom, however many
            // contracts it has so far: the first contract of the second kingdom is 5 even if the
            // first kingdom shows only two.
            return (
              <Row
                key={place}
                {...rowOf(points, doubled ? `${name} (${copy.doubledMark})` : name)}
                testID={`record-contract-${kingdom * 5 + place}`}
              >
                <RowLabel
                  icon={<ContractGlyph contract={contract} size={13} />}
                  rtl={rtl}
                  text={doubled ? `${name} ×2` : name}
                />
              </Row>
            );
          })}
          <Row
            {...rowOf(seat, copy.kingdomTotal)}
            kind="subtotal"
            testID={`record-subtotal-${kingdom}`}
          >
            <RowLabel look="muted" rtl={rtl} text={copy.subtotal} />
          </Row>
        </View>
      ))}
      <SheetGap />
      <Row {...rowOf(total.seat, copy.total)} kind="total" testID="record-total">
        <RowLabel look="bold" rtl={rtl} text={`Σ ${copy.sum}`} />
      </Row>
    </SheetFrame>
  );
}

type ViewSwitchProps = { view: RecordView; onChange: (view: RecordView) => void; lang: Locale };

function ViewSwitch({ view, onChange, lang }: ViewSwitchProps) {
  const { byPair, byPlayer } = recordCopy[lang];
  // The ids are the values of `RecordView`. `as const` keeps them literal, so that `onChange`
  // accepts them.
  const options = [
    ['pairs', byPair],
    ['players', byPlayer],
  ] as const;
  return (
    <View role="tablist" style={[styles.views, lineStyle(lang)]}>
      {options.map(([id, label]) => (
        <Press
          aria-selected={view === id}
          hitSlop={6}
          key={id}
          onPress={() => onChange(id)}
          role="tab"
          style={[styles.view, view === id && styles.chosen]}
          testID={`sheet-view-${id}`}
        >
          <Text style={[styles.viewText, view === id && styles.chosenText]}>{label}</Text>
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  kingdom: { alignItems: 'center', gap: 6, paddingHorizontal: 4, paddingTop: 8, paddingBottom: 2 },
  king: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 13, lineHeight: 22, color: TABLE.gold },
  views: { padding: 2, borderRadius: 12, backgroundColor: '#FFFFFF14' },
  view: {
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 10,
  },
  chosen: { backgroundColor: TABLE.mintDeep },
  viewText: { fontFamily: fonts.label, fontSize: 12, lineHeight: 20, color: TABLE.muted },
  chosenText: { color: TABLE.navy },
});
