import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameChoices, GameText } from '@/games/kit/ui';
import { partyCopy } from '@/games/party/copy';
import { palette } from '@/packages/ui/palette';
import { isRtl, lineStyle, nameStyle } from '@/packages/ui/text';

import { writeCopy } from './copy';
import { PromptCard } from './PromptCard';
import type { WriteSnapshot } from './record';
import { areSeats, authorsShownTo } from './rules';
import { SeatFace } from './SeatFace';

type GuessFormProps = {
  saved: WriteSnapshot;
  lang: Locale;
  disabled: boolean;
  onSubmit: (authors: number[]) => void;
};

/** One player names an author for each answer but their own. */
export function GuessForm({ saved, lang, disabled, onSubmit }: GuessFormProps) {
  /** By the answer's place in the list, as far as chosen. */
  const [authors, setAuthors] = useState<Record<number, number>>({});
  const [selected, setSelected] = useState(0);
  const [refused, setRefused] = useState(false);
  const { roster, game } = saved;
  const words = writeCopy[saved.locale];
  const shown = authorsShownTo(game.order, game.turn);
  const others = roster.map((_, seat) => seat).filter((seat) => seat !== game.turn);

  const choose = (seat: number) => {
    setAuthors({ ...authors, [selected]: seat });
    setRefused(false);
  };
  const submit = () => {
    const guess = Object.values(authors);
    const complete = areSeats(guess, shown.length, roster.length);
    setRefused(!complete);
    if (!complete) return;
    setAuthors({});
    setSelected(0);
    onSubmit(guess);
  };

  return (
    <>
      <PromptCard label={words.match} prompt={words.questions[saved.prompts[game.round]]} />
      <GameText rtl={isRtl(lang)}>{`${roster[game.turn].name} · ${words.select}`}</GameText>
      {shown.map((writer, place) => {
        const answer = game.answers[writer];
        const author = authors[place];
        return (
          <Pressable
            key={writer}
            role="button"
            aria-label={answer}
            aria-pressed={place === selected}
            aria-selected={place === selected}
            onPress={() => setSelected(place)}
            style={[gameStyles.row, lineStyle(lang), styles.row, place === selected && styles.on]}
          >
            {author === undefined ? (
              <Text style={[gameStyles.title, styles.nobody]}>؟</Text>
            ) : (
              <SeatFace roster={roster} seat={author} />
            )}
            <View style={styles.text}>
              <Text style={[gameStyles.chipLabel, nameStyle(lang)]}>{answer}</Text>
              {author !== undefined && <GameText rtl={isRtl(lang)}>{roster[author].name}</GameText>}
            </View>
          </Pressable>
        );
      })}
      <GameChoices
        lang={lang}
        onChange={choose}
        options={others.map((seat) => ({
          value: seat,
          label: roster[seat].name,
          art: <SeatFace roster={roster} seat={seat} size={36} />,
        }))}
        value={authors[selected] ?? null}
      />
      {refused && (
        <GameText error rtl={isRtl(lang)}>
          {words.pickError}
        </GameText>
      )}
      <GameButton disabled={disabled} onPress={submit}>
        {partyCopy[lang].submit}
      </GameButton>
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 68,
    padding: 12,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: '#1A1E47',
  },
  on: { borderColor: palette.mint },
  nobody: { width: 44, textAlign: 'center' },
  text: { flex: 1 },
});
