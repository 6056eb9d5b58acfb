/*
 * Draws the trix card: a head with the king's face, two lines of text and a row of kingdom dots,
 * then one pill for each contract. Everything in TrixProgress is derived from sheet and turn on
 * each render. At a kingdom's boundary it also mounts KingChoice and passes its own props on.
 * KingChoice holds no state either: whether it is open comes from panel, and its presses go back
 * through onPanel and onSetKing.
 */
import { StyleSheet, View } from 'react-native';

import { trixKingdom } from '@/cards/trick';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetChip, SheetFace, SheetText } from '@/games/kit/notebook';
import { Text } from '@/packages/ui/text-views';
import { plainName } from '@/scorebook/engine/lines/roster';
import { progressOf } from '@/scorebook/engine/progress/progress';
import { hasContractsLeft, type SheetTurn } from '@/scorebook/engine/progress/turn';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import type { ProgressProps } from './board-props';

const { CONTRACTS_PER_KINGDOM, KINGDOMS, TRIX_CONTRACTS } = trixKingdom;

/**
 * Extract narrows the turn to its trix variant, so king, kingdom and remaining can be read without
 * testing kind. The caller must narrow the turn before it renders the card.
 */
type TrixProgressProps = ProgressProps & { turn: Extract<SheetTurn, { kind: 'trix' }> };

/** Whose kingdom it is, and which contracts are left in it. */
export function TrixProgress(props: TrixProgressProps) {
  const { lang, sheet, turn } = props;
  // The replace below works on the raw wording, before fill puts the name in, so a player's name
  // cannot affect the match. Wording that does not end in the expected shape passes through
  // unchanged.
  const copy = scoreCopy[lang];
  const name = plainName(sheet, turn.king);
  // A long name fills the line: then "1 of 5" stays together on the next one, without the dot.
  const strip = copy.kingdomStrip.replace(/ · (\S+) (\S+) 5$/, '\u00a0· $1\u00a0$2\u00a05');
  // The strip shows spent + 1, so two spent contracts give 3. The cap at CONTRACTS_PER_KINGDOM
  // stops the number from passing the kingdom's size when no contract remains.
  const spent = TRIX_CONTRACTS.length - turn.remaining.length;
  // turn.kingdom counts from 1 and the dots from 0, hence index + 1: in kingdom 2 the first dot is
  // past, the second is now and the others keep the plain style.
  return (
    <SheetCard edge={INK.gold} testID="trix-progress">
      <View style={[styles.head, rowOf(lang)]}>
        <SheetFace face={sheet.players[turn.king].face} label={name} ring={INK.gold} size={44} />
        <View style={styles.texts}>
          <SheetText lang={lang} size={16} testID="kingdom-strip" tone="cream">
            {fill(strip, { name, n: Math.min(CONTRACTS_PER_KINGDOM, spent + 1) })}
          </SheetText>
          <SheetText lang={lang} testID="contract-of">
            {fill(copy.contractOf, { n: turn.contractNo })}
          </SheetText>
        </View>
        <View aria-hidden style={[styles.dots, rowOf(lang)]}>
          {Array.from({ length: KINGDOMS }, (_, index) => (
            <View
              key={index}
              style={[
                styles.dot,
                index + 1 < turn.kingdom && styles.past,
                index + 1 === turn.kingdom && styles.now,
              ]}
            />
          ))}
        </View>
      </View>
      <View style={[styles.contracts, rowOf(lang)]}>
        {TRIX_CONTRACTS.map((contract) => {
          const isOpen = turn.remaining.includes(contract);
          return (
            <View key={contract} style={[styles.contract, isOpen && styles.open]}>
              <Text style={[font.strong, styles.name, isOpen && { color: INK.cream }]}>
                {`${isOpen ? '' : '✓ '}${copy.contracts[contract]}`}
              </Text>
            </View>
          );
        })}
      </View>
      {turn.boundary && !turn.done && <KingChoice {...props} />}
    </SheetCard>
  );
}

/**
 * Lets the players choose the king of the kingdom that begins: the first one is often known only
 * after the deal, and some tables do not pass the crown to the next seat.
 */
function KingChoice({ lang, sheet, turn, busy, panel, onPanel, onSetKing }: TrixProgressProps) {
  const copy = scoreCopy[lang];
  // Unlike turn.king, which serves as an index into players, progress.king can be null; null
  // selects the firstKing wording.
  const progress = progressOf(sheet);
  const isOpen = panel === 'king';
  return (
    <>
      <SheetButton
        compact
        kind="quiet"
        label={copy.notKing}
        lang={lang}
        onPress={() => onPanel(isOpen ? null : 'king')}
        testID="not-king"
      />
      {isOpen && (
        <>
          <SheetText lang={lang} size={15} tone="cream">
            {progress.king === null ? copy.firstKing : copy.pickKing}
          </SheetText>
          <View role="radiogroup" style={[styles.contracts, rowOf(lang)]}>
            {sheet.players.map(
              ({ id, name }, seat) =>
                hasContractsLeft(progress, seat) && (
                  <SheetChip
                    key={id}
                    disabled={busy}
                    label={name}
                    lang={lang}
                    on={seat === turn.king}
                    onPress={() => {
                      onPanel(null);
                      // Seats without contracts left draw nothing, but map still counts them, so
                      // seat stays the player's real index in sheet.players.
                      onSetKing(seat);
                    }}
                    role="radio"
                    testID={`set-king-${seat}`}
                    tone={INK.gold}
                  />
                ),
            )}
          </View>
        </>
      )}
    </>
  );
}

/**
 * The digits 2E appended to INK.gold are its opacity, about 18%, which works only while INK.gold
 * is a six-digit hex colour.
 */
const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 10 },
  texts: { flex: 1, minWidth: 0 },
  dots: { gap: 5 },
  dot: { width: 9, height: 9, borderRadius: 5, backgroundColor: '#FFFFFF1F' },
  past: { backgroundColor: INK.faint },
  now: { backgroundColor: INK.gold, boxShadow: `0 0 8px ${INK.gold}` },
  contracts: { flexWrap: 'wrap', gap: 6 },
  contract: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 999,
    backgroundColor: '#FFFFFF0F',
  },
  open: { backgroundColor: `${INK.gold}2E` },
  name: { fontSize: 13, lineHeight: 21, color: INK.faint },
});
