/*
 * Runs the screen for a turn between two teams: who acts and who referees, the card with its
 * clock, the viewer's controls and, after the turn, the score so far. The turn's state comes from
 * the room's team game; the one thing kept here is whether the viewer has hidden the card. Every
 * press goes up through a single callback as an action type, with a text only where one is needed.
 * A finished room shows the final podium instead.
 */
import { StyleSheet, View } from 'react-native';

import type { TeamGameView } from '@/contracts/table/party';
import { WholeName } from '@/games/kit/WholeName';
import { TeamPodium } from '@/games/podium/TeamPodium';
import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { formatProgress } from '@/packages/ui/numbers';
import { palette } from '@/packages/ui/palette';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { isHost } from '@/rooms/room-view/is-host';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { playersWithPoints } from '@/rooms/room-view/players-with-points';
import { Face } from '@/rooms/score-sheets/Face';
import { roomCopy } from '@/words/room';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

import { useDraft } from './draft';
import { HostNext, TopLine } from './lines';
import type { PanelProps } from './panel-props';
import { teamTurnResult } from './party-copy';
import { teamColor } from './team-color';
import { TeamCard } from './TeamCard';
import { type TeamActionType, TeamControls } from './TeamControls';
import { secondsLeft, useSecondsLeft } from './use-seconds-left';

type RemoteTeamProps = PanelProps & {
  onAction: (type: TeamActionType, text?: string) => void;
};

/** Charades or forbidden words between two teams, each player on their own phone. */
export function RemoteTeam(props: RemoteTeamProps) {
  const { room, lang } = props;
  // Tested before teamGame, so the final podium needs nothing but the players and their points.
  if (room.phase === 'finished')
    return <TeamPodium lang={lang} players={playersWithPoints(room)} />;
  return room.teamGame ? <TeamTurn {...props} game={room.teamGame} /> : null;
}

function TeamTurn({ room, lang, busy, onAction, game }: RemoteTeamProps & { game: TeamGameView }) {
  // The round counts from 0: the first of 6 is shown as 1, and at round 5 the sum round + 1 equals
  // 6, so the host's button names the results instead of the next turn. The active team is 0 or 1,
  // the index into the two team names.
  const { phase, round, rounds, actor, referee, activeTeam, card, deadline, award } = game;
  // Called in every phase although only playing uses its value, since hooks must run in the same
  // order on each render.
  const untilEnd = useSecondsLeft(deadline, game.serverNow);
  const [hidden, setHidden] = useDraft(room, 'hidden', false);
  // Hiding or showing the card changes its height, which moves all buttons below it.
  useTapGuard('unread', hidden ? 'hidden' : 'shown');
  // Only a turn being played counts down to the deadline. In the other phases the clock is worked
  // out from the remaining time in the game, so it stands still during a pause or a dispute.
  const seconds = phase === 'playing' ? untilEnd : secondsLeft(game.remaining);
  // Limited to playing, because the expired text takes the place of the controls. A dispute with
  // no time left must still show the referee the buttons to decide it.
  const expired = phase === 'playing' && seconds === 0;
  const toNext = phase === 'result' && isHost(room);
  const words = teamCopy[lang];
  const { mint, fire, show, hide } = timedCopy[lang];
  // Keyed below by the role's label and not by the player, so the keys differ even if one player
  // should hold both roles. The two labels must therefore be different words.
  const roles = [
    { seat: actor, role: words.actor },
    { seat: referee, role: words.referee },
  ];

  // Teams are 0 and 1, so 1 - activeTeam is the other one: with team 1 active, members of team 0
  // are resting. Without a team the comparison is false. The award is compared with undefined
  // because 0 is a result too; it is shown, but without the accent.
  return (
    <View style={ui.stack}>
      <TopLine lang={lang}>
        {`${words.turn} ${formatProgress(lang, round + 1, rounds)} · ${[mint, fire][activeTeam]}`}
      </TopLine>
      <View style={[styles.roles, lineStyle(lang)]}>
        {roles.map(({ seat, role }) => {
          // Actor and referee are seats, so each must be a valid index into room.players; the
          // avatar and the name are read from the result straight away.
          const player = room.players[seat];
          return (
            <View key={role} style={styles.role}>
              <Face id={player.avatarId} ring={teamColor(room.teams?.[seat])} size={64} />
              <Text style={[ui.body, styles.centred]}>{role}</Text>
              <View accessible role="heading" style={styles.wide}>
                <WholeName letters={12} name={player.name} style={[ui.heading, styles.name]} />
              </View>
            </View>
          );
        })}
      </View>
      {/* After a turn, the host's button for the next one comes into view instead. */}
      <ScrollIntoView step={toNext ? null : `${phase} ${round}`} style={ui.stack}>
        <TeamCard
          game={game}
          hidden={hidden}
          lang={lang}
          locale={room.locale}
          resting={room.teams?.[ownSeat(room)] === 1 - activeTeam}
          seconds={seconds}
        />
        {card && phase !== 'result' && (
          <Action lang={lang} onPress={() => setHidden(!hidden)} secondary>
            {hidden ? show : hide}
          </Action>
        )}
        {expired ? (
          <Paragraph accent lang={lang}>
            {words.expired}
          </Paragraph>
        ) : (
          <TeamControls busy={busy} game={game} lang={lang} onAction={onAction} room={room} />
        )}
        {award !== undefined && (
          <Heading accent={award > 0} lang={lang} small>
            {teamTurnResult(lang, award)}
          </Heading>
        )}
      </ScrollIntoView>
      {phase === 'result' && (
        <>
          <TeamPodium final={false} lang={lang} players={playersWithPoints(room)} />
          <HostNext busy={busy} lang={lang} onNext={() => onAction('team-next')} room={room}>
            {round + 1 === rounds ? roomCopy[lang].results : words.next}
          </HostNext>
        </>
      )}
      <Paragraph lang={lang}>{words.voice}</Paragraph>
    </View>
  );
}

/**
 * The role column centres its children, which would shrink the name to its own width; wide
 * stretches it over the whole column, so that a long name has all the room there is.
 */
const styles = StyleSheet.create({
  roles: { gap: 12 },
  role: { flex: 1, alignItems: 'center', gap: 4 },
  centred: { textAlign: 'center' },
  wide: { alignSelf: 'stretch' },
  name: { fontSize: 20, lineHeight: 30, color: palette.cream, textAlign: 'center' },
});
