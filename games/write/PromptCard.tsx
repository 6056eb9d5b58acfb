/*
 * Draws the prompt of a round in two sizes, a full card and a flatter row, from props alone and
 * without state. Both wrap their content in a view with the test ID `write-prompt`, so a test
 * finds the prompt whichever of them is on the screen.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameCard, GamePanel } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type PromptCardProps = {
  prompt: string;
  /** Who answers; missing before the game begins. */
  player?: string;
};

export function PromptCard({ prompt, player }: PromptCardProps) {
  return (
    <View testID="write-prompt">
      <GameCard icon="game-write" label={player} title={prompt} />
    </View>
  );
}

/** A flatter version of `PromptCard`, for screens that need the space for something else. */
export function PromptLine({ prompt, lang }: { prompt: string; lang: Locale }) {
  return (
    <View testID="write-prompt">
      <GamePanel>
        <View style={[gameStyles.row, lineStyle(lang)]}>
          <ArtIcon name="game-write" size={44} />
          <Text role="heading" style={[gameStyles.chipLabel, styles.prompt, nameStyle(lang)]}>
            {prompt}
          </Text>
        </View>
      </GamePanel>
    </View>
  );
}

/**
 * Lets the text take the width that the icon leaves, so a long prompt wraps beside it.
 */
const styles = StyleSheet.create({ prompt: { flex: 1 } });
