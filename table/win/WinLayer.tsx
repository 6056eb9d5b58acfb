import { useCallback } from 'react';

import type { Locale } from '@/contracts/locales';
import type { TableGeometry } from '@/table/geometry';
import { useTableTheme } from '@/table/themes/ThemeProvider';
import { seatFace } from '@/table/trick/trick-size';
import type { TrickWin } from '@/table/trick/use-trick';

import { derbyShoutSpot } from './burst';
import { DerbyShout } from './DerbyShout';
import { TrickWinFx } from './TrickWinFx';

type WinLayerProps = {
  win: TrickWin;
  geometry: TableGeometry;
  narrowSides: boolean;
  lang: Locale;
  /** Whether the derby theme may show its shout; false during the table's intro. */
  shout: boolean;
  onDone: (key: string) => void;
};

/** Celebrates a won trick at its winner's seat. */
export function WinLayer({ win, geometry, narrowSides, lang, shout, onDone }: WinLayerProps) {
  const theme = useTableTheme();
  const { key, place, delay } = win;
  const done = useCallback(() => onDone(key), [onDone, key]);
  const { x, y } = seatFace(place, geometry, narrowSides);
  const box = theme.id === 'derby' && shout ? derbyShoutSpot(place, geometry.box) : null;
  return (
    <>
      {box && <DerbyShout box={box} glow={theme.accent} lang={lang} />}
      <TrickWinFx
        delay={delay}
        effect={theme.win}
        // It waits anew if the trick is taken earlier than expected.
        key={delay}
        onDone={done}
        // Computed from the trick, so that its burst looks the same on every phone.
        seed={key.length * 7919 + 4}
        trail={theme.trail}
        x={x}
        y={y}
      />
    </>
  );
}
