/*
 * Asks which contract the king plays, with one tile for each contract that the next turn of the
 * sheet still has. A tile shows the points that the house rules give, and a tap sends the contract
 * through onAction. While the ladder is among the contracts left, a button for a redeal stands
 * below the tiles; it calls onRedeal instead and is disabled while busy is set.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';
import { alignOf, font, INK, rowOf } from '@/games/kit/ink';
import { SheetText } from '@/games/kit/notebook';
import { ButtonText } from '@/packages/ui/ButtonText';
import { formatSigned } from '@/packages/ui/numbers';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import type { RulesOf } from '@/scorebook/engine/house-rules';
import { nextUp } from '@/scorebook/engine/progress/turn';
import { Question } from '@/scorebook/entry/controls/Question';
import type { StepProps } from '@/scorebook/entry/entry-props';
import { RecordingButton } from '@/scorebook/entry/RecordingButton';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

type TrixRules = RulesOf<'trix'>;
type ContractStepProps = Pick<StepProps, 'lang' | 'sheet' | 'onAction' | 'onRedeal' | 'busy'> & {
  rules: TrixRules;
};

/** The contracts that the king has left, each with its points. */
export function ContractStep({ lang, sheet, rules, onAction, onRedeal, busy }: ContractStepProps) {
  const copy = scoreCopy[lang];
  const turn = nextUp(sheet);
  // The contracts left are read from the sheet, not from the entry. The check also narrows the
  // type, since only a trix turn is known to have them.
  if (turn.kind !== 'trix') return null;
  return (
    <View style={styles.step}>
      <Question lang={lang}>{copy.whichContract}</Question>
      <View style={[styles.tiles, rowOf(lang)]}>
        {turn.remaining.map((contract) => (
          <ContractTile
            key={contract}
            contract={contract}
            lang={lang}
            onPress={() => onAction({ type: 'contract', contract })}
            value={valueLine(contract, rules, lang)}
          />
        ))}
      </View>
      {turn.remaining.includes('ladder') && (
        <View style={styles.redeal}>
          <RecordingButton
            compact
            disabled={busy}
            kind="quiet"
            label={copy.twos}
            lang={lang}
            onPress={() => onRedeal('trixTwos')}
            testID="trix-redeal"
          />
          <SheetText lang={lang} tone="faint">
            {copy.twosHint}
          </SheetText>
        </View>
      )}
    </View>
  );
}

/**
 * The penalties have one value for each card or trick, which the copy puts into words. The king is
 * a single card, so its value stands alone. There is no default case: a new contract needs its own
 * line here.
 */
function valueLine(contract: TrixContract, rules: TrixRules, lang: Locale): string {
  const copy = scoreCopy[lang];
  switch (contract) {
    case 'king':
      return formatSigned(rules.king);
    case 'queens':
      return fill(copy.valueQueen, { v: formatSigned(rules.queen) });
    case 'diamonds':
      return fill(copy.valueDiamond, { v: formatSigned(rules.diamond) });
    case 'tricks':
      return fill(copy.valueTrick, { v: formatSigned(rules.trick) });
    case 'ladder':
      // The ladder has one value for each place, shown in the order of the rules. Note that map
      // also passes the index to formatSigned, so that function must not give a second parameter a
      // meaning.
      return rules.ladder.map(formatSigned).join(' · ');
  }
}

type ContractTileProps = {
  lang: Locale;
  contract: TrixContract;
  value: string;
  onPress: () => void;
};

function ContractTile({ lang, contract, value, onPress }: ContractTileProps) {
  const name = scoreCopy[lang].contracts[contract];
  // The tile appends two hex digits of opacity to this colour: AA is about 67% for the border, 1F
  // about 12% for the fill. That works only while both inks are written as six-digit hex colours.
  const tone = contract === 'ladder' ? INK.mint : INK.coral;
  return (
    <Press
      aria-label={`${name} ${value}`}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.tile,
        { borderColor: `${tone}AA`, backgroundColor: `${tone}1F`, opacity: pressed ? 0.7 : 1 },
      ]}
      testID={`contract-${contract}`}
    >
      <ButtonText style={[font.title, styles.name]}>{name}</ButtonText>
      <Text style={[font.text, alignOf(lang), styles.value, { color: tone }]}>{value}</Text>
    </Press>
  );
}

/**
 * Two tiles of 46% fit beside each other and a third wraps. Because tiles also grow, the last of
 * an odd number takes the whole row.
 */
const styles = StyleSheet.create({
  step: { gap: 14 },
  tiles: { flexWrap: 'wrap', gap: 10 },
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    minHeight: 88,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 10,
    borderRadius: 20,
    borderWidth: 1.5,
  },
  name: { fontSize: 19, lineHeight: 29, textAlign: 'center' },
  value: { fontSize: 13, lineHeight: 21, textAlign: 'center' },
  redeal: { gap: 6 },
});
