/*
 * Lets a player choose one of all faces from a group of radio buttons. The parent holds the choice
 * and gets the new one through `onFace`.
 */
import { StyleSheet, View } from 'react-native';

import { ALL_FACES } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { scoreCopy } from '@/words/score/score-copy';

type FacePickerProps = { lang: Locale; face: number; onFace: (face: number) => void };

/**
 * A face is its index in `ALL_FACES`, counted from zero, while screen readers hear it counted from
 * one: face 0 is read with the number 1. A number outside the list leaves no face checked.
 */
export function FacePicker({ lang, face, onFace }: FacePickerProps) {
  const copy = scoreCopy[lang];
  return (
    <View aria-label={copy.face} role="radiogroup" style={[styles.faces, rowOf(lang)]}>
      {ALL_FACES.map((_, choice) => (
        <Press
          key={choice}
          aria-checked={choice === face}
          aria-label={`${copy.face} ${choice + 1}`}
          onPress={() => onFace(choice)}
          role="radio"
          testID={`face-${choice}`}
        >
          <SheetFace
            face={choice}
            label=""
            ring={choice === face ? INK.gold : INK.faint}
            size={48}
          />
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  faces: { flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
});
