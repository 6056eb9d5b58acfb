/*
 * Joins the parts of the table that change with each move. From the view it derives the top card
 * and the seat it came from, the effects to show and the seat that can be caught. The effects
 * belong to the caller: each one is drawn until it reports its end, and `end` then hands it back.
 * The only state kept here is the pile of at most two cards.
 */
import { useState } from 'react';

import { useReducedMotion } from '@/platform/motion';
import type { TableGeometry } from '@/table/geometry';

import { CatchButton } from './CatchButton';
import { ColorFx } from './ColorFx';
import type { ColorEventMark } from './events';
import { topCardFrom } from './fx';
import { colorFeltSpots } from './layout';
import { colorPlaceOf } from './sides';
import type { ColorPieceProps } from './table-props';
import { TopCard } from './TopCard';
import { catchable } from './turn';
import type { useColorMoments } from './use-color-audio';

type LiveLayerProps = ColorPieceProps &
  ReturnType<typeof useColorMoments> & { geometry: TableGeometry; opened: ColorEventMark };

/**
 * What lies over the felt while cards are played: the top card, short effects and the button to
 * catch a player.
 */
export function LiveLayer({ fx, end, geometry, opened, ...piece }: LiveLayerProps) {
  const { view, words, lang } = piece;
  const { round, playerCount } = view;
  const reduced = useReducedMotion();
  const spots = colorFeltSpots(geometry.box);
  const placeOf = (seat: number) => colorPlaceOf(seat, round.selfSeat, playerCount);
  const from = topCardFrom(view, opened);
  const caught = catchable(view);
  // The count is part of the key so that the same card, played again later, is a new card and
  // flies in again.
  const top = { card: round.top, key: `${round.top.id}:${round.discardCount}` };
  // The last card stays below the new one, or the pile would be empty while that flies in.
  const [pile, setPile] = useState([top]);
  const last = pile[pile.length - 1];
  // Setting state while rendering makes React render again at once, before anything is shown; the
  // check on the key ends this after one round. For the cards A, B and C the pile goes from A to
  // A, B to B, C. B keeps its key and is not mounted again.
  if (last.key !== top.key) setPile([last, top]);
  return (
    <>
      {pile.map(({ card, key }) => (
        <TopCard
          card={card}
          from={from === null ? null : placeOf(from)}
          geometry={geometry}
          key={key}
          reduced={reduced}
          spots={spots}
        />
      ))}
      {fx.map((moment) => (
        <ColorFx
          colorName={(color) => {
            // Arabic has no capital letters, so the name is used as it is.
            const name = words.colors[color];
            return lang === 'ar' ? name : name[0].toUpperCase() + name.slice(1);
          }}
          g={geometry}
          key={moment.key}
          moment={moment}
          onDone={() => end(moment)}
          placeOf={placeOf}
          reduced={reduced}
          selfSeat={round.selfSeat}
          spots={spots}
          words={{ ...words.fx, one: words.one }}
        />
      ))}
      {caught !== null && <CatchButton {...piece} geometry={geometry} seat={caught} />}
    </>
  );
}
