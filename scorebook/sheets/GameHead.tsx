/*
 * Sets a game's icon beside two stacked texts. The caller passes both texts ready made, so the
 * component only looks up the picture, through the table of icon names, and lays out the row for
 * the language.
 */
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { SheetGame } from '@/contracts/results';
import { rowOf } from '@/games/kit/ink';
import { SheetText, SheetTitle } from '@/games/kit/notebook';
import { icons } from '@/packages/ui/pictures';

import { SHEET_GAME_ICONS } from './game-icons';

type GameHeadProps = { lang: Locale; game: SheetGame; title: string; line: string };

/** The top of a card about a game: its icon, with a title and a line of details. */
export function GameHead({ lang, game, title, line }: GameHeadProps) {
  return (
    <View style={[styles.head, rowOf(lang)]}>
      <Image source={icons[SHEET_GAME_ICONS[game]]} style={styles.icon} />
      <View style={styles.words}>
        <SheetTitle lang={lang} size={17}>
          {title}
        </SheetTitle>
        <SheetText lang={lang}>{line}</SheetText>
      </View>
    </View>
  );
}

/**
 * The texts take whatever width the 44-point icon and the gap of 10 leave over.
 */
const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 10 },
  icon: { width: 44, height: 44 },
  words: { flex: 1 },
});
