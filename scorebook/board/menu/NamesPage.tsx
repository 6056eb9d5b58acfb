/*
 * Edits a working copy of the names that the parent owns, and hands it over as a whole when the
 * players save. Each keystroke builds a new `TypedNames` and passes it up through `onNames`; the
 * sheet itself changes only through `onRename`. The player fields come first and the two team
 * fields after them, and the return key follows that same numbering.
 */
import { StyleSheet, View } from 'react-native';

import { INK } from '@/games/kit/ink';
import { NameField, SheetButton, SheetCard } from '@/games/kit/notebook';
import { shownNames } from '@/packages/ui/names';
import { type ReturnKey, useNextField } from '@/packages/ui/return-key';
import type { BoardMenuProps } from '@/scorebook/board/board-props';
import { plainName } from '@/scorebook/engine/lines/roster';
import { MAX_NAME } from '@/scorebook/engine/names';
import { TeamNameField } from '@/scorebook/setup/TeamNameField';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

export type TypedNames = {
  /** By player id. */
  players: Record<string, string>;
  teams: [string, string];
};

type NamesPageProps = BoardMenuProps & {
  names: TypedNames;
  /**
   * Takes the complete set of names, not just the changed one, so a caller must carry the other
   * names over.
   */
  onNames: (names: TypedNames) => void;
};

/** Renames the players, and the teams where there are any. */
export function NamesPage(props: NamesPageProps) {
  const { lang, sheet, busy, names, onNames, onRename } = props;
  const copy = scoreCopy[lang];
  const { players, teams } = names;
  // Shared by the save button and `useNextField`, so that both save in the same way and both know
  // when saving is disabled.
  const save = {
    disabled: busy,
    // Team names are trimmed, and one left blank is sent as null: "  " gives null and " Foxes "
    // gives "Foxes". Player names are passed on as typed.
    onPress: () => onRename({ players, teams: [teams[0].trim() || null, teams[1].trim() || null] }),
  };
  const count = sheet.players.length;
  // Fields are numbered by seat, then by team. Four players in teams make six fields: seats 0 to
  // 3, then the teams at 4 and 5. The total must match the fields drawn below.
  const returnKey = useNextField(sheet.teams ? count + 2 : count, save);
  return (
    <SheetCard edge={INK.mint} testID="menu-names">
      {sheet.players.map(({ id }, seat) => (
        <View key={id} style={styles.field} testID={`rename-${seat}`}>
          <NameField
            label={fill(copy.playerN, { n: seat + 1 })}
            lang={lang}
            maxLength={MAX_NAME}
            onChangeText={(name) => onNames({ teams, players: { ...players, [id]: name } })}
            returnKey={returnKey(seat)}
            value={players[id]}
          />
        </View>
      ))}
      {sheet.teams && (
        <>
          <TeamField {...props} returnKey={returnKey(count)} team={0} />
          <TeamField {...props} returnKey={returnKey(count + 1)} team={1} />
        </>
      )}
      <SheetButton {...save} compact label={copy.saveNames} lang={lang} testID="rename-save" />
    </SheetCard>
  );
}

type TeamFieldProps = NamesPageProps & { team: 0 | 1; returnKey: ReturnKey };

function TeamField({ lang, sheet, names, onNames, team, returnKey }: TeamFieldProps) {
  const { players, teams } = names;
  // Replaces one name of the pair and keeps the other, along with all the player names.
  const setName = (name: string) =>
    onNames({ players, teams: team === 0 ? [name, teams[1]] : [teams[0], name] });
  // The members' names come from the sheet, not from the fields above, so a player name still
  // being typed does not show here yet.
  const members = sheet.teams?.[team].seats ?? [];
  return (
    <View testID={`rename-team-${team}`}>
      <TeamNameField
        lang={lang}
        members={shownNames(
          members.map((seat) => plainName(sheet, seat)),
          lang,
        )}
        name={teams[team]}
        onName={setName}
        returnKey={returnKey}
        team={team}
        testID={`rename-team-reset-${team}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row' },
});
