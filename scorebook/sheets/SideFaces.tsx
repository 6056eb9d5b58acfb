import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { isRtl } from '@/packages/ui/text';

type SideFacesProps = { lang: Locale; faces: readonly number[]; lit: boolean };

/**
 * The faces of up to two players of a side, the second overlapping the first. Screen readers skip
 * them, since the label beside them names the side.
 */
export function SideFaces({ lang, faces, lit }: SideFacesProps) {
  const overlap = isRtl(lang) ? { marginRight: -10 } : { marginLeft: -10 };
  return (
    <View aria-hidden style={rowOf(lang)}>
      {faces.slice(0, 2).map((face, index) => (
        <View key={index} style={index > 0 && overlap}>
          <SheetFace face={face} label="" ring={lit ? INK.gold : INK.faint} size={26} />
        </View>
      ))}
    </View>
  );
}
