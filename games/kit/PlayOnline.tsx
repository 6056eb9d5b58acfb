import type { Locale } from '@/contracts/locales';
import { QuietAction } from '@/packages/ui/QuietAction';
import { roomCopy } from '@/words/room';

type PlayOnlineProps = {
  lang: Locale;
  disabled?: boolean;
  /** Missing where the game cannot be played online. */
  onPress: (() => void) | undefined;
  testID?: string;
};

/**
 * Leads from a game on one phone to an online table. It is quiet, because people who read little
 * press the brightest button, and would then sit alone at a table without having invited friends.
 */
export function PlayOnline({ lang, onPress, ...button }: PlayOnlineProps) {
  if (!onPress) return null;
  return (
    <QuietAction {...button} lang={lang} onPress={onPress}>
      {roomCopy[lang].remote}
    </QuietAction>
  );
}
