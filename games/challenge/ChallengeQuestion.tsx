/*
 * Shows one question with its options and sends the player's choice only after a second tap.
 * Pressing an option stores its index locally, where it can still be changed, and the submit
 * button passes that index to `onAnswer`. The choice is not reset here: the parent has to mount a
 * new component for each round.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ChallengeView } from '@/contracts/challenge/records';
import type { Locale } from '@/contracts/locales';
import { GameQuestion } from '@/games/kit/ui';
import { ButtonText } from '@/packages/ui/ButtonText';
import { Action, Panel, ui } from '@/packages/ui/kit';
import { gradients, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isolate, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { challengeCopy } from './copy';

type ChallengeQuestionProps = {
  /**
   * The options need different texts, since each text is the React key of its button.
   */
  question: NonNullable<ChallengeView['question']>;
  /**
   * Counts from 0, so round 0 is shown as "1 / 5".
   */
  round: number;
  /** The language in which the challenge was created: both players get the same proverbs. */
  locale: Locale;
  /**
   * The reader's language, used for the labels around the question. The prompt and the direction
   * of the options follow `locale`.
   */
  lang: Locale;
  /**
   * Blocks the options as well as the submit button, so the choice cannot change while an answer
   * is on its way.
   */
  disabled: boolean;
  /**
   * Receives the position in `question.options`, not the text.
   */
  onAnswer: (choice: number) => void;
};

export function ChallengeQuestion(props: ChallengeQuestionProps) {
  const { question, round, locale, lang, disabled, onAnswer } = props;
  const words = challengeCopy[lang];
  // Null means that nothing is chosen. The checks below compare with null because 0, the first
  // option, is a valid choice.
  const [choice, setChoice] = useState<number | null>(null);
  return (
    <>
      <Panel>
        <Text style={[ui.body, textStyle(lang), nameStyle(locale), styles.turn]}>
          {`${words.turn} ${isolate(`${round + 1} / 5`)}`}
        </Text>
        <GameQuestion lang={locale}>{question.prompt}</GameQuestion>
      </Panel>
      <View style={[styles.options, lineStyle(locale)]}>
        {question.options.map((option, index) => {
          // False for all options while `choice` is null.
          const chosen = index === choice;
          return (
            <Press
              aria-selected={chosen}
              disabled={disabled}
              key={option}
              onPress={() => setChoice(index)}
              role="button"
              style={[
                ui.action,
                !chosen && ui.secondary,
                styles.option,
                disabled && styles.disabled,
              ]}
            >
              <LinearGradient
                colors={chosen ? gradients.primary : gradients.secondary}
                style={StyleSheet.absoluteFill}
              />
              <ButtonText style={[ui.actionText, styles.optionText]}>{option}</ButtonText>
            </Press>
          );
        })}
      </View>
      <Action
        disabled={disabled || choice === null}
        lang={lang}
        onPress={() => choice !== null && onAnswer(choice)}
      >
        {words.submit}
      </Action>
    </>
  );
}

/**
 * Two options of 45% and the gap fit in a row, a third does not, and `flexGrow` fills the rest. A
 * long option can therefore wrap into a row of its own kind without leaving a hole beside it.
 */
const styles = StyleSheet.create({
  turn: { color: palette.mint },
  options: { flexWrap: 'wrap', gap: 10 },
  option: { flexGrow: 1, flexBasis: '45%' },
  optionText: { flexShrink: 0, maxWidth: '100%', fontSize: 16, lineHeight: 25 },
  disabled: { opacity: 0.55 },
});
