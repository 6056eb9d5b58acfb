import {
  createContext,
  type PropsWithChildren,
  useContext,
  useMemo,
  useReducer,
  useState,
} from 'react';

import { AVATAR_COUNT } from '@/contracts/avatars';
import { Avatar } from '@/packages/ui/Avatar';
import { hues } from '@/packages/ui/palette';

import { changeFace, startingSlots } from './face-slots';

type FaceOperations = {
  setFace: (slot: number, face: number) => void;
  /** Suggests a face for the name that is being typed, unless the player has chosen a face. */
  suggest: (slot: number, name: string) => void;
  reset: (slot: number) => void;
  /** Removes a player; the players after them move up and keep their faces. */
  remove: (slot: number) => void;
};

export type GameFaces = FaceOperations & {
  /** The face of each player at this phone, as an index into the avatars. */
  faces: readonly number[];
};

const nobody = () => undefined;
const GameFacesContext = createContext<GameFaces>({
  faces: startingSlots().map(({ face }) => face),
  setFace: nobody,
  suggest: nobody,
  reset: nobody,
  remove: nobody,
});

export const useGameFaces = (): GameFaces => useContext(GameFacesContext);

type StartedBefore = readonly [started: boolean, setStarted: (started: boolean) => void];
const StartedContext = createContext<StartedBefore>([false, nobody]);

/** Whether the players have started this game before, since they opened its screen. */
export const useStartedBefore = (): StartedBefore => useContext(StartedContext);

/** Keeps the faces of one game; `avatar` is the face of the phone's owner. */
export function GameIdentity({ children, avatar }: PropsWithChildren<{ avatar?: number }>) {
  const [slots, change] = useReducer(changeFace, avatar, startingSlots);
  const started = useState(false);
  const operations = useMemo<FaceOperations>(
    () => ({
      setFace: (slot, face) => change({ type: 'set', slot, face }),
      suggest: (slot, name) => change({ type: 'suggest', slot, name }),
      reset: (slot) => change({ type: 'reset', slot }),
      remove: (slot) => change({ type: 'remove', slot }),
    }),
    [],
  );
  const value = useMemo(
    () => ({ faces: slots.map(({ face }) => face), ...operations }),
    [slots, operations],
  );
  return (
    <StartedContext value={started}>
      <GameFacesContext value={value}>{children}</GameFacesContext>
    </StartedContext>
  );
}

/** Shows the faces that a saved game began with; null shows those that are being chosen. */
export function SavedFaces({
  faces,
  children,
}: PropsWithChildren<{ faces: readonly number[] | null }>) {
  const chosen = useGameFaces();
  const value = useMemo(() => (faces ? { ...chosen, faces } : chosen), [chosen, faces]);
  return <GameFacesContext value={value}>{children}</GameFacesContext>;
}

/**
 * The colours of the rings around the faces of the players at this phone, by seat. They repeat from
 * the fifth seat on.
 */
export const seatRings = [hues.coral, hues.jade, hues.cobalt, hues.ochre];

export function PlayerFace({ index, size = 52 }: { index: number; size?: number }) {
  const { faces } = useGameFaces();
  return (
    <Avatar
      index={(faces[index] ?? index) % AVATAR_COUNT}
      size={size}
      style={{ borderWidth: 2, borderColor: seatRings[index % seatRings.length] }}
    />
  );
}
