/*
 * Shows the rules of the table's game as a column of text lines. Colour cards get a list built
 * from the table's own settings, while the other games get one ready-made text each. Guests at a
 * colour-card table also see a muted line saying that the rules come from the host.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { fonts } from '@/packages/ui/palette';
import { colon, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { colorCardsCopy } from '@/rooms/colors/copy';
import { rulesText } from '@/rooms/colors/say';
import { COLOR_DEFAULT_TABLE } from '@/rooms/colors/settings';
import { isHost } from '@/rooms/room-view/is-host';
import { TABLE } from '@/table/look';
import { lobbyCopy } from '@/words/lobby';

import { pairedTable } from './chairs';

/** How the game of this table is played, with the rules that its host chose. */
export function LobbyRules({ room, lang }: { room: RoomView; lang: Locale }) {
  const { rulesTrixPairs, rulesTrixSolo, rulesTarneeb } = lobbyCopy[lang];
  // Matters only for "trix", which has separate texts for pairs and for single players.
  const trixRules = pairedTable(room) ? rulesTrixPairs : rulesTrixSolo;
  // Any game other than "color-cards" and "trix" ends up with the Tarneeb text, so a new game
  // needs a branch of its own here.
  const lines =
    room.game === 'color-cards'
      ? colorRules(room, lang)
      : [room.game === 'trix' ? trixRules : rulesTarneeb];
  // Each line is its own React key, so no two lines may be equal.
  return (
    <View style={styles.rules}>
      {lines.map((line) => (
        <Text key={line} style={[styles.line, textStyle(lang)]}>
          {line}
        </Text>
      ))}
      {room.game === 'color-cards' && !isHost(room) && (
        <Text style={[styles.line, styles.muted, textStyle(lang)]}>
          {colorCardsCopy[lang].rulesFromHost}
        </Text>
      )}
    </View>
  );
}

/**
 * Builds the list in reading order: an opening line, the lines for the rules, then the level of
 * the computer players.
 */
function colorRules(room: RoomView, lang: Locale): string[] {
  // A room without a stored colour table is described by the defaults. Any level other than
  // "expert" reads as normal.
  const { rules, bots } = room.colorTable ?? COLOR_DEFAULT_TABLE;
  const words = colorCardsCopy[lang];
  return [
    words.lobbyRules,
    ...rulesText(lang, rules),
    `• ${words.bots}${colon(lang)}${bots === 'expert' ? words.botsExpert : words.botsNormal}`,
  ];
}

const styles = StyleSheet.create({
  rules: { gap: 8 },
  line: { fontFamily: fonts.text, fontSize: 14, lineHeight: 24, color: TABLE.cream },
  muted: { color: TABLE.muted },
});
