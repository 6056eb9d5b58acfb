/*
 * Draws one player's row and turns each edit into a new setup for `onChange`, always worked out
 * from the `setup` of the current render. The row has no state of its own: the parent knows
 * whether the face picker is open and whether the face is settled. While it is not settled, typing
 * a name also picks a face that suits it.
 */
import { StyleSheet, View } from 'react-native';

import { avatarIdFromIndex, avatarIndexFromId, freeFace, suggestAvatar } from '@/contracts/avatars';
import { INK, rowOf } from '@/games/kit/ink';
import { NameField, SheetAlert, SheetChip, SheetFace } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import type { ReturnKey } from '@/packages/ui/return-key';
import { MAX_NAME } from '@/scorebook/engine/names';
import type { SheetPlayer } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { FacePicker } from './FacePicker';
import { applyActions, type StepProps } from './step-props';

type PlayerRowProps = Pick<StepProps, 'lang' | 'setup' | 'onChange'> & {
  player: SheetPlayer;
  /** The row's number, counted from 1. */
  number: number;
  /**
   * Colours the field's border and chooses the alert below the row. Undefined hides both.
   */
  problem: 'missing' | 'taken' | undefined;
  /**
   * False hides the remove button. `PlayersStep` passes false once the game's minimum number of
   * players is reached.
   */
  removable: boolean;
  /** Whether the player's face is being chosen. */
  open: boolean;
  onOpen: (open: boolean) => void;
  /** Whether the face stays; otherwise it follows the name as it is typed. */
  settled: boolean;
  /** Called when a face was chosen. */
  onFace: () => void;
  returnKey: ReturnKey;
};

/** A player's face and name, and whether the phone is theirs. */
export function PlayerRow(props: PlayerRowProps) {
  const {
    lang,
    setup,
    onChange,
    player,
    number,
    problem,
    removable,
    open,
    onOpen,
    settled,
    onFace,
    returnKey,
  } = props;
  const copy = scoreCopy[lang];
  // `me` may be absent, which counts as false. Pressing the chip of the player who already has it
  // sends null, so that nobody has it.
  const { id, name, face, me = false } = player;
  const label = fill(copy.playerN, { n: number });
  // Gives the buttons something to call a player who has no name yet, such as the numbered label.
  const called = name || label;
  // Runs on each change of the text. The setup gets the text untrimmed, so spaces can be typed
  // between words.
  const rename = (text: string) => {
    const renamed = applyActions(setup, { type: 'RENAME_PLAYER', id, name: text });
    const fallbackAvatarId = avatarIdFromIndex(face);
    // Only the faces of other players with a name count as taken. If one row is named and another
    // is still blank, the blank row's face can be given to this player.
    const taken = setup.players
      .filter((one) => one.id !== id && one.name.trim() !== '')
      .map((one) => avatarIdFromIndex(one.face));
    // Players store a face as an index, but the avatar helpers work with ids, so the values are
    // converted on the way in and back again on the way out.
    const free = avatarIndexFromId(freeFace(suggestAvatar(text, { fallbackAvatarId }), taken));
    // The face is set on `renamed`, not on `setup`; starting from `setup` again would lose the
    // text just typed.
    onChange(settled ? renamed : applyActions(renamed, { type: 'SET_FACE', id, face: free }));
  };

  return (
    <View style={styles.player}>
      <View style={[styles.row, rowOf(lang)]}>
        <Press
          aria-expanded={open}
          aria-label={fill(copy.faceOf, { name: called })}
          onPress={() => onOpen(!open)}
          role="button"
          testID={`player-face-${id}`}
        >
          <SheetFace face={face} label="" ring={open ? INK.gold : INK.mint} size={48} />
        </Press>
        <NameField
          borderColor={problem && INK.coral}
          hint={label}
          label={label}
          lang={lang}
          maxLength={MAX_NAME}
          returnKey={returnKey}
          onChangeText={rename}
          value={name}
        />
        <SheetChip
          a11y={fill(copy.meOf, { name: called })}
          label={copy.me}
          lang={lang}
          on={me}
          onPress={() => onChange(applyActions(setup, { type: 'SET_ME', id: me ? null : id }))}
          role="checkbox"
          testID={`player-me-${id}`}
        />
        {removable && (
          <SheetChip
            a11y={fill(copy.removePlayer, { name: called })}
            label="×"
            lang={lang}
            onPress={() => onChange(applyActions(setup, { type: 'REMOVE_PLAYER', id }))}
            testID={`player-remove-${id}`}
            tone={INK.coralSoft}
          />
        )}
      </View>
      {problem && (
        <SheetAlert lang={lang}>
          {problem === 'taken' ? copy.nameTaken : copy.nameMissing}
        </SheetAlert>
      )}
      {open && (
        <FacePicker
          face={face}
          lang={lang}
          onFace={(choice) => {
            onOpen(false);
            // Settles the face before the choice is stored. Without this the next letter typed
            // into the name would replace the chosen face.
            onFace();
            onChange(applyActions(setup, { type: 'SET_FACE', id, face: choice }));
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  player: { gap: 6 },
  row: { alignItems: 'center', gap: 8 },
});
