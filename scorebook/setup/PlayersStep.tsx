/*
 * Shows the guests, a row for each player and the button to go on, and passes each changed setup
 * to the parent. Two things are remembered beside the setup: whose face is settled and whether the
 * players have tried to go on. Changes therefore pass through a local handler that updates the
 * settled ids before `step.onChange` is called. Guests have a handler of their own, because they
 * arrive with a face that is to stay.
 */
import { useState } from 'react';

import { SheetAlert, SheetButton, SheetText } from '@/games/kit/notebook';
import { useNextField } from '@/packages/ui/return-key';
import { SideBySide } from '@/packages/ui/SideBySide';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { fourSeats, GAME_SHAPES } from '@/scorebook/engine/games';
import { checkStep } from '@/scorebook/engine/setup/check-step';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { SheetPlayer } from '@/scorebook/engine/sheet';
import { scoreCopy } from '@/words/score/score-copy';

import { type GatheringGuests, GuestChips } from './GuestChips';
import { PlayerRow } from './PlayerRow';
import { applyActions, type StepProps } from './step-props';
import { StepEnd } from './StepEnd';

/**
 * The ids of the players with more than spaces for a name. It settles those already named when the
 * step opens, and guests as they are added.
 */
const named = (players: readonly SheetPlayer[]): string[] =>
  players.filter(({ name }) => name.trim() !== '').map(({ id }) => id);

/** Asks who plays. Missing names are pointed out only after the players have tried to go on. */
export function PlayersStep({ guests, ...step }: StepProps & { guests: GatheringGuests }) {
  const { lang, setup } = step;
  const copy = scoreCopy[lang];
  // Holds a single id, so opening one player's faces closes another's.
  const [openFace, setOpenFace] = useState<string | null>(null);
  const [isTried, setIsTried] = useState(false);
  const { game, players } = setup;
  const returnKey = useNextField(players.length);
  // The rows and the button that adds a player move when the faces disappear.
  useTapGuard('unread', `face of ${openFace}`);
  /**
   * The ids of the players whose face stays. The other players' faces follow their names as they
   * are typed.
   */
  const [settled, setSettled] = useState(() => named(players));
  // Forgets the settled ids of removed players. With 'a' and 'b' settled, removing 'b' leaves only
  // 'a'. The update builds on the latest list, so it keeps an id that `onFace` added in the same
  // press.
  const onChange = (changed: SheetSetupState) => {
    setSettled((ids) => ids.filter((id) => changed.players.some((player) => player.id === id)));
    step.onChange(changed);
  };
  // Stays below the hooks, since React needs them called in the same order on every render.
  if (!game) return null;

  const { min, max } = GAME_SHAPES[game].seats;
  const { ok, names } = checkStep(setup, 'players');
  return (
    <SideBySide gap={8} lang={lang}>
      <>
        <GuestChips
          guests={guests}
          lang={lang}
          onChange={(changed) => {
            // Players are compared as objects, not by id, so a blank row that received a guest's
            // name counts as new just like an added row. This relies on untouched players staying
            // the same objects.
            const came = changed.players.filter((one) => !players.includes(one));
            setSettled([...settled, ...named(came)]);
            step.onChange(changed);
          }}
          setup={setup}
        />
        {players.map((player, index) => {
          const { id } = player;
          // A name that is taken is reported at once, a missing one only after a try to go on.
          const problem = names[id];
          return (
            <PlayerRow
              key={id}
              lang={lang}
              // Typing replaces the old name, as after the Tab key in a browser.
              returnKey={{ ...returnKey(index), selectTextOnFocus: true }}
              number={index + 1}
              onChange={onChange}
              onFace={() => setSettled((ids) => [...ids, id])}
              onOpen={(open) => setOpenFace(open ? id : null)}
              open={openFace === id}
              player={player}
              problem={problem === 'taken' || isTried ? problem : undefined}
              removable={players.length > min}
              settled={settled.includes(id)}
              setup={setup}
            />
          );
        })}
        {players.length < max && (
          <SheetButton
            compact
            icon="ui-people"
            kind="secondary"
            label={copy.addPlayer}
            lang={lang}
            onPress={() => onChange(applyActions(setup, { type: 'ADD_PLAYER' }))}
            testID="player-add"
          />
        )}
      </>
      <>
        <SheetText lang={lang}>{copy.meHint}</SheetText>
        {isTried && !ok && (
          <SheetAlert lang={lang}>{fourSeats(game) ? copy.needFour : copy.needTwo}</SheetAlert>
        )}
        <StepEnd {...step} onTry={() => setIsTried(true)} ready={ok} />
      </>
    </SideBySide>
  );
}
