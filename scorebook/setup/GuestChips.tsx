import { StyleSheet } from 'react-native';

import { AVATAR_COUNT } from '@/contracts/avatars';
import { cutName, isSameSpelling } from '@/contracts/names';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetText } from '@/games/kit/notebook';
import type { GatheringScoreContext } from '@/gatherings/context';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import { scoreCopy } from '@/words/score/score-copy';

import { PlayerChip } from './PlayerChip';
import { applyActions, type StepProps } from './step-props';

export type GatheringGuests = GatheringScoreContext['guests'];

type GuestChipsProps = Pick<StepProps, 'lang' | 'setup' | 'onChange'> & { guests: GatheringGuests };

/** The people of the gathering who are not among the players yet. */
export function GuestChips({ lang, setup, onChange, guests }: GuestChipsProps) {
  const offered = guests
    .map(({ name, avatarId }) => ({
      name: cutName(name),
      face: Math.min(Math.max(avatarId - 1, 0), AVATAR_COUNT - 1),
    }))
    .filter(
      ({ name }) => !setup.players.some((player) => isSameSpelling(player.name.trim(), name)),
    );
  if (offered.length === 0) return null;
  return (
    <>
      <SheetText lang={lang} tone="mint">
        {scoreCopy[lang].guests}
      </SheetText>
      <ScrollArea
        contentContainerStyle={[styles.chips, rowOf(lang)]}
        nestedScrollEnabled
        style={styles.area}
      >
        {offered.map((guest, index) => (
          <PlayerChip
            key={index}
            {...guest}
            edge={INK.mint}
            lang={lang}
            onPress={() => onChange(seatGuest(setup, guest))}
            testID={`guest-${index}`}
          />
        ))}
      </ScrollArea>
    </>
  );
}

/**
 * Puts a guest into the first row without a name, or into a new one if the game allows another
 * player.
 */
function seatGuest(setup: SheetSetupState, guest: { name: string; face: number }): SheetSetupState {
  const { game, players } = setup;
  const empty = players.find(({ name }) => name.trim() === '');
  if (empty) {
    const { id } = empty;
    const { name, face } = guest;
    return applyActions(setup, { type: 'RENAME_PLAYER', id, name }, { type: 'SET_FACE', id, face });
  }
  const hasFreeSeat = game && players.length < GAME_SHAPES[game].seats.max;
  return hasFreeSeat ? applyActions(setup, { type: 'ADD_PLAYER', ...guest }) : setup;
}

const styles = StyleSheet.create({
  // Shows three lines and half of the next one, so that a large party does not push the names of the
  // players off the page.
  area: { flexGrow: 0, maxHeight: 190 },
  chips: { flexWrap: 'wrap', gap: 8 },
});
