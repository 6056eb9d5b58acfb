/*
 * Shows a small round "i" button and, once it is pressed, a dialog with the numbered rules of the
 * game. Whether the dialog is open is the component's own state, so a page only has to place the
 * button and pass the texts and the move limit, which goes into the rules.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton, GameText } from '@/games/kit/ui';
import { Dialog } from '@/packages/ui/Dialog';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { sheddingRules, type SheddingWords } from './copy';

type ShedRulesButtonProps = {
  copy: SheddingWords;
  lang: Locale;
  /** The number of moves after which a game ends by itself. */
  limit: number;
};

export function ShedRulesButton({ copy, lang, limit }: ShedRulesButtonProps) {
  const [open, setOpen] = useState(false);
  // Shared by the button at the foot and by the dialog's own way to close, so both end in the same
  // state.
  const close = () => setOpen(false);
  const rtl = isRtl(lang);
  // The circle is 34 wide, and `hitSlop` adds 6 on each side, so touches count over a width of 46.
  // The rule's text is its key, so two rules must not have the same text. Numbers start at 1,
  // because `index` starts at 0.
  return (
    <>
      <Press
        aria-label={copy.rulesInfo}
        hitSlop={6}
        onPress={() => setOpen(true)}
        role="button"
        style={styles.button}
        testID="shedding-rules"
      >
        <Text allowFontScaling={false} style={styles.letter}>
          i
        </Text>
      </Press>
      <Dialog
        foot={
          <GameButton onPress={close} testID="shedding-rules-close">
            {copy.rulesClose}
          </GameButton>
        }
        name={copy.rulesTitle}
        onClose={close}
        scrolls
        visible={open}
      >
        <GameText rtl={rtl} title>
          {copy.rulesTitle}
        </GameText>
        {sheddingRules(copy, limit).map((rule, index) => (
          <GameText key={rule} rtl={rtl}>
            {`${index + 1} · ${rule}`}
          </GameText>
        ))}
      </Dialog>
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    borderWidth: 2,
    borderColor: TABLE.mintDeep,
  },
  letter: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 24, color: TABLE.mintDeep },
});
