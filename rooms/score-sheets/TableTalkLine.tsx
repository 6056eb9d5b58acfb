/*
 * Shows the latest remark from a talk channel as a face and a line of text. It draws nothing while
 * there is no remark or when the remark is of a kind the page did not ask for, so it can be placed
 * on a page unconditionally.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts } from '@/packages/ui/palette';
import { colon, isolate, lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import type { TalkChannel } from '@/table/talk/channel';
import type { TalkSaid } from '@/table/talk/table-talk';
import { useTalkSaid } from '@/table/talk/use-table-talk';

import { Face } from './Face';

/**
 * `nameOf` and `faceOf` are asked only for the seat that speaks. `kinds` selects which remarks fit
 * the page.
 */
type TableTalkLineProps = {
  channel?: TalkChannel | null;
  kinds: ReadonlySet<TalkSaid['kind']>;
  nameOf: (seat: number) => string;
  faceOf: (seat: number) => number | undefined;
  lang: Locale;
  testID?: string;
};

/**
 * Counted in Unicode code points; the rest of the name is cut off without an ellipsis.
 */
const LONGEST_NAME = 10;

/** Shows what a computer player says on a page without a table, such as the result of a game. */
export function TableTalkLine({
  channel,
  kinds,
  nameOf,
  faceOf,
  lang,
  testID,
}: TableTalkLineProps) {
  const said = useTalkSaid(channel);
  // Comes after the hook, which has to run on every render.
  if (!said || !kinds.has(said.kind)) return null;
  const { seat, text, accessibilityText } = said;
  // `Array.from` splits by code point, so that an emoji stored as two units is not cut in half, as
  // `slice` on the string could do. The spoken label keeps the full name.
  const name = Array.from(nameOf(seat)).slice(0, LONGEST_NAME).join('');
  return (
    <View
      accessible
      aria-label={`${nameOf(seat)}: ${accessibilityText}`}
      role="img"
      style={[styles.line, lineStyle(lang)]}
      testID={testID}
    >
      <Face id={faceOf(seat)} ring={TABLE.mint} size={28} />
      <Text {...nameLineFit} numberOfLines={2} style={[styles.text, textStyle(lang)]}>
        {`${isolate(name)}${colon(lang)}${text}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { alignItems: 'center', gap: 8 },
  text: { flex: 1, fontFamily: fonts.text, fontSize: 13, lineHeight: 20, color: TABLE.cream },
});
