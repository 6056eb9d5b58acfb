/*
 * Draws the queen of each suit with the name of the player who took it, as the entry has it so
 * far. TrixStep uses the row both above a question, with that queen marked, and alone as the
 * review of the contract.
 */
import { StyleSheet, View } from 'react-native';

import { type Suit, SUITS } from '@/cards/trick';
import type { Locale } from '@/contracts/locales';
import { font, INK } from '@/games/kit/ink';
import { nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { TrixEntry } from '@/scorebook/engine/entry/state';
import { plainName } from '@/scorebook/engine/lines/roster';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { CardFace } from '@/table/cards/CardFace';
import { scoreCopy } from '@/words/score/score-copy';

const QUEEN = 12;

type QueensRowProps = {
  lang: Locale;
  sheet: ScoreSheet;
  entry: TrixEntry;
  /** The queen that the question is about. */
  asked?: Suit;
};

/** The four queens and who took each of them, in the same order in every language. */
export function QueensRow({ lang, sheet, entry, asked }: QueensRowProps) {
  return (
    <View style={styles.row}>
      {SUITS.map((suit) => {
        // Both values are set separately: a queen can have a holder, who doubled it, before
        // anybody has taken it.
        const { takenBy, holder } = entry.queens[suit];
        // Seat 0 is a player too, so only null means that the queen is not taken yet.
        const taker = takenBy === null ? '' : plainName(sheet, takenBy);
        // The holder can also be "none", which is an answer but no seat, so only a number gives
        // the coral ring. The gold ring of the queen asked about takes precedence over it.
        const doubled = typeof holder === 'number' ? INK.coral : undefined;
        return (
          <View
            key={suit}
            accessible
            aria-label={`${scoreCopy[lang].queens[suit]} ${taker}`.trim()}
            role="img"
            style={styles.queen}
            testID={`queen-${suit}`}
          >
            <CardFace
              rank={QUEEN}
              ring={suit === asked ? INK.gold : doubled}
              size="table"
              suit={suit}
            />
            <Text {...nameLineFit} style={[font.text, styles.name]}>
              {taker}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  queen: { flex: 1, minWidth: 0, alignItems: 'center', gap: 6 },
  name: { maxWidth: '100%', fontSize: 12, lineHeight: 20, color: INK.cream },
});
