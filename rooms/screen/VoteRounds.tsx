/*
 * Draws one round of a vote purely from the room's state and keeps none of its own. In the phase
 * `voting` it offers the options, or a short line in their place once `submitted` is set. In the
 * other unfinished phases it lists the answer of each player, the host's control to go on, and in
 * `reveal` the standings too. A finished game drops the question panel for a heading and the
 * standings.
 */
import { StyleSheet, View } from 'react-native';

import { Action, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle } from '@/packages/ui/text';
import { AnswerColumns } from '@/rooms/panels/AnswerColumns';
import { AnswerRow } from '@/rooms/panels/AnswerRow';
import { AnswersLine, HostNext, RoundLine, RoundQuestion, Standings } from '@/rooms/panels/lines';
import type { PanelProps } from '@/rooms/panels/panel-props';
import { voteOptions, voteQuestion } from '@/rooms/panels/vote-question';
import { roomCopy } from '@/words/room';

/**
 * `onVote` gets the position of the chosen option in the list, counted from 0, and not its text.
 */
type VoteRoundsProps = PanelProps & { onVote: (option: number) => void; onNext: () => void };

/** The games `who` and `two`: all players vote in secret, then everybody sees who chose what. */
export function VoteRounds({ room, lang, busy, onVote, onNext }: VoteRoundsProps) {
  // `votes` is read by seat, so it must keep the order of `players`: with votes of [1, 0], the
  // second player's answer is `options[0]`. A seat without a vote falls back to index -1, which no
  // option has, so that row gets an empty answer.
  const { phase, round, submitted, votes = [], players } = room;
  const words = roomCopy[lang];
  // A vote is sent and shown as an index into this list, so a different order would put other
  // words next to the same vote. Up to four options take the full width each; from five on they
  // stand in two columns.
  const options = voteOptions(room);
  const finished = phase === 'finished';
  // The question of `who` is marked with the language of the room, which can differ from the
  // reader's `lang`; the other game uses `lang`.
  const who = room.game === 'who';

  return (
    <View style={ui.stack}>
      <RoundLine label={words.round} lang={lang} room={room} />
      {finished && <Heading lang={lang}>{words.results}</Heading>}
      {!finished && (
        <ScrollIntoView step={`${round} ${phase}`}>
          <Panel>
            <RoundQuestion
              bright={who ? 'coral' : 'gold'}
              lang={who ? room.locale : lang}
              open={phase === 'voting'}
            >
              {voteQuestion(room, lang)}
            </RoundQuestion>
            {phase === 'voting' ? (
              <>
                <Paragraph lang={lang}>{words.private}</Paragraph>
                {submitted ? (
                  <Paragraph accent lang={lang}>
                    {words.sealed}
                  </Paragraph>
                ) : (
                  <View style={[styles.options, lineStyle(lang)]}>
                    {options.map((option, index) => (
                      <View key={index} style={options.length > 4 ? styles.half : styles.wide}>
                        <Action disabled={busy} lang={lang} onPress={() => onVote(index)} secondary>
                          {option}
                        </Action>
                      </View>
                    ))}
                  </View>
                )}
                <AnswersLine lang={lang} room={room} />
              </>
            ) : (
              <>
                <Heading lang={lang} small>
                  {words.results}
                </Heading>
                <AnswerColumns lang={lang}>
                  {players.map((player, seat) => (
                    <AnswerRow
                      key={player.id}
                      answer={options[votes[seat] ?? -1] ?? ''}
                      lang={lang}
                      missed="–"
                      player={player}
                    />
                  ))}
                </AnswerColumns>
                <HostNext busy={busy} lang={lang} onNext={onNext} room={room} still />
              </>
            )}
          </Panel>
        </ScrollIntoView>
      )}
      {(finished || phase === 'reveal') && <Standings lang={lang} room={room} />}
    </View>
  );
}

/**
 * Two halves of 48.5% leave 3% of the width, which `space-between` puts between the columns, so
 * only a gap between rows is set.
 */
const styles = StyleSheet.create({
  options: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 14 },
  wide: { width: '100%' },
  // Two columns, so that eight options fit on a small phone.
  half: { width: '48.5%' },
});
