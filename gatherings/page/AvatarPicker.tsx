import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, Heading } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { avatars } from '@/packages/ui/pictures';
import { lineStyle } from '@/packages/ui/text';

import { journeyCopy } from '../copy/journey';

type AvatarPickerProps = {
  visible: boolean;
  lang: Locale;
  chosen: number;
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
      <ScrollView style={styles.frame}>
        <View aria-label={words.avatar} role="radiogroup" style={[styles.grid, lineStyle(lang)]}>
          {avatars.map((picture, index) => (
            <Pressable
              aria-label={String(index + 1)}
              aria-checked={index + 1 === chosen}
              key={index}
              onPress={() => onChoose(index + 1)}
              role="radio"
              style={[styles.face, index + 1 === chosen && styles.chosen]}
            >
              <Image source={picture} style={styles.picture} />
            </Pressable>
          ))}
        </View>
      </ScrollView>
      <Action lang={lang} onPress={onClose} secondary>
        {words.cancel}
      </Action>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  grid: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  face: { borderRadius: 30, borderWidth: 2, borderColor: 'transparent' },
  chosen: { borderColor: palette.mint },
  picture: { width: 52, height: 52, borderRadius: 26 },
});
