/*
 * Draws one panel for each of the two teams, with its size, its members and a button to join it.
 * `teams` runs parallel to `players`, so one seat index finds both a player and that player's
 * team. Nothing is stored here: a press only reports the team number through `onSelect`, and the
 * panels change once a new `room` is passed in.
 */
import { StyleSheet, View } from 'react-native';

import { WholeName } from '@/games/kit/WholeName';
import { Action, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { colon, lineStyle } from '@/packages/ui/text';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { Face } from '@/rooms/score-sheets/Face';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

import type { PanelProps } from './panel-props';
import { teamColor } from './team-color';

const FULL_TEAM = 4;

type TeamLobbyProps = PanelProps & { onSelect: (team: 0 | 1) => void };

/** Lets players change their team before the game starts. */
export function TeamLobby({ room, lang, busy, onSelect }: TeamLobbyProps) {
  const { teams = [], players } = room;
  const { choose, selected, join, balance } = teamCopy[lang];
  const { mint, fire } = timedCopy[lang];
  // Undefined if `teams` is missing or has no entry for this seat. Neither team then counts as the
  // player's own, and both buttons offer to join.
  const ownTeam = teams[ownSeat(room)];

  return (
    <View style={ui.stack}>
      <Heading lang={lang} small>
        {choose}
      </Heading>
      {([0, 1] as const).map((team) => {
        // Team 0 is mint and team 1 is fire. The same number goes to `teamColor` and `onSelect`,
        // so the order of this pair matters.
        const name = [mint, fire][team];
        // Counts the seats assigned to the team: with teams [0, 1, 0, 0], team 0 has 3 members and
        // can take one more.
        const size = teams.filter((other) => other === team).length;
        const own = team === ownTeam;
        return (
          <Panel key={team}>
            <Heading lang={lang} small>
              {`${name} · ${size}`}
            </Heading>
            <View style={[styles.members, lineStyle(lang)]}>
              {players.map(
                ({ id, name: player, avatarId }, seat) =>
                  teams[seat] === team && (
                    <View key={id} style={styles.member}>
                      <Face id={avatarId} ring={teamColor(team)} size={56} />
                      <WholeName letters={18} name={player} style={styles.name} />
                    </View>
                  ),
              )}
            </View>
            <Action
              disabled={busy || own || size >= FULL_TEAM}
              lang={lang}
              onPress={() => onSelect(team)}
              secondary={!own}
            >
              {`${own ? selected : join}${colon(lang)}${name}`}
            </Action>
          </Panel>
        );
      })}
      <Paragraph lang={lang}>{balance}</Paragraph>
    </View>
  );
}

const styles = StyleSheet.create({
  members: { flexWrap: 'wrap', rowGap: 12 },
  member: { width: '50%', alignItems: 'center', gap: 4 },
  name: {
    fontFamily: fonts.text,
    fontSize: 13,
    lineHeight: 21,
    color: palette.cream,
    textAlign: 'center',
  },
});
