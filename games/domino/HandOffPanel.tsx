/*
 * Covers the tiles while the phone changes hands, naming the player who should take it. It keeps
 * no state: pressing the button only calls `onReady`, and the parent has to swap the panel for the
 * tiles. While `disabled` is set, the button is blocked but the name stays readable.
 */
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rowOf } from '@/games/kit/ink';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { isRtl, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import { dominoSessionCopy } from './copy';

type HandOffPanelProps = { lang: Locale; name: string; disabled: boolean; onReady: () => void };

/** Shown in place of the tiles until the player to move confirms that they have the phone. */
export function HandOffPanel({ lang, name, disabled, onReady }: HandOffPanelProps) {
  // `pass` stands above the name as the request, and `ready` labels the button that confirms it.
  const { pass, ready } = partyCopy[lang];
  const rtl = isRtl(lang);
  return (
    <GamePanel>
      <View style={[gameStyles.row, rowOf(lang)]}>
        <ArtIcon name="ui-lock" size={52} />
        <View style={{ flex: 1 }}>
          <GameText rtl={rtl}>{pass}</GameText>
          <Text role="heading" style={[gameStyles.title, nameStyle(lang)]}>
            {name}
          </Text>
        </View>
      </View>
      <GameText rtl={rtl} small>
        {dominoSessionCopy[lang].covered}
      </GameText>
      <GameButton disabled={disabled} onPress={onReady} testID="domino-open">
        {ready}
      </GameButton>
    </GamePanel>
  );
}
