import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rowOf, teamInk } from '@/games/kit/ink';
import { NameField, SheetChip } from '@/games/kit/notebook';
import type { ReturnKey } from '@/packages/ui/return-key';
import { MAX_TEAM_NAME } from '@/scorebook/engine/names';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

type TeamNameFieldProps = {
  lang: Locale;
  team: 0 | 1;
  /** Empty while the team is called after its members. */
  name: string;
  members: string;
  onName: (name: string) => void;
  returnKey?: ReturnKey;
  /** For the button that removes the name. */
  testID: string;
};

/** The field for a team's own name. It takes the whole width, because the name may be long. */
export function TeamNameField(props: TeamNameFieldProps) {
  const { lang, team, name, members, onName, returnKey, testID } = props;
  const copy = scoreCopy[lang];
  return (
    <View style={styles.column}>
      <View style={rowOf(lang)}>
        <NameField
          borderColor={teamInk(team)}
          hint={members}
          label={fill(copy.teamName, { team: team === 0 ? copy.teamA : copy.teamB })}
          lang={lang}
          maxLength={MAX_TEAM_NAME}
          onChangeText={onName}
          returnKey={returnKey}
          value={name}
        />
      </View>
      {name !== '' && (
        <View style={rowOf(lang)}>
          <SheetChip
            label={copy.resetName}
            lang={lang}
            onPress={() => onName('')}
            testID={testID}
            tone={teamInk(team)}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 8 } });
