import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK } from '@/games/kit/ink';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { leftToRight } from '@/packages/ui/numbers';
import { hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import { scoreCopy } from '@/words/score/score-copy';

import { keypad, PAD_ROWS, padDisplay, type PadKey, parseKeypad } from './keypad';
import { useTwoThumbs } from './two-thumbs';
import { useTypedKeys } from './typed-keys';

type NumberPadProps = {
  lang: Locale;
  /** What the number is for, such as a player's name. */
  label: string;
  text: string;
  /**
   * Must change whenever the pad is given another number, or the same one anew. With a `key` in its
   * place, screen readers would not say whose number it is: they only speak what changes in a view
   * that stays.
   */
  turn?: number;
  onText: (text: string) => void;
  onDone: (value: number) => void;
  /** Leaves out the key for the minus sign. */
  unsigned?: boolean;
  testID?: string;
};

/**
 * Lets the players type a whole number without the phone's keyboard. The first digit replaces a
 * number that was there before. The parent component holds the text.
 */
export function NumberPad({
  lang,
  label,
  text,
  turn = 0,
  onText,
  onDone,
  unsigned = false,
  testID = 'number-pad',
}: NumberPadProps) {
  const copy = scoreCopy[lang];
  const value = parseKeypad(text);
  const shown = padDisplay(text);
  const spoken: Partial<Record<PadKey, string>> = { '±': copy.signKey, '⌫': copy.clearKey };
  const [typed, setTyped] = useState<TypedKeys>({ turn, sign: '' });
  const sign = typed.turn === turn ? typed.sign : '';
  const press = (key: PadKey) => {
    const isDigit = key !== '±' && key !== '⌫';
    onText(keypad(isDigit && sign !== null ? sign : text, key));
    setTyped({ turn, sign: key === '±' && sign !== null ? keypad(sign, key) : null });
  };
  const finish = () => {
    if (value !== null) onDone(value);
  };
  const pad = useRef<View>(null);
  const keys = useRef<View>(null);
  const type = (key: PadKey) => {
    if (!unsigned || key !== '±') press(key);
  };
  useTypedKeys(pad, keys, type, finish);
  const thumbs = useTwoThumbs(keys, type, finish);

  return (
    <View ref={pad} style={styles.panel} testID={testID}>
      <Text style={[font.strong, alignOf(lang), styles.label]}>{label}</Text>
      <LiveRegion
        accessible
        aria-label={`${label} ${shown}`}
        style={[styles.display, value === null && { borderColor: INK.coral }]}
      >
        <Text
          style={[font.number, styles.number, sign !== null && /\d/.test(text) && styles.older]}
          testID={`${testID}-display`}
        >
          {leftToRight(shown)}
        </Text>
      </LiveRegion>
      <View {...thumbs.touches} ref={keys} style={styles.keys}>
        {PAD_ROWS.map((row) => (
          <View key={row.join('')} style={styles.row}>
            {row.map((key) =>
              unsigned && key === '±' ? (
                <View key={key} style={styles.room} />
              ) : (
                <Press
                  key={key}
                  aria-label={spoken[key] ?? key}
                  onPress={() => thumbs.press(key)}
                  role="button"
                  style={({ pressed }) => [
                    styles.key,
                    key in spoken && styles.side,
                    pressed && styles.hit,
                  ]}
                  testID={`${testID}-${KEY_IDS[key] ?? key}`}
                >
                  <Text style={[font.number, styles.keyLabel]}>{key}</Text>
                </Press>
              ),
            )}
          </View>
        ))}
      </View>
      <Press
        aria-label={copy.done}
        disabled={value === null}
        onPress={finish}
        role="button"
        style={({ pressed }) => [
          styles.done,
          { opacity: value === null ? 0.45 : pressed ? 0.75 : 1 },
        ]}
        testID={`${testID}-done`}
      >
        <Text style={[font.title, styles.doneLabel]}>{copy.done}</Text>
      </Press>
    </View>
  );
}

/**
 * `sign` is a minus sign or nothing, as typed since the pad was given its number: the first digit
 * follows it. Null from that digit on, or once the number itself was shortened.
 */
type TypedKeys = { turn: number; sign: string | null };

const KEY_IDS: Partial<Record<PadKey, string>> = { '±': 'sign', '⌫': 'delete' };

const styles = StyleSheet.create({
  panel: {
    gap: 8,
    padding: 12,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    backgroundColor: INK.panel,
  },
  label: { fontSize: 15, lineHeight: 24 },
  display: {
    minHeight: 60,
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: '#FFFFFF2E',
    backgroundColor: hues.abyss,
  },
  number: { fontSize: 34, lineHeight: 46, textAlign: 'center', writingDirection: 'ltr' },
  // Looks like selected text, which the next digit replaces.
  older: { alignSelf: 'center', paddingHorizontal: 6, borderRadius: 8, backgroundColor: '#46509E' },
  keys: { gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  key: {
    flex: 1,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#2C3476',
  },
  side: { backgroundColor: '#20265C' },
  room: { flex: 1 },
  hit: { backgroundColor: '#46509E' },
  keyLabel: { fontSize: 24, lineHeight: 34 },
  done: {
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: INK.mint,
  },
  doneLabel: { fontSize: 18, lineHeight: 27, color: INK.navy },
});
