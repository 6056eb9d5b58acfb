/*
 * Lists the contracts of Trix with a picture, a name and a short rule for each, followed by the
 * rule on doubling and a note for playing in partners or alone. All of it follows from the
 * language, the mode and the contract in play; nothing is stored. The rows keep the order of
 * CONTRACTS.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';
import { fonts } from '@/packages/ui/palette';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { ContractGlyph } from '@/rooms/score-sheets/ContractGlyph';
import { CONTRACTS } from '@/rooms/score-sheets/contracts';
import { TABLE, withDirectionMark } from '@/table/look';
import { contractNames } from '@/words/trick-words';
import { trixModeCopy } from '@/words/trix-mode';

import { trixCopy } from './copy';
import { hintTexts } from './costs';

/**
 * With a `contract` of null no row stands out. `partners` changes only the note at the end.
 */
type ContractRulesProps = { lang: Locale; partners: boolean; contract: TrixContract | null };

/** The five contracts; the one in play stands out. */
export function ContractRules({ lang, partners, contract }: ContractRulesProps) {
  const words = trixCopy[lang];
  const modes = trixModeCopy[lang];
  const hints = hintTexts(lang);
  const rtl = isRtl(lang);
  // Shared by all texts below, so that names, rules and notes read in the same direction.
  const reading = textStyle(rtl);
  return (
    <View style={styles.rules}>
      {CONTRACTS.map((one) => (
        <View key={one} style={[styles.row, lineStyle(rtl), one === contract && styles.current]}>
          <View style={styles.glyph}>
            <ContractGlyph contract={one} size={24} />
          </View>
          <View style={styles.words}>
            <Text style={[styles.name, reading]}>
              {withDirectionMark(contractNames[lang][one], rtl)}
            </Text>
            <Text style={[styles.hint, reading]}>
              {withDirectionMark(
                one === 'ladder' ? `${hints.ladder} — ${words.ladderRule}` : hints[one],
                rtl,
              )}
            </Text>
          </View>
        </View>
      ))}
      <Text style={[styles.hint, reading]}>{withDirectionMark(words.doubleRule, rtl)}</Text>
      <Text style={[styles.hint, reading]}>
        {withDirectionMark(partners ? modes.partnersNote : modes.singlesNote, rtl)}
      </Text>
    </View>
  );
}

/**
 * Each row has a transparent border, so the contract in play only changes its colours and no row
 * shifts or grows. The '1F' added to the coral is its opacity in hex, 31 of 255 or about 12%; this
 * works only while the palette's colour is written with six hex digits.
 */
const styles = StyleSheet.create({
  rules: { gap: 6 },
  row: {
    alignItems: 'center',
    gap: 12,
    padding: 8,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 14,
  },
  current: { borderColor: TABLE.coral, backgroundColor: `${TABLE.coral}1F` },
  // The pile of tricks is wider than the cards.
  glyph: { width: 30, alignItems: 'center' },
  words: { flex: 1 },
  name: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 24, color: TABLE.cream },
  hint: { fontFamily: fonts.text, fontSize: 13, lineHeight: 20, color: TABLE.muted },
});
