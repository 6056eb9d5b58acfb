/*
 * Draws a panel with a lock, a short text and a button in the given language. It keeps no state
 * and receives no cards: pressing the button only calls onShow, so the parent decides when the
 * table comes back.
 */
import { Image, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { icons } from '@/packages/ui/pictures';
import { isRtl } from '@/packages/ui/text';

import { tarneebCopy } from './copy';

/** Takes the table's place until the player looks again: somebody else may hold the phone. */
export function CoveredHand({ lang, onShow }: { lang: Locale; onShow: () => void }) {
  const { hidden, show } = tarneebCopy[lang];
  return (
    <GamePanel>
      <Image source={icons['ui-lock']} style={styles.lock} />
      <GameText center rtl={isRtl(lang)}>
        {hidden}
      </GameText>
      <GameButton onPress={onShow} secondary>
        {show}
      </GameButton>
    </GamePanel>
  );
}

const styles = StyleSheet.create({ lock: { width: 54, height: 54, alignSelf: 'center' } });
