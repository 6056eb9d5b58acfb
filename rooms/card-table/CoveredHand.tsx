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

/** Takes the table's place until the player looks again: somebody else may hold the phone. */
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
