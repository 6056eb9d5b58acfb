/*
 * Draws one card per answer and, while the player may still guess, a row of faces to pick authors
 * from. The draft maps card ids to player ids, while selected is the position of the card that the
 * next face goes to. Picking a face moves the selection on, which makes the next card scroll into
 * view. Submitting sends the picked player ids in the order of the cards.
 */
import { type PropsWithChildren, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { WholeName } from '@/games/kit/WholeName';
import { useListHeight } from '@/games/write/use-list-height';
import { Action, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { ScrollArea, useBringIntoView } from '@/packages/ui/ScrollArea';
import { colon, lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { Face } from '@/rooms/score-sheets/Face';
import { partyCopy } from '@/words/party';

import { AnswerColumns } from './AnswerColumns';
import { pickAuthor } from './author-picks';
import { useDraft } from './draft';
import type { PanelProps } from './panel-props';
import { Verdict, verdictWord } from './Verdict';

type AnswerCardsProps = PanelProps & { onAuthors: (authors: string[]) => void };

/**
 * The answers of the other players. While guessing, the player picks an author for each of them;
 * afterwards the real authors are shown.
 */
export function AnswerCards({ room, lang, busy, onAuthors }: AnswerCardsProps) {
  const { writing, players, selfId, submitted } = room;
  const cards = writing?.cards ?? [];
  // The selection below starts from these picks. With authors on cards 0 and 1 only, it starts at
  // 2; once each card has one, findIndex gives -1 and Math.max makes it 0.
  const [picks, setPicks] = useDraft(room, 'authors', {});
  // A player who comes back continues with the first answer without an author.
  const [selected, setSelected] = useState(() =>
    Math.max(
      0,
      cards.findIndex(({ id }) => !picks[id]),
    ),
  );
  const guessing = room.phase === 'guessing';
  // A player who has submitted still sees the picks, since guessing stays true, but can no longer
  // change them.
  const choosing = guessing && !submitted;
  const box = useListHeight();
  // Holds the picks in card order and skips cards without one, so its length tells how many are
  // done: two picks for three cards give 2, and the submit button stays disabled. Once complete,
  // the author at each position belongs to the card at that position.
  const authors = cards.flatMap(({ id }) => picks[id] ?? []);

  const choose = (player: string) => {
    const card = cards[selected];
    if (!card) return;
    setPicks(pickAuthor(picks, card.id, player));
    // Stays on the last card: with four cards, 3 + 1 is cut back to 3. Cards that already have an
    // author are not skipped.
    setSelected(Math.min(selected + 1, cards.length - 1));
  };

  const list = cards.map(({ id, text, authorId, guessId }, at) => {
    // While guessing, this is the player's own pick, not authorId. A card without a pick finds
    // nobody and shows the question mark.
    const shown = players.find((player) => player.id === (guessing ? picks[id] : authorId));
    const guessed = players.find((player) => player.id === guessId);
    // Only used when guessed was found, so two missing ids never pass for a right guess.
    const right = guessId === authorId;
    // One label speaks for the whole card, in the form '1: text · author · guess: verdict'. The
    // filter below leaves out a missing author. The guess is hidden from screen readers further
    // down because it is already in here.
    const label = [`${at + 1}: ${text}`, shown?.name];
    if (guessed) label.push(`${guessed.name}${colon(lang)}${verdictWord(lang, right)}`);
    return (
      <AnswerCard
        key={id}
        chosen={choosing && at === selected}
        disabled={busy || !choosing}
        label={label.filter(Boolean).join(' · ')}
        lang={lang}
        onPress={() => setSelected(at)}
      >
        {shown ? (
          <Face id={shown.avatarId} ring={palette.line} size={44} />
        ) : (
          <View style={styles.nobody}>
            <Text style={styles.question}>?</Text>
          </View>
        )}
        <View style={styles.words}>
          <Text style={[styles.text, nameStyle(lang)]}>{text}</Text>
          {shown && (
            <View style={[styles.names, lineStyle(lang)]}>
              <Text style={[styles.author, !guessing && styles.revealed, nameStyle(lang)]}>
                {shown.name}
              </Text>
              {guessed && (
                <View aria-hidden style={[styles.guess, lineStyle(lang)]}>
                  {/* Without it, the cross would seem to mean the author's name. */}
                  {!right && <Text style={[styles.name, styles.narrow]}>{guessed.name}</Text>}
                  <Verdict lang={lang} right={right} />
                </View>
              )}
            </View>
          )}
        </View>
      </AnswerCard>
    );
  });

  const answers = <AnswerColumns lang={lang}>{list}</AnswerColumns>;
  // Without controls below it, the list gets no scroll area or height limit of its own.
  if (!choosing) return answers;
  return (
    <>
      <View onLayout={box.onList} style={{ maxHeight: box.height }}>
        <ScrollArea contentContainerStyle={styles.answers} nestedScrollEnabled>
          {answers}
        </ScrollArea>
      </View>
      <View onLayout={box.onBelow} style={ui.stack}>
        <View style={[styles.players, lineStyle(lang)]}>
          {players
            .filter(({ id }) => id !== selfId)
            .map(({ id, name, avatarId }) => {
              const picked = picks[cards[selected]?.id] === id;
              return (
                <Press
                  key={id}
                  aria-label={name}
                  aria-selected={picked}
                  disabled={busy}
                  onPress={() => choose(id)}
                  role="button"
                  style={styles.player}
                >
                  <Face id={avatarId} ring={picked ? palette.mint : palette.line} size={56} />
                  <WholeName name={name} style={styles.name} />
                </Press>
              );
            })}
        </View>
        <Action
          disabled={busy || cards.length === 0 || authors.length < cards.length}
          lang={lang}
          onPress={() => onAuthors(authors)}
        >
          {partyCopy[lang].submit}
        </Action>
      </View>
    </>
  );
}

type AnswerCardProps = PropsWithChildren<{
  chosen: boolean;
  disabled: boolean;
  label: string;
  lang: Locale;
  onPress: () => void;
}>;

/**
 * Scrolls itself into view when it is chosen: after each guess, the next answer is chosen
 * automatically.
 */
function AnswerCard({ chosen, disabled, label, lang, onPress, children }: AnswerCardProps) {
  const card = useRef<View>(null);
  // useEffectEvent lets the effect call the latest function without listing it as a dependency, so
  // the card scrolls when chosen turns true or when it mounts chosen, and not on each render.
  const bringIntoView = useEffectEvent(useBringIntoView(card));
  useEffect(() => {
    if (chosen) bringIntoView();
  }, [chosen]);
  // Android may drop a view that only does layout; collapsable={false} keeps it, so that the ref
  // has a native view to work with.
  return (
    <View collapsable={false} ref={card}>
      <Press
        aria-label={label}
        aria-selected={chosen}
        disabled={disabled}
        onPress={onPress}
        role="button"
        style={[styles.card, lineStyle(lang), chosen && styles.chosen]}
      >
        {children}
      </Press>
    </View>
  );
}

/**
 * The chosen style only recolours the border that the card already has, so moving the selection
 * does not shift the layout.
 */
const styles = StyleSheet.create({
  answers: { gap: 10 },
  card: {
    minHeight: 68,
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  chosen: { borderColor: palette.mint },
  nobody: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: palette.faint,
  },
  question: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 30, color: palette.lavender },
  words: { flex: 1 },
  text: { fontFamily: fonts.text, fontSize: 15, lineHeight: 25, color: palette.cream },
  names: { flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  narrow: { flexShrink: 1 },
  author: {
    flexShrink: 1,
    fontFamily: fonts.bold,
    fontSize: 13,
    lineHeight: 21,
    color: palette.mint,
  },
  revealed: { fontSize: 18, lineHeight: 30 },
  guess: { flexShrink: 1, alignItems: 'center', gap: 6 },
  players: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  // Four players fit in a row.
  player: { width: '22%', alignItems: 'center', gap: 4 },
  name: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: palette.cream,
    textAlign: 'center',
  },
});
