/*
 * Draws one round of a voting game in which the players hand a phone around, with a different view
 * for each phase. The round itself belongs to the parent: a button sends an action, `transition`
 * turns it into a change for `onRound`, and the changed round comes back as a prop. The current
 * question is looked up again at each render from a number in the round. Its list of choices ties
 * the views together, because a vote is stored as a place in that list, and the vote buttons, the
 * verdict and the announcement all read it that way.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useAudio } from '@/audio/AudioProvider';
import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { ExitActions } from '@/games/kit/ExitActions';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { GamePage } from '@/games/kit/GamePage';
import { cardColours, GameQuestion, GameText } from '@/games/kit/ui';
import { defaultPack, packById } from '@/games/packs/packs';
import { bestSeats, GameEnd, leadersOf, ScoreList, Winners } from '@/games/podium/GameEnd';
import { ResultRows } from '@/games/podium/ResultRows';
import { Action, ArtIcon, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { shownInRow } from '@/packages/ui/names';
import { fonts, palette } from '@/packages/ui/palette';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { haptics } from '@/platform/haptics';
import type { XpAward } from '@/progression/local-xp/queue';
import { copy } from '@/words/app/copy';
import { partyCopy } from '@/words/party';

import { customAt, type CustomQuestion } from './custom-questions';
import {
  majorityPoint,
  transition,
  votesFor,
  winners,
  type VoteAction,
  type VoteRound,
} from './rules';
import { twoChoices } from './two-choices';
import { twoCopy } from './two-copy';

type VoteRoundScreenProps = {
  lang: Locale;
  round: VoteRound;
  /**
   * The numbers in the round are positions in this pack, so it has to stay the pack from which the
   * round was dealt.
   */
  packId: string;
  /**
   * The round refers to these questions by their position. Removing or reordering entries during a
   * round would change which question a number stands for.
   */
  custom: readonly CustomQuestion[];
  /** The experience points that the finished round has earned. */
  award: XpAward | null;
  /**
   * Changes the current round. It takes a function, so that a quick second tap is applied to the
   * phase that the first tap led to.
   */
  onRound: (change: (round: VoteRound) => VoteRound) => void;
  onAgain: () => void;
  onExit: () => void;
  /** Shown at the end of the heading, because the app's header is missing on this screen. */
  languageSwitch: ReactNode;
};

/**
 * A vote is an index into `choices`. In a "who" round these are the players in seat order, so
 * there the index is also a seat.
 */
type Question = { text: string; choices: readonly string[] };

/**
 * Returns the current question. The round stores only its number, so the app's own questions change
 * with the language at once.
 */
function questionOf(
  { mode, order, question, players }: VoteRound,
  { lang, packId, custom }: Pick<VoteRoundScreenProps, 'lang' | 'packId' | 'custom'>,
): Question {
  // `question` counts from 0 and points into `order`. With order [4, 100_001] and question 1, the
  // id is 100_001, which `customAt` reads as entry 1 of the custom list. For an id such as 4 it
  // returns null, and the app's own questions are used below.
  const id = order[question] ?? 0;
  const own = customAt(custom, id);
  if (mode === 'two') {
    // The empty string keeps two entries even if a custom question has no second option, so the
    // places 0 and 1 still exist. An unknown number of the app's own gives no choices at all.
    const choices = own ? [own.text, own.second ?? ''] : (twoChoices[lang][id] ?? []);
    return { text: `${twoCopy[lang].prompt}\n${shownInRow(choices, lang)}`, choices };
  }
  // An unknown pack id falls back to the default pack, and an unknown question number to an empty
  // text, so the screen can still be drawn.
  const pack = packById(packId) ?? defaultPack();
  return { text: own?.text ?? pack.questions[id]?.text[lang] ?? '', choices: players };
}

export function VoteRoundScreen(props: VoteRoundScreenProps) {
  const { lang, round, onRound, onExit } = props;
  const question = questionOf(round, props);
  const audio = useAudio();
  // Every button that moves the round on goes through here, which keeps the vibration and the
  // state change together. The vibration comes with the tap, whether or not `transition` changes
  // anything. Without audio settings there is none.
  const send = (action: VoteAction) => {
    if (audio?.preferences.effects) haptics.selection();
    onRound((current) => transition(current, action));
  };

  return (
    <GamePage>
      <RoundHeader {...props} />
      <Phase {...props} question={question} send={send} />
      <VisuallyHidden>{announcementOf(props, question)}</VisuallyHidden>
      <ExitActions lang={lang} actions={[{ label: partyCopy[lang].back, onPress: onExit }]} />
    </GamePage>
  );
}

function RoundHeader({ lang, round, languageSwitch }: VoteRoundScreenProps) {
  const words = copy[lang];
  const two = round.mode === 'two';
  const rtl = isRtl(lang);
  // `round.question` counts from 0 but people count from 1: question 0 of 7 is shown as 1 of 7.
  const progress = [words.question, round.question + 1, words.of, round.count].join(' ');
  return (
    <View style={[ui.row, lineStyle(lang)]}>
      <ArtIcon name={two ? 'game-two' : 'game-who'} size={44} />
      <View style={styles.rest}>
        {/* The first heading names the browser's tab: the question would soon be an old one. */}
        <View accessible role="heading">
          <GameText rtl={rtl}>{two ? twoCopy[lang].title : words.who}</GameText>
        </View>
        <GameText rtl={rtl} small>
          {round.phase === 'finished' ? partyCopy[lang].results : progress}
        </GameText>
      </View>
      {languageSwitch}
    </View>
  );
}

type PhaseProps = VoteRoundScreenProps & {
  question: Question;
  send: (action: VoteAction) => void;
};

/**
 * Chooses the view for the current phase. The views do not decide what comes next: they send an
 * action, and the rules return the round with its new phase. There is no default case, so a new
 * phase needs a case here before it can show anything.
 */
function Phase(props: PhaseProps) {
  const { lang, round, question, send } = props;
  const words = copy[lang];
  const two = twoCopy[lang];
  const isTwo = round.mode === 'two';
  // `round.voter` is a seat, which is also the index of the player's face. The name is looked up
  // from it for the views that address one player.
  const voter = round.players[round.voter] ?? '';

  switch (round.phase) {
    case 'read':
      return (
        <View style={styles.phase}>
          <QuestionCard lang={lang} text={question.text} two={isTwo} />
          <Paragraph lang={lang}>{isTwo ? two.rules[1] : words.rule2}</Paragraph>
          <Action lang={lang} onPress={() => send({ type: 'start-votes' })}>
            {words.voting}
          </Action>
        </View>
      );
    // Stands before a player's vote and shows neither the question nor any choice. The phone can
    // change hands here, and the vote opens when the named player says so.
    case 'pass':
      return (
        <View style={styles.phase}>
          <CenteredPage>
            <PlayerFace index={round.voter} size={112} />
            <GameText center>{words.passTo}</GameText>
            <GameText center title>
              {voter}
            </GameText>
            <GameText center small>
              {words.passHint}
            </GameText>
          </CenteredPage>
          <Action lang={lang} onPress={() => send({ type: 'open-vote' })}>
            {words.readyVote}
          </Action>
        </View>
      );
    // The place of a button is sent as the vote, so `choices` must not be filtered or sorted here:
    // leaving out the voter's own name, for example, would shift all seats after it. The place is
    // also the key, because two texts may be equal. Five or more choices stand in two columns, and
    // up to four take the full width.
    case 'vote':
      return (
        <View style={styles.phase}>
          <CenteredPage wide>
            {/* The question of "This or that" names both things, which the buttons below repeat. */}
            <GameQuestion bright={isTwo ? 'gold' : 'coral'} lang={lang} small={isTwo}>
              {question.text}
            </GameQuestion>
            <Text role="heading" style={[styles.name, textStyle(lang)]}>
              {isTwo ? two.pick : words.pick}
            </Text>
            <View style={[ui.row, lineStyle(lang)]}>
              <PlayerFace index={round.voter} size={36} />
              <Text style={[styles.name, nameStyle(lang)]}>{voter}</Text>
            </View>
            <Paragraph lang={lang}>{isTwo ? two.rules[2] : words.pickHint}</Paragraph>
          </CenteredPage>
          <View style={[styles.choices, lineStyle(lang)]}>
            {question.choices.map((choice, place) => (
              <View key={place} style={question.choices.length > 4 ? styles.half : styles.wide}>
                <Action
                  fills
                  lang={lang}
                  onPress={() =>
                    send(
                      isTwo ? { type: 'choose', choice: place } : { type: 'vote', player: place },
                    )
                  }
                  secondary
                >
                  {choice}
                </Action>
              </View>
            ))}
          </View>
        </View>
      );
    // Says that the votes are in without showing any result, so that the group can look at the
    // outcome together once somebody presses the button.
    case 'sealed':
      return (
        <View style={styles.phase}>
          <CenteredPage>
            <ArtIcon name={isTwo ? 'game-two' : 'game-who'} size={112} />
            <GameText center title>
              {words.votesIn}
            </GameText>
            <GameText center>{words.revealHint}</GameText>
          </CenteredPage>
          <Action lang={lang} onPress={() => send({ type: 'reveal' })}>
            {words.reveal}
          </Action>
        </View>
      );
    case 'reveal':
      return <Reveal {...props} />;
    case 'finished':
      return <Results {...props} />;
  }
}

/** Returns which choice has won the votes on a question, or which ones are tied. */
function verdictOf({ mode, votes }: VoteRound, { choices }: Question, lang: Locale) {
  // `winners` returns places in `choices`, not names. If it returns [0, 1], the headline is the
  // one for a tie and `chosen` joins both texts; with [1], it is the one for a single winner and
  // `chosen` is just the second text.
  const most = winners(votes, choices.length);
  const tie = most.length > 1;
  return {
    headline:
      mode === 'two'
        ? twoCopy[lang][tie ? 'tie' : 'majority']
        : copy[lang][tie ? 'tie' : 'roundWinner'],
    chosen: shownInRow(
      most.map((choice) => choices[choice]),
      lang,
    ),
  };
}

/**
 * Returns what screen readers announce: whose turn it is, how the vote on a question went, or who
 * has won the round.
 */
function announcementOf({ lang, round }: VoteRoundScreenProps, question: Question): string {
  const { phase, players, voter, scores } = round;
  if (phase === 'pass') return `${copy[lang].passTo} ${players[voter]}`;
  // This relies on the order of the properties in `verdictOf`: the headline is read first and the
  // chosen names after the colon. Swapping them there would swap the spoken text too.
  if (phase === 'reveal') return Object.values(verdictOf(round, question, lang)).join(': ');
  // The other phases announce nothing, because their headings and buttons already say what to do.
  if (phase !== 'finished') return '';
  // A shared first place gives several seats, so all their names are read out.
  return bestSeats(scores)
    .map((seat) => players[seat])
    .join(' · ');
}

function Reveal({ lang, round, question, send }: PhaseProps) {
  const words = copy[lang];
  const { votes, players } = round;
  const isTwo = round.mode === 'two';
  // These are the points for this question alone; the totals of the round are in `round.scores`. A
  // vote is stored at the seat of its voter. In a "who" round, votes [2, 2, 0] give seat 2 two
  // points, seat 0 one and seat 1 none. In a "two" round, a seat is scored by its own vote
  // compared with the majority.
  const scores = players.map((_, seat) =>
    isTwo ? majorityPoint(votes, seat) : votesFor(votes, seat),
  );
  const leaders = leadersOf(scores);
  const { headline, chosen } = verdictOf(round, question, lang);
  // The last of 7 questions has index 6, and 6 + 1 equals the count. This changes only the label
  // of the button: the action is "next" in both cases.
  const last = round.question + 1 === round.count;
  // In a "two" round a winning place is an option and not a seat, so the list stays empty.
  // Otherwise the face of an unrelated player would appear beside the verdict.
  const most = isTwo ? [] : winners(votes, players.length);
  // A single winner gets a face and a large name on one line under a small headline. For a tie or
  // an option, the sizes are the other way round, as several names may need more than one line.
  const onePerson = most.length === 1;

  return (
    <View style={styles.phase}>
      <CenteredPage wide>
        <SideBySide gap={12} lang={lang}>
          <CenteredPage wide>
            <View style={[ui.row, lineStyle(lang)]}>
              {onePerson && <PlayerFace index={most[0]} size={84} />}
              <View style={styles.rest}>
                <Heading lang={lang} small={onePerson}>
                  {headline}
                </Heading>
                <Heading accent={onePerson} lang={lang} oneLine={onePerson} small={!onePerson}>
                  {chosen}
                </Heading>
              </View>
            </View>
          </CenteredPage>
          <ResultRows
            id="vote-score"
            lang={lang}
            players={players}
            rows={scores.map((score, seat) => ({
              seat,
              answer: isTwo ? question.choices[votes[seat] ?? 0] : undefined,
              score: String(score),
              won: leaders.includes(seat),
            }))}
          />
        </SideBySide>
      </CenteredPage>
      <Action lang={lang} onPress={() => send({ type: 'next' })}>
        {last ? words.results : words.next}
      </Action>
    </View>
  );
}

function Results({ lang, round, award, onAgain }: PhaseProps) {
  const words = copy[lang];
  const { scores, players, mode } = round;
  // Several best seats mean a shared win, which needs the title for a tie. With totals [3, 5, 5],
  // seats 1 and 2 share it.
  const shared = bestSeats(scores).length > 1;
  return (
    <GameEnd
      award={award}
      button={
        <Action lang={lang} onPress={onAgain}>
          {words.again}
        </Action>
      }
      details={<ScoreList id="vote-score" lang={lang} players={players} scores={scores} />}
      lang={lang}
      title={shared ? words.resultsTie : words.resultsTitle}
    >
      <Winners
        label={mode === 'two' ? twoCopy[lang].results : words.resultsSub}
        lang={lang}
        players={players}
        scores={scores}
      />
    </GameEnd>
  );
}

function QuestionCard({ lang, text, two }: { lang: Locale; text: string; two: boolean }) {
  // In a low window, such as a phone on its side, the card may shrink to 200 so that the button
  // below it stays within reach. A height of 559 counts as low, 560 does not. The hook renders
  // again when the window changes.
  const short = useWindowDimensions().height < 560;
  const words = copy[lang];
  return (
    <LinearGradient
      colors={cardColours[two ? 'gold' : 'coral']}
      style={[styles.card, { minHeight: short ? 200 : 340 }]}
    >
      <Text style={styles.small}>{two ? twoCopy[lang].title : words.who}</Text>
      <Text role="heading" style={styles.question}>
        {text}
      </Text>
      <Text style={styles.small}>{words.readAloud}</Text>
    </LinearGradient>
  );
}

/**
 * Two halves of 48.5% leave 3% of the row free, which `space-between` puts between them. That is
 * why the choices set a gap for rows only; a fixed column gap could push the second button onto
 * its own row.
 */
const styles = StyleSheet.create({
  choices: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  wide: { width: '100%' },
  // Two columns, so that eight options fit on one screen.
  half: { width: '48.5%' },
  phase: { flexGrow: 1, gap: 16 },
  rest: { flex: 1 },
  name: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 25, color: palette.cream },
  card: { flexGrow: 1, justifyContent: 'space-between', gap: 16, padding: 22, borderRadius: 28 },
  small: {
    fontFamily: fonts.label,
    fontSize: 12,
    lineHeight: 19,
    color: palette.night,
    textAlign: 'center',
  },
  question: {
    fontFamily: fonts.bold,
    fontSize: 27,
    lineHeight: 40,
    color: palette.night,
    textAlign: 'center',
  },
});
