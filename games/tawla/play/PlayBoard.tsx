import { useMemo, useRef, useState } from 'react';

import type { Locale } from '@/contracts/locales';
import type { Flights } from '@/games/tawla/board/FlyingCheckers';
import { TawlaBoard } from '@/games/tawla/board/TawlaBoard';
import { tawlaCopy } from '@/games/tawla/copy';
import type { TawlaSnapshot } from '@/games/tawla/record';
import { relPoint, TAWLA_BAR, TAWLA_OFF, type TawlaPoint } from '@/games/tawla/rules/board';
import type { TawlaStep } from '@/games/tawla/rules/state';
import { fill, joinList } from '@/packages/ui/text';
import { QUICK_MS, REST_MS } from '@/platform/second-tap';

import { flightsBetween } from './flights';
import { type MoveChoices, recentPoints } from './move-entry';

type PlayBoardProps = {
  saved: TawlaSnapshot;
  choices: MoveChoices;
  lang: Locale;
  side: number;
  /**
   * Gets the point or bar of the picked checker in the numbering of the seat to move, or null when
   * the player puts the checker back.
   */
  onSelect: (source: number | null) => void;
  onMove: (steps: readonly TawlaStep[]) => void;
};

/** The board during a game, on which the player picks a checker and chooses where it goes. */
export function PlayBoard({ saved, choices, lang, side, onSelect, onMove }: PlayBoardProps) {
  const { game, roster } = saved;
  const { ways, source, ...marks } = choices;
  const words = tawlaCopy[lang];
  const flights = useFlights(saved);
  const recent = useMemo(() => recentPoints(game), [game]);

  const isSecondTap = useSecondTaps();
  const toggle = (point: number) => onSelect(point === source ? null : point);
  const onPoint = (point: number, at: number) => {
    // A second tap would put back the checker that the first one has picked, or pick the one that it
    // has moved.
    if (isSecondTap(point, at)) return;
    const relative = relPoint(game.turn, point);
    const way = ways.get(relative);
    if (way) onMove(way);
    else toggle(relative);
  };
  const onBar = (at: number) => {
    if (!isSecondTap(TAWLA_BAR, at)) toggle(TAWLA_BAR);
  };
  const onTray = (at: number) => {
    const way = ways.get(TAWLA_OFF);
    if (way && !isSecondTap(TAWLA_OFF, at)) onMove(way);
  };
  const pointLabel = (point: number, { owner, count, pinned }: TawlaPoint) =>
    joinList(lang, [
      fill(words.point, { n: relPoint(game.turn, point) }),
      count > 0 ? `${count} · ${roster[owner].name}` : words.empty,
      ...(pinned === -1 ? [] : [words.trapped]),
    ]);

  return (
    <TawlaBoard
      {...marks}
      barLabel={(seat, count) => `${words.bar} · ${roster[seat].name} · ${count}`}
      board={game}
      flights={flights}
      label={words.board}
      onBar={onBar}
      onPoint={onPoint}
      onTray={onTray}
      pointLabel={pointLabel}
      recent={recent}
      side={side}
      trayLabel={(seat, count) => `${words.off} · ${roster[seat].name} · ${count}`}
    />
  );
}

/**
 * Returns a function that must be called with the place and the time of each tap, also on the bar and
 * the tray, and tells whether this is only the second half of a double tap. A busy phone hears of it
 * late, so the time is that of the finger.
 */
function useSecondTaps(): (place: number, at: number) => boolean {
  const last = useRef({ place: 0, at: -Infinity });
  return (place, at) => {
    const gap = at - last.current.at;
    const isSecond = place === last.current.place && gap < REST_MS;
    // After a slow one, the next tap counts: players who move the same checker on at a steady pace
    // lose only one.
    if (!isSecond || gap < QUICK_MS) last.current = { place, at };
    return isSecond;
  };
}

/** Returns the checkers to animate after the last change of the game; null when there are none. */
function useFlights({ game }: TawlaSnapshot): Flights | null {
  const [shown, setShown] = useState<{ game: typeof game; flights: Flights | null }>({
    game,
    flights: null,
  });
  if (shown.game === game) return shown.flights;
  const checkers = flightsBetween(shown.game, game);
  const flights = checkers.length > 0 ? { before: shown.game, checkers } : null;
  setShown({ game, flights });
  return flights;
}
