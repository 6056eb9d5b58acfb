/*
 * Pairs a sample of one part of a set with its label and text. The tile handles size, wording and
 * accessibility, and `Swatch` chooses the sample by `part`, taking its colours and images from the
 * set's theme. Samples are drawn for a box of 50 × 42, which clips whatever goes beyond it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { PartIcon } from '@/gallery/glyphs';
import type { SetPart } from '@/gallery/set-parts';
import { shopWords } from '@/gallery/shop-copy';
import { labelStyle as letters, proseStyle, titleStyle } from '@/gallery/text-styles';
import { FramedGradient } from '@/packages/ui/FramedGradient';
import { labelFit, lineStyle, textStyle, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { CardFace } from '@/table/cards/CardFace';
import { themeImages } from '@/table/themes/art';
import { TableThemeOverride } from '@/table/themes/ThemeProvider';
import { TABLE_THEMES } from '@/table/themes/themes';

import { CardBack } from './CardBack';

type SwatchProps = { id: TableThemeId; part: SetPart; lang: Locale };
type PartTileProps = SwatchProps & {
  label: string;
  text: string;
  /** Whether the tile takes the whole row instead of half of it. */
  full: boolean;
};

/** One part of a set, with a small sample and a short description. */
export function PartTile({ id, part, label, text, lang, full }: PartTileProps) {
  // The tile is one element for screen readers, with label and text joined, so the sample needs no
  // description. Two tiles of 48.5% leave 3% of the row for the gap between them.
  return (
    <View
      accessible
      aria-label={`${label}: ${text}`}
      role="img"
      style={[styles.tile, lineStyle(lang), { width: full ? '100%' : '48.5%' }]}
    >
      <View style={styles.box}>
        <Swatch id={id} lang={lang} part={part} />
      </View>
      <View style={styles.words}>
        <Text {...labelFit(label)} style={[titleStyle(13), textStyle(lang)]}>
          {label}
        </Text>
        <Text
          maxFontSizeMultiplier={wordScale(text, 11)}
          style={[proseStyle(10.5), textStyle(lang)]}
        >
          {text}
        </Text>
      </View>
    </View>
  );
}

/**
 * Covers every value of `SetPart` without a default. A part added to `SET_PARTS` needs a case
 * here, or its box stays empty.
 */
function Swatch({ id, part, lang }: SwatchProps) {
  const { felt, rim, plate, room, accent, trail } = TABLE_THEMES[id];
  switch (part) {
    // A tiny table: the first and third tint of the felt, with the second rim colour as its
    // border.
    case 'felt':
      return (
        <FramedGradient
          colors={[felt.tint[0], felt.tint[2]]}
          locations={[0.3, 1]}
          style={[styles.oval, { borderWidth: 2.5, borderColor: rim.colors[1] }]}
        />
      );
    // The hole lies 5 pixels inside the oval of 40 × 28, so it covers 30 × 18 and leaves a ring of
    // the rim's gradient around it.
    case 'rim':
      return (
        <LinearGradient colors={rim.colors} style={styles.oval}>
          <View style={[styles.hole, { borderColor: rim.trim }]} />
        </LinearGradient>
      );
    // The image has exactly the size of the box and is cropped to fill it.
    case 'room':
      return <Image resizeMode="cover" source={themeImages[room.image]} style={styles.room} />;
    case 'back':
      return <CardBack id={id} w={26} />;
    // The override shows the face of this set even if the player uses another. At 26 × 36, the
    // card is as large as the sample of the back, whose height is 1.4 × 26 = 36.4, rounded.
    case 'face':
      return (
        <TableThemeOverride id={id}>
          <CardFace h={36} rank={13} size="mini" suit="hearts" w={26} />
        </TableThemeOverride>
      );
    // The seat name and the score are only examples that show the plate's two text colours. Font
    // scaling is off because the box cannot grow with the letters.
    case 'plate':
      return (
        <LinearGradient colors={plate.bg} style={styles.plate}>
          <Text allowFontScaling={false} style={[letters(9), { color: plate.text }]}>
            {shopWords[lang].seats[0]}
          </Text>
          <Text allowFontScaling={false} style={[titleStyle(9), { color: plate.score }]}>
            12
          </Text>
        </LinearGradient>
      );
    // These two parts are effects without a still sample, so an icon stands for them: in the
    // trail's colour for the win, in the accent colour for the ambience.
    case 'ambience':
    case 'win':
      return <PartIcon color={part === 'win' ? trail : accent} part={part} size={20} />;
  }
}

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    gap: 8,
    padding: 7,
    borderRadius: 14,
    backgroundColor: '#FFFFFF0D',
  },
  box: {
    width: 50,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: '#0A0C28',
    overflow: 'hidden',
  },
  words: { flex: 1 },
  oval: { width: 40, height: 28, borderRadius: 20 },
  hole: {
    ...StyleSheet.absoluteFill,
    margin: 5,
    borderWidth: 1.2,
    borderRadius: 15,
    backgroundColor: '#070920',
  },
  room: { width: 50, height: 42 },
  plate: {
    minHeight: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    borderRadius: 10,
  },
});
