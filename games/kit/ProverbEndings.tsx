import { StyleSheet, View } from 'react-native';

import { GameButton } from './ui';

type ProverbEndingsProps = {
  /** In the order in which they are shown. */
  choices: readonly string[];
  onChoose: (choice: number) => void;
  /** The start of each button's test ID. */
  testID?: string;
};

/**
 * The possible endings of a proverb. They stand close together, because in a game against the clock
 * all of them should be in view.
 */
export function ProverbEndings({ choices, onChoose, testID }: ProverbEndingsProps) {
  return (
    <View style={styles.endings}>
      {choices.map((ending, choice) => (
        <GameButton
          key={ending}
          onPress={() => onChoose(choice)}
          secondary
          testID={testID && `${testID}-${choice}`}
        >
          {ending}
        </GameButton>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ endings: { gap: 10 } });
