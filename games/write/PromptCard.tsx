import { View } from 'react-native';

import { GameCard } from '@/games/kit/ui';

export function PromptCard({ label, prompt }: { label: string; prompt: string }) {
  return (
    <View testID="write-prompt">
      <GameCard icon="game-write" label={label} title={prompt} />
    </View>
  );
}
