import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK, rowOf } from '@/games/kit/ink';
import { signedNumber } from '@/packages/ui/numbers';
import { Press } from '@/packages/ui/Press';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { nameFit, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { moveFocusInto } from '@/platform/kept-focus';
import type { EntryAction } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import { parseKeypad } from '@/scorebook/number/keypad';
import { NumberPad } from '@/scorebook/number/NumberPad';
import { Score, scoreHeight } from '@/scorebook/number/Score';
import { scoreCopy } from '@/words/score/score-copy';

type PointsEditorProps = {
  lang: Locale;
  entry: RoundEntryState;
  onAction: (action: EntryAction) => void;
  /** How many sides have points of their own. */
  sides: number;
  label: (side: number) => string;
  /** The only sides that may be edited; null for all except those in `fixed`. */
  only?: number[] | null;
  /** Sides that may not be edited. */
  fixed?: number[];
  /** Whether the game has no points below zero. */
  unsigned?: boolean;
};

/** Lets the players type the points of each side on the number pad. */
export function PointsEditor({
  lang,
  entry,
  onAction,
  sides,
  label,
  only = null,
  fixed = [],
  unsigned = false,
}: PointsEditorProps) {
  const points = 'points' in entry ? entry.points : [];
  const isOpen = (side: number) => (only?.includes(side) ?? true) && !fixed.includes(side);
  const all = Array.from({ length: sides }, (_, side) => side);
  const missing = all.filter((side) => isOpen(side) && points[side] === null);

  const [selected, setSelected] = useState(missing.at(0));
  const [text, setText] = useState('');
  /** Counts how often a side was selected. */
  const [turn, setTurn] = useState(0);
  const isTyping = selected !== undefined && isOpen(selected);
  // An empty pad means zero, so a second press on "Done" would give the next player no points.
  useTapGuard('same-answer', `player ${selected}`);

  // The last "Done" closes the pad. The next control may be the one that drops the typed points.
  const wasTyping = useRef(isTyping);
  useEffect(() => {
    if (wasTyping.current && !isTyping) moveFocusInto('record-round');
    wasTyping.current = isTyping;
  }, [isTyping]);

  const select = (side: number | undefined) => {
    setSelected(side);
    setTurn(turn + 1);
    setText(String((side === undefined ? null : points[side]) ?? ''));
  };

  return (
    <View style={styles.editor}>
      <View style={[styles.tiles, rowOf(lang)]}>
        {all.map((side) => (
          <PointsTile
            key={side}
            isDense={sides > MAX_LARGE_TILES}
            isOpen={isOpen(side)}
            label={label(side)}
            lang={lang}
            on={isTyping && side === selected}
            onPress={() => select(side)}
            side={side}
            value={points[side]}
          />
        ))}
      </View>
      {isTyping && (
        <ScrollIntoView step={selected}>
          <NumberPad
            label={label(selected)}
            lang={lang}
            onDone={(value) => {
              onAction({ type: 'points', side: selected, value });
              select(missing.find((side) => side !== selected));
            }}
            onText={(next) => {
              const value = parseKeypad(next);
              setText(next);
              if (value !== null) onAction({ type: 'points', side: selected, value });
            }}
            text={text}
            turn={turn}
            unsigned={unsigned}
          />
        </ScrollIntoView>
      )}
    </View>
  );
}

/**
 * With more tiles than this, the tiles are less tall, so that the number pad still fits on the
 * screen.
 */
const MAX_LARGE_TILES = 4;

type PointsTileProps = {
  lang: Locale;
  side: number;
  label: string;
  value: number | null;
  isOpen: boolean;
  isDense: boolean;
  on: boolean;
  onPress: () => void;
};

function PointsTile({ lang, side, label, value, isOpen, isDense, on, onPress }: PointsTileProps) {
  const size = isDense ? 18 : 26;
  const spoken = value === null ? label : `${label} ${signedNumber(value)}`;
  return (
    <Press
      aria-label={spoken}
      aria-selected={on}
      disabled={!isOpen}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.tile,
        isDense && styles.dense,
        on && styles.on,
        { opacity: isOpen ? (pressed ? 0.75 : 1) : 0.5 },
      ]}
      testID={`points-${side}`}
    >
      <Text {...nameFit} numberOfLines={2} style={[font.strong, alignOf(lang), styles.label]}>
        {label}
      </Text>
      {value !== null ? (
        <Score signed size={size} style={styles.value} value={value} />
      ) : isOpen ? (
        <Text
          {...nameLineFit}
          // As high as the number that will replace this text, so that the pad below does not move.
          style={[font.text, styles.hint, { lineHeight: scoreHeight(size) }]}
        >
          {scoreCopy[lang].tapToType}
        </Text>
      ) : (
        <Score size={size} style={styles.value} value={0} />
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 12 },
  tiles: { flexWrap: 'wrap', gap: 8 },
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    minHeight: 84,
    justifyContent: 'center',
    gap: 2,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: '#FFFFFF26',
    backgroundColor: INK.panel,
  },
  dense: { minHeight: 56, gap: 0, paddingVertical: 3 },
  on: { borderColor: INK.mint, boxShadow: `0 0 18px ${INK.mint}55` },
  label: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
  value: { textAlign: 'center' },
  hint: { fontSize: 12, textAlign: 'center', color: INK.faint },
});
