/*
 * Runs the screen of a party game in a room, either the word chain or yes and no. RemoteParty
 * chooses between the final podium and the current turn. PartyTurn works out the remaining seconds
 * once and hands them to the card with the clock and to the controls, so both show the same
 * moment. Depending on the phase it then adds the expiry panel, the chain of words or the result
 * of the turn, and lists all players at the bottom.
 */
import { StyleSheet, View } from 'react-native';

import type { PartyView } from '@/contracts/table/party';
import { chainCopy } from '@/games/chain/copy';
import { WholeName } from '@/games/kit/WholeName';
import { ResultsPodium } from '@/games/podium/ResultsPodium';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { shownName } from '@/packages/ui/names';
import { formatProgress } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { gameIconNames } from '@/packages/ui/pictures';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { colon, fill, lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { playersWithPoints } from '@/rooms/room-view/players-with-points';
import { Face } from '@/rooms/score-sheets/Face';
import { partyCopy } from '@/words/party';
import { timedCopy } from '@/words/timed';

import { ChainWords } from './ChainWords';
import { HostNext } from './lines';
import type { PanelProps } from './panel-props';
import { remotePartyCopy } from './party-copy';
import { type PartyActionType, PartyControls } from './PartyControls';
import { TurnLine } from './TurnLine';
import { secondsLeft, useSecondsLeft } from './use-seconds-left';

type RemotePartyProps = PanelProps & { onAction: (type: PartyActionType, text?: string) => void };

/** The word chain, or yes and no: one player has the turn, another one judges. */
export function RemoteParty(props: RemotePartyProps) {
  const { room, lang } = props;
  // Checked before room.party, so the podium appears whether or not a party view is still there.
  if (room.phase === 'finished') {
    return <ResultsPodium lang={lang} players={playersWithPoints(room)} />;
  }
  return room.party ? <PartyTurn {...props} party={room.party} /> : null;
}

function PartyTurn({ room, lang, busy, onAction, party }: RemotePartyProps & { party: PartyView }) {
  const { kind, phase, turn, round, rounds, award = 0 } = party;
  const untilEnd = useSecondsLeft(party.deadline, party.serverNow);
  // The countdown to the deadline counts only while the turn is being played. In the other phases,
  // such as 'paused', the clock shows the time that the party view says remains.
  const seconds = phase === 'playing' ? untilEnd : secondsLeft(party.remaining);
  // Expiry is noticed on the phone, but the phase does not change by itself: someone has to press
  // the button that sends 'party-timeout'. Any viewer gets that button, and it replaces all of
  // PartyControls, including pause and claim.
  const expired = phase === 'playing' && seconds === 0;
  const words = remotePartyCopy[lang];
  const { next, finish } = partyCopy[lang];

  // The step joins phase, turn and expiry, such as 'playing 2 false', so a change in any of them
  // counts as a new step. Rounds count from 0: with 5 rounds, round 4 is the last, since 4 + 1
  // equals 5, and the host's button then reads finish. Players who are out are faded as one layer
  // and show a word instead of their score.
  return (
    <View style={ui.stack}>
      <Paragraph lang={lang}>{words.voice}</Paragraph>
      <TurnCard lang={lang} party={party} room={room} seconds={seconds} />
      <ScrollIntoView step={`${phase} ${turn} ${expired}`} style={ui.stack}>
        {expired ? (
          <Panel>
            <LiveRegion arriving>
              <Paragraph accent lang={lang}>
                {words.expired}
              </Paragraph>
            </LiveRegion>
            <Action disabled={busy} lang={lang} onPress={() => onAction('party-timeout')}>
              {words.timeout}
            </Action>
          </Panel>
        ) : (
          <PartyControls
            busy={busy}
            lang={lang}
            onAction={onAction}
            party={party}
            room={room}
            seconds={seconds}
          />
        )}
        {kind === 'chain' && <ChainWords lang={lang} party={party} />}
        {phase === 'result' && (
          <Panel>
            <Heading lang={lang} small>
              {`${timedCopy[lang].turnScore}${colon(lang)}${award}`}
            </Heading>
            <HostNext
              busy={busy}
              lang={lang}
              onNext={() => onAction('party-next')}
              room={room}
              waiting={words.waitingForHost}
            >
              {round + 1 === rounds ? finish : next}
            </HostNext>
          </Panel>
        )}
      </ScrollIntoView>
      <View style={[styles.players, lineStyle(lang)]}>
        {room.players.map(({ id, name, avatarId }, seat) => (
          <View
            key={id}
            needsOffscreenAlphaCompositing
            style={[styles.player, !party.alive[seat] && styles.out]}
          >
            <Face id={avatarId} ring={palette.line} size={48} />
            <WholeName name={name} style={styles.name} />
            <Text {...nameFit} style={styles.name}>
              {party.alive[seat] ? room.scores[seat] : chainCopy[lang].out}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

type TurnCardProps = Omit<PanelProps, 'busy'> & { party: PartyView; seconds: number };

function TurnCard({ room, lang, party, seconds }: TurnCardProps) {
  // The word chain shows how many words it has, because its length tells more than the round does.
  // Yes and no shows the round, counted from 1 for the reader.
  const { kind, round, rounds, wordCount } = party;
  const words = remotePartyCopy[lang];
  // turn and referee are seats and have to be valid indexes into room.players; the avatars and the
  // name are read from both without a check.
  const player = room.players[party.turn];
  const referee = room.players[party.referee];
  // The clock changes color from 5 seconds down, in whatever phase. The mint ring marks the player
  // on turn, while the referee gets a smaller, plain one.
  return (
    <Panel>
      <View style={[styles.top, lineStyle(lang)]}>
        <ArtIcon name={gameIconNames[kind]} />
        <Paragraph lang={lang}>
          {kind === 'chain'
            ? fill(chainCopy[lang].count, { n: wordCount })
            : `${partyCopy[lang].round} ${formatProgress(lang, round + 1, rounds)}`}
        </Paragraph>
      </View>
      <View style={styles.turn}>
        <Face id={player.avatarId} ring={palette.mint} size={96} />
        <TurnLine lang={lang} room={room} turn={party.turn} word={words.turn} />
        <Text style={[styles.seconds, seconds <= 5 && styles.hurry]}>{seconds}</Text>
      </View>
      <View style={[styles.referee, lineStyle(lang)]}>
        <Face id={referee.avatarId} ring={palette.line} size={32} />
        <Paragraph lang={lang}>
          {`${words.referee}${colon(lang)}${shownName(referee.name, lang)}`}
        </Paragraph>
      </View>
    </Panel>
  );
}

/**
 * Four players take 88 % of the width plus three gaps of 8: at a width of 340 that is about 323. A
 * fifth would need 110 % and so wraps to the next row.
 */
const styles = StyleSheet.create({
  top: { alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  turn: { alignItems: 'center', gap: 10 },
  seconds: { fontFamily: fonts.bold, fontSize: 72, lineHeight: 92, color: palette.cream },
  hurry: { color: palette.coral },
  referee: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  players: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  // Four players fit in a row.
  player: { width: '22%', alignItems: 'center', gap: 2 },
  out: { opacity: 0.4 },
  name: {
    maxWidth: '100%',
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: palette.cream,
    textAlign: 'center',
  },
});
