import { memo } from 'react';
import { Circle, Defs, G, RadialGradient, Stop } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

export const seatInk = [
  { rim: hues.coral, number: '#151A44' },
  { rim: hues.jade, number: hues.ivory },
] as const;

/** The gradients that fill the checkers of one drawing; `id` must be unique on the page. */
export const CheckerShades = memo(function CheckerShades({ id }: { id: string }) {
  return (
    <Defs>
      <RadialGradient cx="0.36" cy="0.3" id={`${id}seat0`} r="0.8">
        <Stop offset="0" stopColor="#FFFFFF" />
        <Stop offset="1" stopColor="#F1D9BC" />
      </RadialGradient>
      <RadialGradient cx="0.36" cy="0.3" id={`${id}seat1`} r="0.8">
        <Stop offset="0" stopColor="#3F4899" />
        <Stop offset="1" stopColor="#0B0E28" />
      </RadialGradient>
      <RadialGradient id={`${id}glow`}>
        <Stop offset="0.5" stopColor={hues.jade} stopOpacity="0.9" />
        <Stop offset="1" stopColor={hues.jade} stopOpacity="0" />
      </RadialGradient>
    </Defs>
  );
});

type CheckerProps = {
  seat: number;
  size: number;
  x: number;
  y: number;
  /** The id of the drawing's `CheckerShades`. */
  shades: string;
  /** Trapped under the opponent's checkers. */
  pinned?: boolean;
  /** Picked by the player. */
  lifted?: boolean;
  /** Can be picked by the player. */
  ready?: boolean;
  /** Leaves the middle free for a number. */
  numbered?: boolean;
};

/** A checker with its middle at x and y. */
export const Checker = memo(function Checker({
  seat,
  size,
  x,
  y,
  shades,
  pinned = false,
  lifted = false,
  ready = false,
  numbered = false,
}: CheckerProps) {
  const { rim } = seatInk[seat];
  const width = Math.max(1.5, size * 0.07);
  const radius = (size / 2) * (lifted ? 1.06 : 1);
  const top = lifted ? y - 3 : y;
  return (
    <G>
      {lifted ? (
        <Circle cx={x} cy={top} fill={`url(#${shades}glow)`} r={size} />
      ) : (
        <Circle cx={x} cy={y + 1.5} fill="#000000" opacity={0.35} r={radius} />
      )}
      <G opacity={pinned ? 0.72 : 1}>
        <Circle
          cx={x}
          cy={top}
          fill={`url(#${shades}seat${seat})`}
          r={radius - width / 2}
          stroke={rim}
          strokeWidth={width}
        />
        {!numbered && (
          <Circle cx={x} cy={top} fill="none" opacity={0.6} r={size / 4} stroke={rim} />
        )}
      </G>
      {pinned && (
        <Circle
          cx={x}
          cy={y}
          fill="none"
          r={radius + 1}
          stroke={hues.coral}
          strokeDasharray="3 2"
          strokeWidth={2}
        />
      )}
      {ready && (
        <Circle cx={x} cy={y} fill="none" r={radius - 0.5} stroke={hues.straw} strokeWidth={2.2} />
      )}
    </G>
  );
});
