/*
 * Lets the players form two teams, by taps or by a random draw. The pool, the versus line and the
 * warning are all worked out from `setup` at each render, so nothing here can get out of step with
 * the teams. Presses in the pool and in the panels go through the same `tapTeamMember`, and the
 * resulting setup goes to `onChange`.
 */
import { StyleSheet, View } from 'react-native';

import { INK, rowOf } from '@/games/kit/ink';
import { SheetAlert, SheetButton, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { SideBySide } from '@/packages/ui/SideBySide';
import { fourSeats } from '@/scorebook/engine/games';
import { checkStep } from '@/scorebook/engine/setup/check-step';
import { tapTeamMember } from '@/scorebook/engine/setup/tap-team-member';
import { shuffledOrder } from '@/scorebook/engine/setup/teams';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { PlayerChip } from './PlayerChip';
import { applyActions, type StepProps } from './step-props';
import { StepEnd } from './StepEnd';
import { memberNames } from './team-words';
import { TeamPanel } from './TeamPanel';

/** Who plays with whom. */
export function TeamsStep(step: StepProps) {
  // `step` is also kept whole, because `StepEnd` needs all of its props.
  const { lang, setup, onChange } = step;
  const copy = scoreCopy[lang];
  const { game, players, teams, teamNames } = setup;
  // The game is null until one is chosen, and the warning below depends on its number of seats.
  if (!game) return null;

  // Whoever is in neither team, in the order of the players. With the teams p0, p2 and p1, the
  // pool holds p3.
  const pool = players.filter(({ id }) => !teams.flat().includes(id));
  // Decides whether the button at the end can be pressed. The warning waits until the pool is
  // empty, since before that the pool itself shows who still needs a team.
  const { ok } = checkStep(setup, 'teams');
  // `||` and not `??`, because a name of spaces is trimmed to an empty string and must also give
  // way to the members' names, and those to the team's letter.
  const label = (team: 0 | 1) =>
    teamNames[team]?.trim() || memberNames(setup, team, lang) || [copy.teamA, copy.teamB][team];
  // The order for a draw is shuffled at the press and handed over inside the action. The versus
  // line waits until both teams have a member.
  return (
    <>
      <SheetText lang={lang}>{copy.teamsHint}</SheetText>
      {pool.length > 0 && (
        <SheetCard testID="team-pool">
          <SheetTitle lang={lang} size={17}>
            {copy.pool}
          </SheetTitle>
          <View style={[styles.pool, rowOf(lang)]}>
            {pool.map(({ id, name, face }) => (
              <PlayerChip
                key={id}
                edge={INK.cream}
                face={face}
                lang={lang}
                name={name}
                onPress={() => onChange(tapTeamMember(setup, id))}
                testID={`pool-${id}`}
              />
            ))}
          </View>
        </SheetCard>
      )}
      <SheetButton
        compact
        icon="ui-dice"
        kind="secondary"
        label={copy.draw}
        lang={lang}
        onPress={() =>
          onChange(
            applyActions(setup, { type: 'DRAW_TEAMS', order: shuffledOrder(players.length) }),
          )
        }
        testID="teams-draw"
      />
      <SideBySide gap={8} lang={lang}>
        <TeamPanel lang={lang} onChange={onChange} setup={setup} team={0} />
        <TeamPanel lang={lang} onChange={onChange} setup={setup} team={1} />
      </SideBySide>
      {teams.every(({ length }) => length > 0) && (
        <SheetText center lang={lang} size={15} testID="teams-versus" tone="cream">
          {fill(copy.versus, { a: label(0), b: label(1) })}
        </SheetText>
      )}
      {!ok && pool.length === 0 && (
        <SheetAlert lang={lang}>
          {fourSeats(game) ? copy.teamsNeedFour : copy.teamsNeedOther}
        </SheetAlert>
      )}
      <StepEnd {...step} oneLine ready={ok} />
    </>
  );
}

const styles = StyleSheet.create({ pool: { flexWrap: 'wrap', gap: 8 } });
