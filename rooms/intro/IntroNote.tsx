/*
 * Draws the short note that appears between parts of a game, for a called contract, a new king or
 * a new hand. `IntroNote` starts one passage from the kind of note and hands it to the card and to
 * the crown, so that both move by the same clock. `lineOf` words the sentence according to whose
 * seat it concerns. A called contract has the fullest note: a small line, the contract's name in
 * large type and, if known, its cost.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { fill, isRtl, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { placeOf, type Point, type TableGeometry, type TableSide } from '@/table/geometry';
import { NIGHT, ON_CORAL, TABLE } from '@/table/look';
import { Moving } from '@/table/motion/Moving';
import { Crown } from '@/table/seat/Crown';
import { contractNames } from '@/words/trick-words';

import { bottomSeat, nameAt } from './caption-of';
import { followPaths } from './clock';
import { introCopy } from './copy';
import { type Interstitial, INTERSTITIAL_MS } from './interstitials';
import { NoteCard, type Passage, usePassage } from './NoteCard';
import { ThemeBack } from './ThemeBack';

export type NoteProps<It> = {
  room: RoomView;
  lang: Locale;
  it: It;
  reduced: boolean;
  geometry: TableGeometry;
};

/**
 * Results are excluded, so the code below has to deal with three kinds only. A further kind would
 * need its own pair of sentences in `lineOf`.
 */
type IntroNoteProps = NoteProps<Exclude<Interstitial, { kind: 'result' }>> & {
  costOf?: (contract: TrixContract) => string;
};

const LEAVE = 320;

/** The note that tells of a new contract, a new king or a new deal. */
export function IntroNote({ room, lang, it, reduced, geometry, costOf }: IntroNoteProps) {
  const passage = usePassage({ total: INTERSTITIAL_MS[it.kind], leave: LEAVE, reduced });
  const line = lineOf(room, lang, it);
  const direction = { writingDirection: isRtl(lang) ? 'rtl' : 'ltr' } as const;
  const call = it.kind === 'call';
  const contract = call ? contractNames[lang][it.contract] : '';
  // The cost is missing if the caller gives no `costOf` or if the note is not about a contract.
  // The chip is then left out.
  const cost = call ? costOf?.(it.contract) : undefined;

  // The label joins only the parts that exist: line, contract and cost for a call, but the line
  // alone for a king or a hand, whose contract is an empty string.
  return (
    <NoteCard
      border={call ? TABLE.coral : TABLE.gold}
      intoBar={call ? { across: 0 } : undefined}
      label={[line, contract, cost].filter(Boolean).join('، ')}
      padding={14}
      scale={[0.9, call ? 0.54 : 0.96]}
      geometry={geometry}
      passage={passage}
      reduced={reduced}
    >
      {it.kind === 'hand' && (
        <View style={styles.backs}>
          <ThemeBack h={26} w={18} />
          <ThemeBack h={26} w={18} />
        </View>
      )}
      {it.kind === 'kingdom' && (
        <PassingCrown
          from={placeOf(it.from, bottomSeat(room))}
          to={placeOf(it.seat, bottomSeat(room))}
          passage={passage}
          reduced={reduced}
        />
      )}
      {call && (
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.small, direction]}>
          {line}
        </Text>
      )}
      <Text
        {...(call && nameLineFit)}
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        style={[styles.main, call && styles.contract, direction]}
      >
        {call ? contract : line}
      </Text>
      {call && cost && (
        <View style={[styles.chip, it.contract === 'ladder' && styles.mintChip]}>
          <Text
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            style={[styles.cost, it.contract === 'ladder' ? styles.onMint : ON_CORAL, direction]}
          >
            {cost}
          </Text>
        </View>
      )}
    </NoteCard>
  );
}

function lineOf(room: RoomView, lang: Locale, it: IntroNoteProps['it']): string {
  const words = introCopy[lang];
  // Each pair holds the sentence for the player at the bottom seat first, and then the one that
  // names somebody else.
  const lines = {
    call: [words.callMine, words.callBy],
    kingdom: [words.kingdomMine, words.kingdomTo],
    hand: [words.newHandMine, words.newHand],
  };
  const [mine, others] = lines[it.kind];
  // A new hand concerns its dealer; the other two kinds carry the seat directly.
  const seat = it.kind === 'hand' ? it.dealer : it.seat;
  return seat === bottomSeat(room) ? mine : fill(others, { name: nameAt(room, seat) });
}

/**
 * These are screen directions, where y grows downwards, so the bottom seat has a positive y.
 */
const DIRECTIONS: Record<TableSide, Point> = {
  bottom: { x: 0, y: 1 },
  top: { x: 0, y: -1 },
  left: { x: -1, y: 0 },
  right: { x: 1, y: 0 },
};

type PassingCrownProps = { passage: Passage; reduced: boolean; from: TableSide; to: TableSide };

/** The crown, which moves in the direction from the previous king to the new one. */
function PassingCrown({ passage: { clock, path }, reduced, from, to }: PassingCrownProps) {
  // With reduced motion both offsets become 0, so the crown stays in its place.
  const distance = reduced ? 0 : 1;
  // The crown starts displaced and ends at 0. From bottom to left, x is (0 + 1) * 40 = 40 and y is
  // (1 - 0) * 20 = 20, so it starts to the lower right and moves up and to the left. If both sides
  // are the same, it does not move.
  const x = (DIRECTIONS[from].x - DIRECTIONS[to].x) * 40 * distance;
  const y = (DIRECTIONS[from].y - DIRECTIONS[to].y) * 20 * distance;
  return (
    <Moving {...followPaths(clock, { x: path(x, 0, 0), y: path(y, 0, 0) })} style={styles.crown}>
      <Crown size={30} />
    </Moving>
  );
}

/**
 * `contract` and `mintChip` hold only what differs, and must come after `main` and `chip` in the
 * style arrays to override them.
 */
const styles = StyleSheet.create({
  backs: { flexDirection: 'row', alignSelf: 'center', gap: 4 },
  crown: { alignSelf: 'center' },
  small: {
    fontFamily: fonts.text,
    fontSize: 13,
    lineHeight: 20,
    color: TABLE.muted,
    textAlign: 'center',
  },
  main: {
    fontFamily: fonts.bold,
    fontSize: 20,
    lineHeight: 30,
    color: TABLE.cream,
    textAlign: 'center',
  },
  contract: { fontSize: 28, lineHeight: 38 },
  chip: {
    alignSelf: 'center',
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 13,
    backgroundColor: TABLE.coral,
  },
  mintChip: { backgroundColor: TABLE.mint },
  cost: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 21 },
  onMint: { color: NIGHT },
});
