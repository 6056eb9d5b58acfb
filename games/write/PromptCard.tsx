import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameCard, GamePanel } from '@/games/kit/ui';
import { Text } from '@/packages/ui/ink';
import { ArtIcon } from '@/packages/ui/kit';
import { lineStyle, nameStyle } from '@/packages/ui/text';

type PromptCardProps = { label: string; prompt: string };

export function PromptCard({ label, prompt }: PromptCardProps) {
  return (
    <View testID="write-prompt">
      <GameCard icon="game-write" label={label} title={prompt} />
    </View>
  );
}

/** For a screen that needs its room for something else. */
export function PromptLine({ label, prompt, lang }: PromptCardProps & { lang: Locale }) {
  return (
    <View testID="write-prompt">
      <GamePanel>
        <View style={[gameStyles.row, lineStyle(lang)]}>
          <ArtIcon name="game-write" size={44} />
          <View style={styles.texts}>
            <Text style={[gameStyles.body, nameStyle(lang)]}>{label}</Text>
            <Text role="heading" style={[gameStyles.chipLabel, nameStyle(lang)]}>
              {prompt}
            </Text>
          </View>
        </View>
      </GamePanel>
    </View>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 } });
