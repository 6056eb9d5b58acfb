/*
 * Shows all faces as a group of radio buttons in a dialog and reports the one that is pressed. It
 * keeps no state: the parent passes `chosen` and `visible` and has to update both. Choosing a face
 * therefore does not close the dialog by itself.
 */
import { StyleSheet, View } from 'react-native';

import { ALL_FACES } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { cancel } from '@/gatherings/copy/cancel';
import { journeyCopy } from '@/gatherings/copy/journey';
import { Avatar } from '@/packages/ui/Avatar';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, Heading } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { lineStyle } from '@/packages/ui/text';

type AvatarPickerProps = {
  visible: boolean;
  lang: Locale;
  /**
   * Compared with each id in `ALL_FACES`. A number that is not among them leaves every face
   * unchecked.
   */
  chosen: number;
  /**
   * Also called when the face that is already chosen is pressed again.
   */
  onChoose: (avatarId: number) => void;
  onClose: () => void;
};

export function AvatarPicker({ visible, lang, chosen, onChoose, onClose }: AvatarPickerProps) {
  const words = journeyCopy[lang];
  return (
    <Dialog name={words.avatar} onClose={onClose} visible={visible}>
      <Heading lang={lang} small>
        {words.avatar}
      </Heading>
      <ScrollArea style={styles.frame}>
        <View aria-label={words.avatar} role="radiogroup" style={[styles.grid, lineStyle(lang)]}>
          {ALL_FACES.map((id) => (
            <Press
              aria-label={String(id)}
              aria-checked={id === chosen}
              key={id}
              onPress={() => onChoose(id)}
              role="radio"
              style={[styles.face, id === chosen && styles.chosen]}
            >
              <Avatar id={id} size={52} />
            </Press>
          ))}
        </View>
      </ScrollArea>
      <Action lang={lang} onPress={onClose} secondary>
        {cancel[lang]}
      </Action>
    </Dialog>
  );
}

/**
 * Each face has a transparent border of 2, so choosing one changes only a colour and nothing in
 * the grid moves. `frame` may shrink, which leaves room for the heading and the cancel button.
 */
const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  grid: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  face: { borderRadius: 30, borderWidth: 2, borderColor: 'transparent' },
  chosen: { borderColor: palette.mint },
});
