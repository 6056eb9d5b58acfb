/*
 * Draws one of the two teams as a card with its members, outlines for the free places and a field
 * for its name. It keeps no state: a press on a member or a change of the name works out a new
 * setup from the given one and passes it to `onChange`.
 */
import { StyleSheet, View } from 'react-native';

import { rowOf, teamInk } from '@/games/kit/ink';
import { SheetCard, SheetTitle } from '@/games/kit/notebook';
import { fourSeats } from '@/scorebook/engine/games';
import { tapTeamMember } from '@/scorebook/engine/setup/tap-team-member';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { PlayerChip } from './PlayerChip';
import { applyActions, type StepProps } from './step-props';
import { memberNames, teamMembers } from './team-words';
import { TeamNameField } from './TeamNameField';

type TeamPanelProps = Pick<StepProps, 'lang' | 'setup' | 'onChange'> & { team: 0 | 1 };

/** A team, its members and its name. */
export function TeamPanel({ lang, setup, onChange, team }: TeamPanelProps) {
  const copy = scoreCopy[lang];
  // Indexed by team, so `letters[1 - team]` is the other team, the one a member moves to when
  // pressed.
  const letters = [copy.teamA, copy.teamB];
  const members = teamMembers(setup, team);
  // A team in a game with four seats has two places, so one member leaves one outline. In other
  // games an outline shows only while the team is empty, and a team of three simply has none.
  const places = setup.game && fourSeats(setup.game) ? 2 : 1;
  const edge = teamInk(team);

  // The setup stores null for a team without its own name, while the field works with an empty
  // string, so the value is translated in both directions. Clearing the field or pressing its
  // reset button therefore stores null again.
  return (
    <SheetCard edge={edge} style={styles.panel} testID={`team-${team}`}>
      <SheetTitle lang={lang} size={18}>
        {letters[team]}
      </SheetTitle>
      <View style={[styles.members, rowOf(lang)]}>
        {members.map((player) => (
          <PlayerChip
            key={player.id}
            a11y={fill(copy.moveTo, { name: player.name, team: letters[1 - team] })}
            edge={edge}
            face={player.face}
            lang={lang}
            name={player.name}
            onPress={() => onChange(tapTeamMember(setup, player.id))}
            testID={`member-${player.id}`}
          />
        ))}
        {Array.from({ length: Math.max(0, places - members.length) }, (_, place) => (
          <View key={place} style={[styles.place, { borderColor: edge }]} />
        ))}
      </View>
      <TeamNameField
        lang={lang}
        members={memberNames(setup, team, lang) || letters[team]}
        name={setup.teamNames[team] ?? ''}
        onName={(name) =>
          onChange(applyActions(setup, { type: 'SET_TEAM_NAME', team, name: name || null }))
        }
        team={team}
        testID={`team-reset-${team}`}
      />
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  // As high as the other team's panel beside it.
  panel: { flexGrow: 1 },
  members: { flexWrap: 'wrap', gap: 8 },
  place: {
    width: 110,
    height: 48,
    borderRadius: 24,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    opacity: 0.5,
  },
});
