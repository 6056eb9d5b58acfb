import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ALL_FACES } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { Avatar } from '@/packages/ui/Avatar';
import { Dialog } from '@/packages/ui/Dialog';
import { palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { useNextField } from '@/packages/ui/return-key';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import { PlayerFace, useGameFaces } from './GameIdentity';
import { gameStyles } from './styles';
import { GameButton, GameInput, GameText } from './ui';

const pickerWords: Record<Locale, { face: string; close: string }> = {
  ar: { face: 'الوجه', close: 'إغلاق' },
  en: { face: 'Avatar', close: 'Close' },
  nl: { face: 'Avatar', close: 'Sluiten' },
  de: { face: 'Avatar', close: 'Schließen' },
  fr: { face: 'Avatar', close: 'Fermer' },
};

type GameRosterProps = {
  lang: Locale;
  names: readonly string[];
  onChange: (names: string[]) => void;
  min?: number;
  max?: number;
  /**
   * The name of the rows if they stand for teams. A team's face does not change with the typed
   * name.
   */
  label?: string;
  /**
   * The game's own words. With them, each player has a button to be removed; otherwise only the
   * last player can be removed.
   */
  own?: { player: string; add: string; remove: string };
};

/** Who plays on this phone: a name and a face for each seat. */
export function GameRoster({
  lang,
  names,
  onChange,
  min = 2,
  max = 8,
  label,
  own,
}: GameRosterProps) {
  const { faces, setFace, suggest, reset, remove: removeFace } = useGameFaces();
  const [open, setOpen] = useState<number | null>(null);
  const returnKey = useNextField(names.length);
  const words = own ?? partyCopy[lang];
  const picker = pickerWords[lang];
  const rtl = isRtl(lang);

  // The list may already contain names, for example from the previous game, but each visit to a
  // game begins with new faces.
  const suggestFaces = useEffectEvent(() => {
    if (!label) names.forEach((name, seat) => name && suggest(seat, name));
  });
  useLayoutEffect(() => suggestFaces(), []);

  const rename = (seat: number, name: string) => {
    if (!label) suggest(seat, name);
    onChange(names.map((old, index) => (index === seat ? name : old)));
  };
  const add = () => {
    reset(names.length);
    onChange([...names, '']);
  };

  return (
    <View style={styles.roster}>
      {names.map((name, seat) => {
        const row = `${label ?? words.player} ${seat + 1}`;
        return (
          // The key is the seat, because names change while they are typed.
          <View key={seat} style={[gameStyles.row, lineStyle(lang), styles.seat]}>
            <Press
              role="button"
              aria-label={`${picker.face} · ${row}`}
              onPress={() => setOpen(seat)}
            >
              <PlayerFace index={seat} size={44} />
            </Press>
            <View style={styles.name}>
              <GameInput
                inline
                label={row}
                // Typing replaces the old name, as after the Tab key in a browser.
                returnKey={{ ...returnKey(seat), selectTextOnFocus: true }}
                onChangeText={(text) => rename(seat, text)}
                rtl={rtl}
                value={name}
              />
            </View>
            {own && names.length > min && (
              <Press
                role="button"
                aria-label={`${own.remove} ${name || row}`}
                onPress={() => {
                  removeFace(seat);
                  onChange(names.filter((_, index) => index !== seat));
                }}
                style={styles.remove}
              >
                <Text style={gameStyles.label}>×</Text>
              </Press>
            )}
          </View>
        );
      })}
      {/* The button that starts the game may lie below a small screen. These are quiet, or players who
          don't read would take the brightest one in sight for it. */}
      {max > min && (
        <View style={[styles.buttons, lineStyle(lang)]}>
          {names.length < max && (
            <View style={styles.button}>
              <QuietAction fills lang={lang} onPress={add}>
                {words.add}
              </QuietAction>
            </View>
          )}
          {!own && names.length > min && (
            <View style={styles.button}>
              <QuietAction fills lang={lang} onPress={() => onChange(names.slice(0, -1))}>
                {words.remove}
              </QuietAction>
            </View>
          )}
        </View>
      )}

      <Dialog name={picker.face} onClose={() => setOpen(null)} visible={open !== null}>
        <GameText rtl={rtl} title>
          {picker.face}
        </GameText>
        <ScrollArea
          aria-label={picker.face}
          contentContainerStyle={[styles.faces, lineStyle(lang)]}
          role="radiogroup"
        >
          {ALL_FACES.map((_, face) => {
            const checked = open !== null && faces[open] === face;
            return (
              <Press
                key={face}
                role="radio"
                aria-checked={checked}
                aria-label={`${picker.face} ${face + 1}`}
                onPress={() => {
                  if (open !== null) setFace(open, face);
                  setOpen(null);
                }}
                style={[styles.ring, checked && styles.checkedRing]}
              >
                <Avatar index={face} size={44} />
              </Press>
            );
          })}
        </ScrollArea>
        <GameButton onPress={() => setOpen(null)} secondary>
          {picker.close}
        </GameButton>
      </Dialog>
    </View>
  );
}

const styles = StyleSheet.create({
  // Low and narrow, so that eight players and the button below them fit on a phone's screen, and
  // long names beside their labels.
  roster: { gap: 8 },
  seat: { gap: 8 },
  name: { flex: 1 },
  buttons: { gap: 8 },
  button: { flex: 1 },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  // So narrow that five stand in a row on common phones. With four, eight whole rows filled the
  // dialog there, as if no more faces followed.
  faces: { flexWrap: 'wrap', justifyContent: 'center', gap: 4 },
  ring: { padding: 2, borderRadius: 26, borderWidth: 2, borderColor: 'transparent' },
  checkedRing: { borderColor: palette.mint },
});
