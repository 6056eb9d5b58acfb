/*
 * Shows a lock, a short text and one button in the language given.
 */
import { Image, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { icons } from '@/packages/ui/pictures';
import { isRtl } from '@/packages/ui/text';

import { trixCopy } from './copy';

/**
 * The panel does not hide itself: a press only calls `onShow`, and the parent has to put the table
 * back.
 */
type CoveredTableProps = { lang: Locale; onShow: () => void };

/** Stands in place of the table after the player has been away from the app. */
export function CoveredTable({ lang, onShow }: CoveredTableProps) {
  const { hidden, show } = trixCopy[lang];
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

const styles = StyleSheet.create({
  lock: { width: 54, height: 54, alignSelf: 'center' },
});
