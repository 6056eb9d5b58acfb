/*
 * Lets one player link each answer shown to an author. The player selects an answer, then a face,
 * and the pair is kept by the position of the answer. Submitting turns the pairs into a plain list
 * of seats in the order of the answers, checks it, clears the form and hands the list on. Two
 * kinds of numbers meet here, positions in the list and seats in the roster, and they must not be
 * mixed.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { shownName } from '@/packages/ui/names';
import { hues, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import { AuthorChoice } from './AuthorChoice';
import { writeCopy } from './copy';
import { PromptLine } from './PromptCard';
import type { WriteSnapshot } from './record';
import { areSeats, authorsShownTo } from './rules';
import { SeatFace } from './SeatFace';
import { useListHeight } from './use-list-height';

type GuessFormProps = {
  saved: WriteSnapshot;
  lang: Locale;
  disabled: boolean;
  onSubmit: (authors: number[]) => void;
};

/** The form in which one player guesses the author of each answer except their own. */
export function GuessForm({ saved, lang, disabled, onSubmit }: GuessFormProps) {
  /** The authors chosen so far, by the position of the answer in the list. */
  const [authors, setAuthors] = useState<Record<number, number>>({});
  // A position in `shown`, not a seat. The first answer is selected from the start, so a face can
  // be pressed at once.
  const [selected, setSelected] = useState(0);
  const [refused, setRefused] = useState(false);
  const { roster, game } = saved;
  const words = writeCopy[saved.locale];
  // Seats of the writers whose answers this player sees, in the order of the game.
  const shown = authorsShownTo(game.order, game.turn);
  const list = useRef<View>(null);
  // Measures the list and what stands below it; the height limits the list, which then scrolls.
  const room = useListHeight(list);
  // Players cannot be chosen as authors in their own guess.
  const others = roster.map((_, seat) => seat).filter((seat) => seat !== game.turn);

  const choose = (seat: number) => {
    // A second press for the same answer replaces the first. The selection stays where it is, so
    // the player picks the next answer.
    setAuthors({ ...authors, [selected]: seat });
    setRefused(false);
  };
  const submit = () => {
    // Whole-number keys are listed in ascending order, however the player went through the
    // answers. Choosing for positions 2, 0 and 1 still gives the authors of 0, 1 and 2. If
    // position 1 were left open, the author of 2 would move into its place, so an incomplete guess
    // must not be passed on.
    const guess = Object.values(authors);
    const complete = areSeats(guess, shown.length, roster.length);
    setRefused(!complete);
    if (!complete) return;
    // `guess` was built before, so emptying the form does not touch what is submitted.
    setAuthors({});
    setSelected(0);
    onSubmit(guess);
  };

  return (
    <View style={styles.form}>
      <PromptLine lang={lang} prompt={words.questions[saved.prompts[game.round]]} />
      <GameText
        rtl={isRtl(lang)}
      >{`${shownName(roster[game.turn].name, lang)} · ${words.select}`}</GameText>
      <View ref={list} onLayout={room.onList} style={{ maxHeight: room.height }}>
        <ScrollView nestedScrollEnabled contentContainerStyle={styles.answers}>
          {shown.map((writer, place) => {
            // Answers are indexed by the writer's seat, but guesses by position. `author` is what
            // the player believes, so the face and name shown in the row do not give away the
            // writer.
            const answer = game.answers[writer];
            const author = authors[place];
            const chosen = place === selected;
            return (
              <Press
                key={writer}
                role="button"
                aria-label={answer}
                aria-selected={chosen}
                onPress={() => setSelected(place)}
                style={[gameStyles.row, lineStyle(lang), styles.row, chosen && styles.on]}
              >
                {author === undefined ? (
                  <Text style={[gameStyles.title, styles.nobody]}>؟</Text>
                ) : (
                  <SeatFace roster={roster} seat={author} />
                )}
                <View style={styles.text}>
                  <Text style={[gameStyles.chipLabel, nameStyle(lang)]}>{answer}</Text>
                  {author !== undefined && (
                    <Text style={[gameStyles.body, nameStyle(lang)]}>{roster[author].name}</Text>
                  )}
                </View>
              </Press>
            );
          })}
        </ScrollView>
      </View>
      <View onLayout={room.onBelow} style={styles.below}>
        <AuthorChoice
          lang={lang}
          onChange={choose}
          roster={roster}
          seats={others}
          value={authors[selected]}
        />
        {refused && (
          <GameText error rtl={isRtl(lang)}>
            {words.pickError}
          </GameText>
        )}
        <GameButton disabled={disabled} onPress={submit}>
          {partyCopy[lang].submit}
        </GameButton>
      </View>
    </View>
  );
}

/**
 * The border has the same width in both states, so selecting a row does not shift the list.
 */
const styles = StyleSheet.create({
  form: { gap: 14 },
  answers: { gap: 8 },
  below: { gap: 14 },
  row: {
    minHeight: 64,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: hues.dusk,
  },
  on: { borderColor: palette.mint, backgroundColor: '#17483F' },
  nobody: { width: 44, textAlign: 'center' },
  text: { flex: 1 },
});
