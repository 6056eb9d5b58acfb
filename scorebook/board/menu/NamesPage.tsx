import { StyleSheet, View } from 'react-native';

import { INK, rowOf, teamInk } from '@/games/kit/ink';
import { NameField, SheetButton, SheetCard, SheetChip } from '@/games/kit/notebook';
import { shownNames } from '@/packages/ui/names';
import { plainName } from '@/scorebook/engine/lines/roster';
import { MAX_NAME, MAX_TEAM_NAME } from '@/scorebook/engine/names';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import type { BoardMenuProps } from '../board-props';

export type TypedNames = {
  /** By player id. */
  players: Record<string, string>;
  teams: [string, string];
};

type NamesPageProps = BoardMenuProps & {
  names: TypedNames;
  onNames: (names: TypedNames) => void;
};

/** Renames the players, and the teams where there are any. */
export function NamesPage(props: NamesPageProps) {
  const { lang, sheet, busy, names, onNames, onRename, setMenu } = props;
  const copy = scoreCopy[lang];
  const { players, teams } = names;
  return (
    <SheetCard edge={INK.mint} testID="menu-names">
      {sheet.players.map(({ id }, seat) => (
        <View key={id} style={styles.field} testID={`rename-${seat}`}>
          <NameField
            label={fill(copy.playerN, { n: seat + 1 })}
            lang={lang}
            maxLength={MAX_NAME}
            onChangeText={(name) => onNames({ teams, players: { ...players, [id]: name } })}
            value={players[id]}
          />
        </View>
      ))}
      {sheet.teams && (
        <>
          <TeamField {...props} team={0} />
          <TeamField {...props} team={1} />
        </>
      )}
      <SheetButton
        compact
        disabled={busy}
        label={copy.saveNames}
        lang={lang}
        onPress={() => {
          onRename({ players, teams: [teams[0].trim() || null, teams[1].trim() || null] });
          setMenu(null);
        }}
        testID="rename-save"
      />
    </SheetCard>
  );
}

function TeamField({ lang, sheet, names, onNames, team }: NamesPageProps & { team: 0 | 1 }) {
  const copy = scoreCopy[lang];
  const { players, teams } = names;
  const setName = (name: string) =>
    onNames({ players, teams: team === 0 ? [name, teams[1]] : [teams[0], name] });
  const members = sheet.teams?.[team].seats ?? [];
  return (
    <View style={[styles.field, rowOf(lang)]} testID={`rename-team-${team}`}>
      <NameField
        borderColor={teamInk(team)}
        hint={shownNames(
          members.map((seat) => plainName(sheet, seat)),
          lang,
        )}
        label={fill(copy.teamName, { team: team === 0 ? copy.teamA : copy.teamB })}
        lang={lang}
        maxLength={MAX_TEAM_NAME}
        onChangeText={setName}
        value={teams[team]}
      />
      {teams[team] !== '' && (
        <SheetChip
          label={copy.resetName}
          lang={lang}
          onPress={() => setName('')}
          testID={`rename-team-reset-${team}`}
          tone={teamInk(team)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
