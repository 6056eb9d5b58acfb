import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';

import { avatarIndexFromId } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { RankedEntry } from '@/progression/board';
import { Face } from '@/progression/kit/Face';
import { levelStyles } from '@/progression/kit/looks';
import { levelWords } from '@/progression/level-words';
import { levelTitle } from '@/progression/words';

/** Who has not given a name goes by their title. */
export function boardName({ name, level }: RankedEntry, lang: Locale): string {
  return name || levelTitle(level, lang);
}

type BoardNameProps = { lang: Locale; entry: RankedEntry; style: StyleProp<TextStyle> };

/** The name runs its own way, and "(you)" follows it in every script. */
export function BoardName({ lang, entry, style }: BoardNameProps) {
  return (
    <View style={[styles.line, lineStyle(lang)]}>
      <Text numberOfLines={1} style={[styles.name, style]}>
        {boardName(entry, lang)}
      </Text>
      {entry.self && <Text style={levelStyles.tiny}>{levelWords(lang).you}</Text>}
    </View>
  );
}

type BoardFaceProps = { lang: Locale; entry: RankedEntry; ring: string; size: number };

export function BoardFace({ lang, entry, ring, size }: BoardFaceProps) {
  const { avatarId } = entry;
  const avatar = avatarId === null ? null : avatarIndexFromId(avatarId);
  return <Face avatar={avatar} name={boardName(entry, lang)} ring={ring} size={size} />;
}

const styles = StyleSheet.create({
  line: { maxWidth: '100%', alignItems: 'baseline', gap: 4 },
  name: { flexShrink: 1 },
});
