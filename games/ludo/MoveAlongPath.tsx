import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import { useReducedMotion } from '@/platform/motion';

import { cells, drawnAt, squareAround } from './board-cells';
import type { LudoCell } from './rules';

const STEP_MS = 120;

/** Moves its children along `way`, cell by cell, so that the players can follow the pawn. */
export function MoveAlongPath({ way, children }: PropsWithChildren<{ way: readonly LudoCell[] }>) {
  const still = useReducedMotion();
  const end = way.length - 1;
  const [at] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const walk = Animated.timing(at, {
      toValue: end,
      duration: still ? 0 : end * STEP_MS,
      easing: Easing.linear,
      useNativeDriver: false,
    });
    walk.start();
    return () => walk.stop();
  }, [at, end, still]);

  const inputRange = way.map((_, step) => step);
  const along = (axis: 0 | 1) =>
    at.interpolate({ inputRange, outputRange: way.map((cell) => cells(drawnAt(cell)[axis])) });
  return (
    <Animated.View style={[squareAround(way[end]), { top: along(0), left: along(1) }]}>
      {children}
    </Animated.View>
  );
}
