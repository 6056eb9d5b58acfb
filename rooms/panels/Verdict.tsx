import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import type { Locale } from '@/contracts/locales';
import { hues } from '@/packages/ui/palette';

import { quizCopy } from './quiz-copy';

/** Returns the colour that marks a player's answer as right or wrong. */
export const verdictInk = (right: boolean): string => (right ? hues.jade : hues.salmon);

export const verdictWord = (lang: Locale, right: boolean): string =>
  quizCopy[lang][right ? 'right' : 'wrong'];

/** A tick or a cross, which tells right from wrong even without the colours. */
export function Verdict({ right, lang }: { right: boolean; lang: Locale }) {
  return (
    <View accessible aria-label={verdictWord(lang, right)} role="img">
      <Svg height={20} viewBox="0 0 20 20" width={20}>
        <Path
          d={right ? 'M3 11l5 5L17 5' : 'M4 4l12 12M16 4L4 16'}
          fill="none"
          stroke={verdictInk(right)}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeWidth={3}
        />
      </Svg>
    </View>
  );
}
