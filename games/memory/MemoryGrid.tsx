/*
 * Draws the cards of a game as a wrapping grid and reports the position of a tapped card. It has
 * no state of its own: what each card shows, and whether it can be pressed, follows from `open`
 * and `matched`. The rules decide what a tap does, and the changed game comes back as a prop.
 */
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { hues } from '@/packages/ui/palette';
import { icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';

import { memoryDeckImages, memoryDeckRound } from './decks';
import { memoryDone, type MemoryState } from './rules';

type MemoryGridProps = { game: MemoryState; lang: Locale; onFlip: (position: number) => void };

export function MemoryGrid({ game, lang, onFlip }: MemoryGridProps) {
  const { cards, deck, open, matched } = game;
  // Six pairs make 12 cards at 31% of the width, three to a row; 8 or 10 pairs make 16 or 20 cards
  // at 22%, four to a row.
  const small = cards.length > 12;
  // After the game, the cards are smaller, so that the button for the next game is in view.
  const done = memoryDone(game);
  const size = done ? 42 : small ? 46 : 58;
  return (
    <View style={[styles.grid, lineStyle(lang)]}>
      {cards.map((picture, position) => {
        // Compares positions, not pictures, since each picture lies on the table twice. A matched
        // card has left `open`, so `up` has to ask for both.
        const found = matched.includes(position);
        const up = found || open.includes(position);
        // The label of a face-down card gives only its place, so that a screen reader does not
        // reveal the picture. Position 2 with picture 4 reads "3" and, once turned up, "3 · 5". An
        // open card can still be pressed, but `flip` then returns the state unchanged.
        return (
          <Press
            key={position}
            aria-label={up ? `${position + 1} · ${picture + 1}` : String(position + 1)}
            aria-selected={up}
            disabled={found}
            onPress={() => onFlip(position)}
            role="button"
            style={({ pressed }) => [
              styles.card,
              small ? styles.quarter : styles.third,
              done && styles.low,
              up && styles.up,
              found && styles.found,
              pressed && !up && styles.pressed,
            ]}
          >
            {up ? (
              <Image
                source={memoryDeckImages(deck, picture)}
                style={{
                  width: size,
                  height: size,
                  borderRadius: memoryDeckRound(deck) ? size / 2 : 12,
                }}
              />
            ) : (
              <Image source={icons['ui-cards']} style={styles.back} />
            )}
          </Press>
        );
      })}
    </View>
  );
}

/**
 * The card lists its styles so that later ones win: `low` replaces the height of 98 or 78 but
 * keeps the width, and `found` changes the border of `up` but keeps its background.
 */
const styles = StyleSheet.create({
  grid: {
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 8,
  },
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: hues.dusk,
  },
  third: { width: '31%', height: 98 },
  quarter: { width: '22%', height: 78 },
  low: { height: 60 },
  up: { borderColor: hues.ivory, backgroundColor: '#C9F7EA' },
  found: { borderColor: hues.jade },
  pressed: { backgroundColor: '#2A3278' },
  back: { width: 36, height: 36, borderRadius: 9, opacity: 0.8 },
});
