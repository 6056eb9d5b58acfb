/*
 * Line icons for the lobby, drawn as SVG on a grid of 24 by 24 units. Each icon hands its shapes
 * to `Glyph`, which sets the size and hides the drawing from screen readers, so the control around
 * it has to say what it means.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { TABLE } from '@/table/look';

/**
 * Shapes inherit `fill="none"` and show only their stroke unless they set a fill, as the bot's
 * eyes do. Strokes scale with the size: at 18, a width of 2.4 is drawn 1.8 wide.
 */
function Glyph({ size, children }: { size: number; children: ReactNode }) {
  return (
    <View aria-hidden>
      <Svg fill="none" height={size} viewBox="0 0 24 24" width={size}>
        {children}
      </Svg>
    </View>
  );
}

/** Stands for a computer player. With `dark`, it is drawn for a bright button. */
export function BotGlyph({ size = 18, dark = false }: { size?: number; dark?: boolean }) {
  const line = { stroke: dark ? TABLE.navy : TABLE.mintDeep, strokeWidth: 2.4 };
  const eyes = dark ? TABLE.navy : TABLE.cream;
  return (
    <Glyph size={size}>
      <Rect {...line} height={12} rx={3} width={18} x={3} y={4} />
      <Circle cx={9.5} cy={10} fill={eyes} r={1.7} />
      <Circle cx={14.5} cy={10} fill={eyes} r={1.7} />
      <Path {...line} d="M12 16v3M8 20h8" strokeLinecap="round" />
    </Glyph>
  );
}

/**
 * The two lines stop about 3 units from the centres of the circles, which is their radius. The
 * circles are hollow, so longer lines would show inside them.
 */
export function ShareGlyph({ size = 16, dark = false }: { size?: number; dark?: boolean }) {
  const line = { stroke: dark ? TABLE.navy : TABLE.mint, strokeWidth: 2.2 };
  return (
    <Glyph size={size}>
      <Path {...line} d="M8.6 10.6 15.4 6.6M8.6 13.4 15.4 17.4" />
      <Circle {...line} cx={18} cy={5} r={3} />
      <Circle {...line} cx={6} cy={12} r={3} />
      <Circle {...line} cx={18} cy={19} r={3} />
    </Glyph>
  );
}

export function SeatGlyph() {
  return (
    <Glyph size={16}>
      <Path
        d="M7 3v11M7 14h10v-3H7M7 14v7M17 14v7"
        stroke={TABLE.cream}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeWidth={2.2}
      />
    </Glyph>
  );
}

export function GearGlyph() {
  return (
    <Glyph size={18}>
      <Circle cx={12} cy={12} r={4.5} stroke={TABLE.mint} strokeWidth={2.2} />
      <Path
        d="M12 2v3M12 19v3M2 12h3M19 12h3M4.9 4.9 7 7M17 17l2.1 2.1M19.1 4.9 17 7M7 17l-2.1 2.1"
        stroke={TABLE.mint}
        strokeLinecap="round"
        strokeWidth={2.2}
      />
    </Glyph>
  );
}
