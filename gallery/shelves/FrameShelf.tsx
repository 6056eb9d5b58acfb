/*
 * Draws one tile for each frame colour, with the player's own picture inside the frame, its name
 * and a tag. A colour string is all that identifies a frame: it is the React key, the tint of the
 * border and glow, and what is compared with the player's profile. The tiles only display; they
 * have no press handler.
 */
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import { shelfColumns } from '@/gallery/shelf-layout';
import { storeWords } from '@/gallery/store-copy';
import { proseStyle, titleStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { nameFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { Face } from '@/progression/kit/Face';
import { TABLE } from '@/table/look';

import { type ItemProps, Shelf } from './Shelf';
import { Tag } from './Tag';

const columns = (width: number) => shelfColumns(width, 'frames');

type FrameShelfProps = ItemProps & { lang: Locale; frames: readonly string[]; me?: DeviceProfile };

/** The coloured frames for a player's picture, each shown around the player's own face. */
export function FrameShelf({ item, lang, frames, me }: FrameShelfProps) {
  const { frameNames, yourFrame, owned, framesNote } = storeWords[lang];
  return (
    <View style={styles.section}>
      <Shelf columns={columns} gap={10} lang={lang} testID="store-frames">
        {(width) =>
          frames.map((ring, index) => {
            // Names are matched to frames by position, so `frameNames` must keep the order of
            // `frames` in every language. A frame beyond the end of the names gets an empty one.
            const name = frameNames[index] ?? '';
            // Without a profile no frame is the current one, so all are tagged as owned and the
            // face gets avatar 0 and an empty name.
            const current = ring === me?.ring;
            const tag = current ? yourFrame : owned;
            // A tile 113.32 wide has a face of 68, the largest size; one 79.99 wide has a face of
            // 55.99.
            const size = Math.min(68, width - 24);
            return (
              <View
                accessible
                aria-label={`${name} · ${tag}`}
                role="img"
                key={ring}
                ref={index === 0 ? item : undefined}
                style={[
                  styles.tile,
                  { width, borderColor: `${ring}55` },
                  current && styles.current,
                ]}
              >
                <View style={{ borderRadius: size / 2, boxShadow: `0 0 18px ${ring}88` }}>
                  <Face avatar={me?.avatar ?? 0} name={me?.name ?? ''} ring={ring} size={size} />
                </View>
                <Text
                  {...nameFit}
                  maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                  style={[titleStyle(13), styles.name]}
                >
                  {name}
                </Text>
                <Tag label={tag} lang={lang} tone={current ? 'current' : 'owned'} />
              </View>
            );
          })
        }
      </Shelf>
      <Text style={[proseStyle(12), textStyle(lang)]}>{framesNote}</Text>
    </View>
  );
}

/**
 * `current` comes after the tile's own border colour in the style list, so gold replaces the
 * frame's tint there.
 */
const styles = StyleSheet.create({
  section: { gap: 12 },
  tile: {
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 2,
    paddingVertical: 14,
    borderWidth: 1,
    borderRadius: 18,
    backgroundColor: '#12153A',
  },
  current: { borderWidth: 2, borderColor: TABLE.gold },
  name: { maxWidth: '100%', textAlign: 'center' },
});
