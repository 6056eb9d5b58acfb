/*
 * Draws the ladder of a Trix table as four columns, one for each suit. ladderWithSpeech first fits
 * the board, the possible cards and the note into the box, and returns sizes and positions.
 * LadderBoard places every entry by these numbers, and Entry draws it according to its kind.
 * Nothing is measured on screen, so sizes in the styles have to agree with the layout's. Screen
 * readers get one sentence for each column instead of its separate entries.
 */
import { StyleSheet, View } from 'react-native';

import { type PlayingCard, type Suit, SUITS } from '@/cards/trick/cards';
import { JACK } from '@/cards/trick/trix/ladder';
import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE, type Size } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues } from '@/packages/ui/palette';
import { fill, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { CardFace } from '@/table/cards/CardFace';
import { cardName, PIP, rankLabel, rankName, red, suitNames } from '@/table/cards/names';
import type { CardSize } from '@/table/geometry';
import { NIGHT, TABLE } from '@/table/look';
import type { LadderRows as Board } from '@/table/trick/ladder-layout';

import { trixCopy } from './copy';
import { type LadderEntry, ladderWithSpeech, MARKER } from './ladder-stacks';

/**
 * Height asked for the note's row. The note itself is 24 high, which leaves 3 above and below it.
 */
const NOTE = 30;

type LadderBoardProps = {
  board: Board;
  targets: readonly PlayingCard[];
  /**
   * The space that the layout has to fit into.
   */
  box: Size;
  /** Whether to show the note that the players' twos have been revealed. */
  twos: boolean;
  lang: Locale;
};

/**
 * The four suits of the ladder, each with its ends and the cards that the player could lay there.
 */
export function LadderBoard({ board, targets, box, twos, lang }: LadderBoardProps) {
  // The height for the note is 0 when there is none to show, and the row is drawn only if the
  // layout returns space for it.
  const { speechSpace, noteSpace, layout } = ladderWithSpeech(
    board,
    targets,
    SUITS,
    box,
    twos ? NOTE : 0,
  );
  const { col, card, step, length, jackY, columns } = layout;
  // The strip behind the row of jacks starts 4 above it, and the 8 added here leaves 4 below as
  // well. A step of 20 with cards 60 high gives 38 + 8 = 46. With a step of 50 the card's height
  // is the limit: 60 + 8 = 68.
  const band = Math.min(card.h, step + 18) + 8;

  // The strip comes before the columns so that the cards are painted over it. Entries are
  // positioned absolutely and take up no room, so the columns need their fixed width and the row
  // its fixed height. A card 44 wide in a column of 60 starts at 8, which centres it.
  return (
    <View style={{ paddingTop: speechSpace }}>
      {noteSpace > 0 && (
        <LiveRegion arriving style={[styles.noteRow, { height: noteSpace }]}>
          <View style={styles.note}>
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              numberOfLines={1}
              style={styles.noteText}
            >
              {trixCopy[lang].twosShown}
            </Text>
          </View>
        </LiveRegion>
      )}
      <View style={[lineStyle(lang), { width: 4 * col, height: length }]}>
        <View style={[styles.band, { top: jackY - 4, height: band }]} />
        {SUITS.map((suit) => (
          <View
            accessible
            aria-label={columnLabel(board, suit, lang)}
            key={suit}
            role="img"
            style={{ width: col }}
          >
            {columns[suit].map((entry) => (
              <View
                key={entry.row}
                style={[styles.entry, { left: (col - card.w) / 2, top: entry.y }]}
              >
                <Entry card={card} entry={entry} suit={suit} />
              </View>
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Describes a column by the lowest and highest card of its run.
 */
function columnLabel(board: Board, suit: Suit, lang: Locale): string {
  const run = board[suit];
  const words = trixCopy[lang];
  const name = suitNames[lang][suit];
  if (!run) return fill(words.ladderEmpty, { suit: name });
  const { low, high } = run;
  // Relies on a run of one card being just the jack, where every suit of the ladder begins.
  if (low === high) return cardName(lang, suit, JACK);
  const ends = { low: rankName(lang, low), high: rankName(lang, high) };
  return fill(words.ladderColumn, { suit: name, ...ends });
}

type EntryProps = { entry: LadderEntry; suit: Suit; card: CardSize };

/**
 * Draws one entry at the size that the layout chose. The texts that are set here ignore the
 * phone's font scaling, since their boxes cannot grow with them.
 */
function Entry({ entry, suit, card }: EntryProps) {
  const { w, h } = card;
  // Colours the lines, the count and the signs of an empty column; a target stays mint for every
  // suit.
  const ink = { color: red(suit) ? TABLE.coralSoft : TABLE.cream };
  switch (entry.kind) {
    case 'card':
      return (
        <CardFace
          rank={entry.rank}
          ring={entry.end === 'jack' ? TABLE.mint : undefined}
          size="trick"
          suit={suit}
          {...card}
        />
      );
    // The outline is 4 larger than a card in both directions, and its margin of -2 pulls it back
    // to the card's centre. A card of 40 by 56 gets an outline of 44 by 60, 2 beyond each edge.
    case 'target':
      return (
        <View style={[styles.target, { width: w + 4, height: h + 4 }]}>
          <Text allowFontScaling={false} style={styles.targetText}>
            {rankLabel(entry.rank)}
          </Text>
        </View>
      );
    // The marker is 6 narrower than a card, and its left margin of 3 centres it: for a card 40
    // wide it is 34, with 3 free on each side.
    case 'more':
      return (
        <View style={[styles.more, { width: w - 6 }]}>
          <View style={styles.lines}>
            {[0, 1, 2].map((line) => (
              <View key={line} style={[styles.line, { backgroundColor: ink.color }]} />
            ))}
          </View>
          <Text allowFontScaling={false} style={[styles.count, ink]}>
            {entry.count}
          </Text>
        </View>
      );
    // An outline as large as a card, with the J and the sign of the suit, keeps the column's
    // place.
    case 'empty':
      return (
        <View style={[styles.empty, { width: w, height: h }]}>
          <Text allowFontScaling={false} style={[styles.jack, ink]}>
            J
          </Text>
          <Text allowFontScaling={false} style={[styles.pip, ink]}>
            {PIP[suit]}
          </Text>
        </View>
      );
  }
}

/**
 * The height of `more` is derived from the MARKER that ladder-stacks exports, so a change there
 * reaches the drawing too. `band` extends 6 beyond the columns on both sides. Endings such as '1F'
 * and 'CC' add opacity, about 12% and 80%, and need six-digit hex colours before them.
 */
const styles = StyleSheet.create({
  noteRow: { alignItems: 'center', justifyContent: 'center' },
  note: {
    height: 24,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: TABLE.gold,
  },
  noteText: { fontFamily: fonts.label, fontSize: 12, lineHeight: 20, color: NIGHT },
  band: {
    position: 'absolute',
    left: -6,
    right: -6,
    borderRadius: 12,
    backgroundColor: `${TABLE.mint}1F`,
  },
  entry: { position: 'absolute' },
  target: {
    margin: -2,
    alignItems: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: TABLE.mint,
    borderRadius: 8,
    backgroundColor: '#0C3B33E6',
  },
  targetText: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 20, color: TABLE.mint },
  more: {
    height: MARKER - 2,
    marginLeft: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 8,
    backgroundColor: `${hues.abyss}CC`,
  },
  lines: { gap: 1.5 },
  line: { width: 8, height: 1.5, borderRadius: 1 },
  count: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 16 },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: '#FFFFFF44',
    borderRadius: 8,
    backgroundColor: `${hues.abyss}CC`,
  },
  jack: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 18 },
  pip: { fontSize: 12, lineHeight: 15 },
});
