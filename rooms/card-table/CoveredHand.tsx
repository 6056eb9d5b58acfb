import { Image, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { icons } from '@/packages/ui/pictures';
import { isRtl } from '@/packages/ui/text';

type CoveredHandProps = {
  lang: Locale;
  words: { hidden: string; show: string };
  onShow: () => void;
};

/**
 * Replaces the table after the app was in the background, until the player taps to see it again:
 * another person may be holding the phone.
 */
export function CoveredHand({ lang, words: { hidden, show }, onShow }: CoveredHandProps) {
  return (
    <GamePanel>
      <Image aria-hidden source={icons['ui-lock']} style={styles.lock} />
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
