import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Locale } from '@/contracts/locales';

import { DominoBoard } from './DominoBoard';
import { DominoSeats } from './DominoSeats';
import { MatchScore } from './MatchScore';
import { RecentPlays } from './RecentPlays';
import type { DominoSnapshot } from './record';

type DominoTableProps = {
  saved: DominoSnapshot;
  lang: Locale;
  /**
   * Whether the tiles of the player to move are shown; everything then has to fit on one screen.
   */
  open: boolean;
  /** The tiles of the player to move, or the panel that is shown in their place. */
  children: ReactNode;
};

/** A hand in progress, from the score at the top to the tiles of the player to move. */
export function DominoTable({ saved, lang, open, children }: DominoTableProps) {
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { game, match } = saved;
  const room = Math.max(560, Math.floor(height - top - bottom) - 52 - 54);
  const board = <DominoBoard compact={open} game={game} lang={lang} />;
  const recent = <RecentPlays game={game} lang={lang} />;
  return (
    <View style={[{ gap: 8 }, open && { minHeight: room }]}>
      {match && <MatchScore game={game} lang={lang} match={match} />}
      <DominoSeats lang={lang} saved={saved} />
      {open ? recent : board}
      {open ? board : recent}
      {children}
    </View>
  );
}
