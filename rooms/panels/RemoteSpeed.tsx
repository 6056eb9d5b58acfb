/*
 * Shows a timed question that opens and closes at set moments, then who answered what. While
 * voting, two countdowns taken from the room's speed data decide whether the options can be
 * pressed; in the reveal, the votes are turned back into option texts by seat. The question card
 * is the same in both phases, with the clock added above the question during voting. The last
 * phase returns early with just the standings.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { RoomView } from '@/contracts/table/view';
import { speedRoomCopy } from '@/games/speed/room-copy';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { wasRight } from '@/rooms/room-view/question';
import { roomCopy } from '@/words/room';

import { AnswerColumns } from './AnswerColumns';
import { AnswerRow } from './AnswerRow';
import { AnswersLine, HostNext, RoundLine, RoundQuestion, Standings, SteadyLine } from './lines';
import type { PanelProps } from './panel-props';
import { useSecondsLeft } from './use-seconds-left';

type RemoteSpeedProps = PanelProps & { onVote: (option: number) => void; onNext: () => void };

/** The same proverb for everybody; a quick right answer earns more points than a slow one. */
export function RemoteSpeed(props: RemoteSpeedProps) {
  const { room, lang, busy, onNext } = props;
  // The timing data is optional in the room view. Without it the voting phase draws no question
  // and no options, because the countdowns have nothing to run on.
  const { phase, round, speed } = room;
  if (phase === 'finished') {
    return (
      <View style={ui.stack}>
        <Heading lang={lang}>{roomCopy[lang].results}</Heading>
        <Standings lang={lang} room={room} />
      </View>
    );
  }
  // The step joins round and phase, so it changes when either one does: "2 voting" becomes "2
  // reveal", then "3 voting".
  return (
    <View style={ui.stack}>
      <RoundLine label={roomCopy[lang].round} lang={lang} room={room} />
      <ScrollIntoView step={`${round} ${phase}`} style={ui.stack}>
        {phase === 'voting' && speed && <OpenQuestion {...props} speed={speed} />}
        {phase === 'reveal' && (
          <>
            <QuestionCard room={room} />
            <SpeedReveal {...props} />
            <HostNext busy={busy} lang={lang} onNext={onNext} room={room} still />
          </>
        )}
      </ScrollIntoView>
      {phase === 'reveal' && <Standings lang={lang} room={room} />}
    </View>
  );
}

/**
 * Children come above the question inside the panel; OpenQuestion puts the ready line and the
 * clock there, and the reveal passes none.
 */
function QuestionCard({ room, children }: PropsWithChildren<{ room: RoomView }>) {
  const { question, locale } = room;
  return (
    <Panel>
      {children}
      {question && (
        <RoundQuestion lang={locale} open={room.phase === 'voting'}>
          {question.prompt}
        </RoundQuestion>
      )}
    </Panel>
  );
}

/**
 * NonNullable lets OpenQuestion read the times without checks, so the caller has to test speed
 * before rendering it.
 */
type OpenQuestionProps = RemoteSpeedProps & { speed: NonNullable<RoomView['speed']> };

function OpenQuestion({ room, lang, busy, speed, onVote }: OpenQuestionProps) {
  const { opensAt, deadline, serverNow } = speed;
  // Both countdowns are given the same serverNow, so opening and deadline are measured from one
  // reference time. They run side by side from the start, because hooks may not be called
  // conditionally.
  const untilOpen = useSecondsLeft(opensAt, serverNow);
  const untilEnd = useSecondsLeft(deadline, serverNow);
  const words = speedRoomCopy[lang];
  const early = untilOpen > 0;
  const late = untilEnd === 0;
  // One clock serves both waits. With 3 seconds until the opening and 23 until the end it shows 3
  // and the options are disabled; at 0 and 20 it shows 20 and they can be pressed; at 0 and 0 late
  // is true and they are disabled again.
  const seconds = early ? untilOpen : untilEnd;
  // The coral colour needs !early as well as five seconds or fewer, otherwise the countdown to the
  // opening would already look like the end of the time. After a vote the sealed line replaces the
  // options, but the clock goes on.
  return (
    <>
      <QuestionCard room={room}>
        <SteadyLine hidden={!early} lang={lang}>
          {words.ready}
        </SteadyLine>
        <View style={[styles.clock, lineStyle(lang)]}>
          <ArtIcon name="ui-timer" />
          <Text style={[styles.seconds, !early && seconds <= 5 && styles.hurry]}>{seconds}</Text>
          <Paragraph lang={lang}>{words.seconds}</Paragraph>
        </View>
        {late && <Paragraph lang={lang}>{words.expired}</Paragraph>}
      </QuestionCard>
      {room.submitted ? (
        <Panel>
          <Paragraph accent lang={lang}>
            {roomCopy[lang].sealed}
          </Paragraph>
        </Panel>
      ) : (
        <View style={[styles.options, lineStyle(lang)]}>
          {room.question?.options?.map((option, index) => (
            <View key={option} style={styles.option}>
              <Action
                disabled={busy || early || late}
                lang={lang}
                onPress={() => onVote(index)}
                secondary
              >
                {option}
              </Action>
            </View>
          ))}
        </View>
      )}
      <AnswersLine lang={lang} room={room} />
      <Paragraph lang={lang}>{words.network}</Paragraph>
    </>
  );
}

function SpeedReveal({ room, lang }: PanelProps) {
  const { question, players, votes = [], locale } = room;
  const { correct, missed } = speedRoomCopy[lang];
  // Votes are indexes into this list. The empty list keeps the lookups below from failing when
  // there is no question or it has no options.
  const options = question?.options ?? [];
  // Votes and players are matched by seat, so both lists must keep the same order. A vote of 2
  // shows the third option; a seat without a vote becomes -1, which finds nothing and gives an
  // empty answer. The ?? matters here, because a vote of 0 is a real choice.
  return (
    <>
      <Panel>
        <Paragraph lang={lang}>{correct}</Paragraph>
        <Text role="heading" style={[styles.correct, textStyle(locale)]}>
          {options[question?.correct ?? 0]}
        </Text>
      </Panel>
      <AnswerColumns lang={lang}>
        {players.map((player, seat) => (
          <AnswerRow
            key={player.id}
            answer={options[votes[seat] ?? -1] ?? ''}
            below
            lang={lang}
            missed={missed}
            player={player}
            right={wasRight(room, seat)}
          />
        ))}
      </AnswerColumns>
    </>
  );
}

/**
 * A basis of 45% with growth puts two options in a row, since a third would pass 100%; an odd last
 * one grows to fill its row.
 */
const styles = StyleSheet.create({
  clock: { alignItems: 'center', gap: 12 },
  seconds: { fontFamily: fonts.bold, fontSize: 46, lineHeight: 60, color: palette.cream },
  hurry: { color: palette.coral },
  options: { flexWrap: 'wrap', gap: 10 },
  option: { flexBasis: '45%', flexGrow: 1 },
  correct: { fontFamily: fonts.bold, fontSize: 22, lineHeight: 32, color: palette.mint },
});
