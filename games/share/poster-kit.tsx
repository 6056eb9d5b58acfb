import { createContext, type PropsWithChildren, useContext } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
} from 'react-native';

import { webHost } from '@/contracts/web-hosts';
import { Avatar } from '@/packages/ui/Avatar';
import { fonts, hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { settings } from '@/platform/settings';

/**
 * The width at which all posters are drawn. `Poster` then scales the drawing to the width on the
 * screen.
 */
export const POSTER_WIDTH = 540;
export const posterHeight = (story: boolean) => (story ? 960 : POSTER_WIDTH);

export const POSTER_INK = {
  navy: hues.midnight,
  cream: hues.ivory,
  gold: hues.straw,
  mint: hues.jade,
  coral: hues.coral,
  box: '#171D4DEB',
} as const;

type PosterImages = { onLoad: (key: string) => void; onError: () => void };

export const PosterImagesContext = createContext<PosterImages>({
  onLoad: () => undefined,
  onError: () => undefined,
});

type PosterImageProps = {
  /**
   * Identifies the image, so that it counts only once even if it reports several times that it has
   * loaded.
   */
  name: string;
  source: ImageSourcePropType;
  style: StyleProp<ImageStyle>;
};

export function PosterImage({ name, source, style }: PosterImageProps) {
  return <Image source={source} style={style} {...useReports(name)} />;
}

function useReports(name: string) {
  const { onLoad, onError } = useContext(PosterImagesContext);
  return { onLoad: () => onLoad(name), onError };
}

type PosterFaceProps = {
  name: string;
  avatarId: number;
  size: number;
  ring?: string;
  ringWidth?: number;
};

export function PosterFace({ name, avatarId, size, ring, ringWidth = 2 }: PosterFaceProps) {
  return (
    <Avatar
      id={avatarId}
      size={size}
      style={ring !== undefined && { borderWidth: ringWidth, borderColor: ring }}
      {...useReports(name)}
    />
  );
}

type PosterTextProps = PropsWithChildren<{ size: number; style?: StyleProp<TextStyle> }>;

export function PosterText({ size, style, children }: PosterTextProps) {
  return (
    <Text
      allowFontScaling={false}
      numberOfLines={2}
      style={[styles.text, { fontSize: size, lineHeight: size * 1.3 }, style]}
    >
      {children}
    </Text>
  );
}

/** A line of less importance, through which the picture behind it shines a little. */
export function FaintText(props: PosterTextProps) {
  return (
    <View needsOffscreenAlphaCompositing style={styles.faint}>
      <PosterText {...props} />
    </View>
  );
}

/**
 * Returns the size, at most `largest`, at which a text stays on one line: on average, a letter is at
 * most half as wide as it is high.
 */
export function lineSize(text: string, width: number, largest: number): number {
  const letters = text.replace(/\p{Cf}/gu, '').length;
  return Math.min(largest, (2 * width) / letters);
}

/** The web address at which people find the app. */
export function WebHost({ size, style }: { size: number; style?: StyleProp<TextStyle> }) {
  return (
    <PosterText size={size} style={[styles.link, style]}>
      {webHost(settings.webOrigin)}
    </PosterText>
  );
}

const styles = StyleSheet.create({
  text: { fontFamily: fonts.bold, color: POSTER_INK.cream, textAlign: 'center' },
  // Android cuts off what reaches out of a half transparent view: the dots below the last line.
  faint: { marginBottom: -6, paddingBottom: 6, opacity: 0.8 },
  link: { writingDirection: 'ltr' },
});
