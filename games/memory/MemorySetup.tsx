/*
 * Offers the decks and, below them, the sizes that the chosen deck can fill. It keeps no state: a
 * press hands a complete new choice to `onChange`, and the rows are redrawn from the props that
 * come back.
 */
import { Image } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameChoices, GameText } from '@/games/kit/ui';
import { isRtl } from '@/packages/ui/text';

import { memoryCopy } from './copy';
import { memoryDeckCopy, memoryDeckImages, memoryDeckRound } from './decks';
import { MEMORY_DECKS, type MemoryDeck, type MemorySize, sizesFor } from './rules';

export type MemoryChoice = { deck: MemoryDeck; pairs: MemorySize };

type MemorySetupProps = {
  lang: Locale;
  choice: MemoryChoice;
  onChange: (choice: MemoryChoice) => void;
};

/** Lets the players choose the pictures and the number of pairs. */
export function MemorySetup({ lang, choice, onChange }: MemorySetupProps) {
  const words = memoryCopy[lang];
  const rtl = isRtl(lang);
  const sizes = sizesFor(choice.deck);
  // A new deck may be too small for the chosen size. Going from 10 pairs of faces to occasions
  // leaves [6, 8], so the choice drops to 8, the largest allowed. Without this no size would be
  // marked, and the deal would have fewer pairs than the choice says.
  const choose = (deck: MemoryDeck) => {
    const allowed = sizesFor(deck);
    const pairs = allowed.includes(choice.pairs) ? choice.pairs : allowed[allowed.length - 1];
    onChange({ deck, pairs });
  };
  // Each deck is represented by its picture number 0, so the order of the pictures in a deck also
  // decides its emblem here.
  return (
    <>
      <GameText rtl={rtl}>{words.deck}</GameText>
      <GameChoices
        lang={lang}
        onChange={choose}
        options={MEMORY_DECKS.map((deck) => ({
          value: deck,
          label: memoryDeckCopy[lang][deck],
          art: (
            <Image
              source={memoryDeckImages(deck, 0)}
              style={{ width: 30, height: 30, borderRadius: memoryDeckRound(deck) ? 15 : 8 }}
            />
          ),
        }))}
        value={choice.deck}
      />
      <GameText rtl={rtl}>{words.size}</GameText>
      <GameChoices
        lang={lang}
        onChange={(pairs) => onChange({ ...choice, pairs })}
        options={sizes.map((pairs) => ({ value: pairs, label: `${pairs} · ${words.pairs}` }))}
        value={choice.pairs}
      />
    </>
  );
}
