import { useEffect, useEffectEvent, useState } from 'react';

import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { onForeground } from '@/platform/app-state';
import { onBackKey } from '@/platform/back-key';
import { useAwakeScreen } from '@/platform/use-awake-screen';

import { isLastScored } from './last-round';

const TICK_MS = 200;

type ClockAction = { type: 'tick' | 'pause'; now: number };

type TurnRules<State, Action> = {
  step: (state: State, action: Action | ClockAction) => State;
  /** Whether the clock of a turn runs. */
  isRunning: (state: State) => boolean;
};

/**
 * Runs a game of timed turns that is not saved. The clock stops when the app goes to the background
 * and when the players are asked whether to leave; only the players start it again.
 */
export function useTurnGame<
  State extends { phase: string; turn?: number; deadline: number; round?: number; rounds?: number },
  Action,
>(
  { step, isRunning }: TurnRules<State, Action>,
  { onStep, onExit }: { onStep: () => void; onExit: () => void },
) {
  const [game, setGame] = useState<State | null>(null);
  const [now, setNow] = useState(Date.now);
  const [error, setError] = useState('');
  const [leaving, setLeaving] = useState(false);
  const underWay = game !== null && !isLastScored(game);
  useAwakeScreen();

  // One tap too many would count a word as guessed, or begin a new game before the players have seen
  // the results.
  useTapGuard('skip', `${game?.phase} ${game?.turn}`);

  // Changes the latest state, because a tap and a tick of the clock may come at the same moment.
  const apply = (action: Action | ClockAction) =>
    setGame((latest) => latest && step(latest, action));
  const show = (next: State | null) => {
    setGame(next);
    setError('');
    onStep();
  };
  const pause = () => apply({ type: 'pause', now: Date.now() });
  const askToLeave = () => {
    pause();
    setLeaving(true);
  };

  const tick = useEffectEvent(() => {
    const time = Date.now();
    setNow(time);
    apply({ type: 'tick', now: time });
  });
  const deadline = game && isRunning(game) ? game.deadline : null;
  useEffect(() => {
    if (deadline === null) return;
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [deadline]);

  const leaveForeground = useEffectEvent(pause);
  const pressBack = useEffectEvent(askToLeave);
  useEffect(() => onForeground((active) => void (active || leaveForeground())), []);
  useEffect(
    () =>
      onBackKey(() => {
        pressBack();
        return true;
      }),
    [],
  );

  return {
    game,
    /** The time in milliseconds at the last tick or action, from which the clock is drawn. */
    now,
    error,
    setError,
    act: (action: Action) => {
      apply(action);
      setNow(Date.now());
      setError('');
      onStep();
    },
    begin: (start: () => State, namesError: string): boolean => {
      let first: State;
      try {
        first = start();
      } catch {
        setError(namesError);
        return false;
      }
      show(first);
      return true;
    },
    restart: () => show(null),
    /** What `PartyFrame` needs to let the players leave the game. */
    exits: {
      underWay,
      leaving,
      onBack: () => (underWay ? askToLeave() : onExit()),
      onStay: () => setLeaving(false),
      onExit,
    },
  };
}
