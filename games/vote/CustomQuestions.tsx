/*
 * Shows a form for the players' own questions and, below it, those already added for the current
 * game. The drafts and the error live in `vote` and change through `onChange`, while the questions
 * themselves go to the `QuestionList`. Adding checks the draft first, and removing also updates
 * the record of played questions.
 */
import { StyleSheet, type TextInputProps, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameText } from '@/games/kit/ui';
import { useQuestionPool } from '@/games/questions/use-question-pool';
import { Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownInRow } from '@/packages/ui/names';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { type ReturnKey, useNextField } from '@/packages/ui/return-key';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl, lineStyle, nameStyle } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { hasKeyboard } from '@/platform/has-keyboard';
import { moveFocusInto } from '@/platform/kept-focus';
import { copy } from '@/words/app/copy';

import {
  checkQuestion,
  CUSTOM_BASE,
  type CustomQuestion,
  type QuestionFault,
} from './custom-questions';
import type { QuestionList } from './question-list';
import type { ChangeVote, VoteState } from './state';

type CustomQuestionsProps = {
  lang: Locale;
  vote: VoteState;
  questions: QuestionList;
  /**
   * The whole list, across all games: positions in it make up the numbers of the questions, so a
   * filtered list must not be passed.
   */
  custom: readonly CustomQuestion[];
  onChange: ChangeVote;
};

/**
 * `satisfies` makes a new `QuestionFault` without an entry a type error, and `as const` keeps the
 * exact keys that index `words`.
 */
const faults = {
  empty: 'qEmpty',
  long: 'qLong',
  banned: 'qBanned',
  full: 'qFull',
  duplicate: 'qDuplicate',
} as const satisfies Record<QuestionFault, string>;

/** Lets the players add questions of their own to those of the app. */
export function CustomQuestions({ lang, vote, questions, custom, onChange }: CustomQuestionsProps) {
  const pool = useQuestionPool();
  const words = copy[lang];
  const { voteGame: game, customDraft, customSecondDraft, customError } = vote;
  // Only this game asks for two choices; the second field, its draft and its check depend on this
  // flag.
  const two = game === 'two';
  // The second half of a double tap on "Add" would complain about an empty field.
  useTapGuard('repeat', custom.length);

  const add = () => {
    // In the other games the key is left out entirely, so a second draft left in the state is not
    // stored.
    const second = two ? { second: customSecondDraft.trim() } : {};
    const question = { game, text: customDraft.trim(), ...second, locale: lang };
    const checked = checkQuestion(question, custom);
    // A refused question leaves both drafts in place, so that the players can correct them.
    if (!checked.ok) return onChange({ customError: checked.reason });
    void questions.add(question);
    // The fields are cleared without waiting for `questions.add` to finish.
    onChange({ customDraft: '', customSecondDraft: '', customError: null });
    // The next question can be typed at once. A phone would open its keyboard for that.
    if (hasKeyboard) moveFocusInto('new-question');
  };

  // The count must match the fields rendered below, which ask for `returnKey(0)` and, with two
  // choices, `returnKey(1)`.
  const returnKey = useNextField(two ? 2 : 1, { onPress: add });

  const remove = (question: CustomQuestion) => {
    // The number is worked out from the list as it is before the removal: the question at index 2
    // is `CUSTOM_BASE + 2`. `indexOf` compares identity, which works because the rows below are
    // made from the objects in `custom`.
    void pool.forgetOwn(CUSTOM_BASE + custom.indexOf(question));
    void questions.remove(question);
  };

  // Typing in either field also clears the error, since it was about the earlier text. The rows
  // are filtered by game only for display.
  return (
    <Panel>
      <Paragraph lang={lang}>{words.questionHint}</Paragraph>
      <View id="new-question">
        <SideBySide gap={14} lang={lang}>
          <Draft
            {...returnKey(0)}
            label={two ? words.choiceOne : words.yourQuestions}
            lang={lang}
            onChangeText={(text) => onChange({ customDraft: text, customError: null })}
            placeholder={two ? words.choiceOne : undefined}
            value={customDraft}
          />
          {two && (
            <Draft
              {...returnKey(1)}
              label={words.choiceTwo}
              lang={lang}
              onChangeText={(text) => onChange({ customSecondDraft: text, customError: null })}
              placeholder={words.choiceTwo}
              value={customSecondDraft}
            />
          )}
        </SideBySide>
      </View>
      {customError && (
        <GameText error rtl={isRtl(lang)}>
          {words[faults[customError]]}
        </GameText>
      )}
      <QuietAction lang={lang} onPress={add}>
        {words.addQuestion}
      </QuietAction>
      {custom
        .filter((question) => question.game === game)
        .map((question) => (
          <View key={question.id} style={[ui.row, lineStyle(lang)]}>
            <Text style={[ui.body, styles.text, nameStyle(lang)]}>
              {two ? shownInRow([question.text, question.second ?? ''], lang) : question.text}
            </Text>
            <Press
              role="button"
              aria-label={`${words.removeQuestion} ${question.text}`}
              onPress={() => remove(question)}
              style={styles.remove}
            >
              <Text style={styles.cross}>×</Text>
            </Press>
          </View>
        ))}
    </Panel>
  );
}

/**
 * `ref` is added to the props because `returnKey` supplies one, and it reaches the input with the
 * other props.
 */
type DraftProps = TextInputProps & Pick<ReturnKey, 'ref'> & { label: string; lang: Locale };

function Draft({ label, lang, ...input }: DraftProps) {
  // The spread comes last, so a prop from the caller wins over the defaults set here, such as the
  // limit of 120 characters.
  return (
    <TextInput
      aria-label={label}
      maxLength={120}
      placeholderTextColor={palette.faint}
      style={[ui.input, nameStyle(lang)]}
      {...input}
    />
  );
}

/**
 * The cross is small, so the button around it gets 44 by 44 to be easier to hit.
 */
const styles = StyleSheet.create({
  text: { flex: 1 },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { fontFamily: fonts.bold, fontSize: 22, lineHeight: 28, color: palette.lavender },
});
