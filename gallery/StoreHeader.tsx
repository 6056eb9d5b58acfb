/*
 * Draws the top of the store: the title and, if there is a profile, a plate with the player's
 * face, name and level. StoreHeader decides whether there is a plate, and PlayerPlate leaves out
 * the name or the level if it is missing. To a screen reader, the plate is a single element with
 * one label made of the same parts.
 */
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import { Heading } from '@/packages/ui/kit';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { hues } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { Face } from '@/progression/kit/Face';

import { storeWords } from './store-copy';
import { labelStyle, titleStyle as letters } from './text-styles';

type StoreHeaderProps = {
  lang: Locale;
  title: string;
  /**
   * Without a profile there is no plate, and the level is not shown either.
   */
  me?: DeviceProfile;
  /**
   * Null hides the level. It is compared with null and not tested for truth, so a level of 0 would
   * still be shown.
   */
  level: number | null;
};

export function StoreHeader({ lang, title, me, level }: StoreHeaderProps) {
  return (
    <View style={[styles.header, lineStyle(lang)]}>
      <View style={styles.title}>
        <Heading lang={lang} oneLine>
          {title}
        </Heading>
      </View>
      {me && <PlayerPlate lang={lang} level={level} me={me} />}
    </View>
  );
}

type PlayerPlateProps = { lang: Locale; me: DeviceProfile; level: number | null };

function PlayerPlate({ lang, me, level }: PlayerPlateProps) {
  // A name of nothing but spaces counts as no name.
  const name = me.name.trim();
  // A missing part is empty or false and gets filtered out before joining. Sam at level 7 is read
  // as "Sam · Level 7", without a level as "Sam", and without a name as "Level 7".
  const spoken = [name, level !== null && `${storeWords[lang].level} ${level}`];
  return (
    <View
      accessible
      aria-label={spoken.filter(Boolean).join(' · ')}
      role="group"
      style={[styles.plate, lineStyle(lang)]}
    >
      <Face avatar={me.avatar} name={name} ring={me.ring} size={30} />
      {name !== '' && (
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={1}
          style={[labelStyle(13), styles.name]}
        >
          {name}
        </Text>
      )}
      {level === null ? (
        <View style={styles.spacer} />
      ) : (
        <View style={styles.badge}>
          <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[letters(13), styles.level]}>
            {level}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The spacer stands in for the badge when there is no level. With the gap of 7, its width of 4
 * keeps the name 11 further from the plate's rounded end.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 12 },
  title: { flex: 1 },
  plate: {
    alignItems: 'center',
    gap: 7,
    padding: 4,
    borderWidth: 1,
    borderColor: '#FFFFFF24',
    borderRadius: 21,
    backgroundColor: '#171B40',
  },
  name: { maxWidth: 120 },
  spacer: { width: 4 },
  badge: {
    minWidth: 26,
    alignItems: 'center',
    paddingHorizontal: 7,
    borderRadius: 13,
    backgroundColor: hues.saffron,
  },
  level: { color: '#3A2A0C' },
});
