/*
 * Draws a placeholder page with a game's icon and title, a short text and a button that calls
 * `onExit`.
 */
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameHeader, GameText } from '@/games/kit/ui';
import { catalogEntry, gameTitle } from '@/games/library/catalog';
import { isRtl } from '@/packages/ui/text';

import { copy } from '../copy/copy';

type SoonProps = { id: string; lang: Locale; onExit: () => void };

/** Stands where a screen will be: its name, and the way back. */
export function Soon({ id, lang, onExit }: SoonProps) {
  // An `id` that is not in the catalog gives a header without an icon instead of an error at this
  // point; the title is still asked for.
  return (
    <View style={gameStyles.page}>
      <GameHeader icon={catalogEntry(id)?.icon} lang={lang} title={gameTitle(id, lang)} />
      <GameText rtl={isRtl(lang)}>{copy[lang].soon}</GameText>
      <GameButton onPress={onExit} secondary>
        {copy[lang].back}
      </GameButton>
    </View>
  );
}
