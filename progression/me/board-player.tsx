/*
 * Draws a player of the board, as a name and as a face, for every list that shows one. Both parts
 * take the name from `boardName`, so a player without one appears under the same title everywhere.
 */
import { type StyleProp, StyleSheet, View } from 'react-native';

import { avatarIndexFromId } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { type FittedStyle, Text } from '@/packages/ui/text-views';
import type { RankedEntry } from '@/progression/board';
import { Face } from '@/progression/kit/Face';
import { levelStyles } from '@/progression/kit/looks';
import { levelWords } from '@/progression/level-copy';
import { levelTitle } from '@/progression/words';

/** Returns the player's name or, without one, the title of their level. */
export function boardName({ name, level }: RankedEntry, lang: Locale): string {
  // `||` and not `??`, so that an empty name is replaced too.
  return name || levelTitle(level, lang);
}

type BoardNameProps = { lang: Locale; entry: RankedEntry; style: StyleProp<FittedStyle> };

/**
 * The name and "(you)" are separate texts, so that "(you)" always follows, whatever the script of
 * the name.
 */
export function BoardName({ lang, entry, style }: BoardNameProps) {
  // Only the name can shrink. A long one gives way, and "(you)" keeps its full width beside it.
  return (
    <View style={[styles.line, lineStyle(lang)]}>
      <Text {...nameFit} style={[styles.name, style]}>
        {boardName(entry, lang)}
      </Text>
      {entry.self && <Text style={levelStyles.tiny}>{levelWords(lang).you}</Text>}
    </View>
  );
}

type BoardFaceProps = { lang: Locale; entry: RankedEntry; ring: string; size: number };

export function BoardFace({ lang, entry, ring, size }: BoardFaceProps) {
  const { avatarId } = entry;
  // Without an avatar there is no id to look up, so `null` goes on to `Face` as it is.
  const avatar = avatarId === null ? null : avatarIndexFromId(avatarId);
  return <Face avatar={avatar} name={boardName(entry, lang)} ring={ring} size={size} />;
}

const styles = StyleSheet.create({
  line: { maxWidth: '100%', alignItems: 'baseline', gap: 4 },
  name: { flexShrink: 1 },
});
