import { StyleSheet, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { encode } from 'uqr';

import { hues } from '@/packages/ui/palette';

const QUIET_ZONE = 4;

/** The latest code, as a page draws it several times, and a cheap phone needs a second to compute it. */
let latest = { url: '', side: 0, path: '' };

/** Returns the path of the code's dark modules, and how many modules its side has with its margins. */
function codeOf(url: string) {
  if (url === latest.url) return latest;
  const { data } = encode(url, { ecc: 'M', border: 0 });
  const modules = data.flatMap((row, y) =>
    row.flatMap((dark, x) => (dark ? `M${x + QUIET_ZONE} ${y + QUIET_ZONE}h1v1h-1z` : [])),
  );
  latest = { url, side: data.length + 2 * QUIET_ZONE, path: modules.join('') };
  return latest;
}

type QrProps = {
  url: string;
  size: number;
  /** Whether to leave the place of the code empty, because the link does not exist yet. */
  preview?: boolean;
};

export function Qr({ url, size, preview = false }: QrProps) {
  if (preview) {
    return (
      <View style={[styles.preview, { width: size, height: size, borderRadius: size / 10 }]} />
    );
  }
  const { side, path } = codeOf(url);
  return (
    <Svg height={size} viewBox={`0 0 ${side} ${side}`} width={size}>
      <Rect fill={hues.ivory} height={side} width={side} />
      <Path d={path} fill={hues.midnight} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  preview: {
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: hues.foam,
    backgroundColor: `${hues.midnight}99`,
  },
});
