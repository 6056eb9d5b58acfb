/*
 * Picks the buttons and forms for the current phase of a party turn, according to the viewer's
 * role: player on turn, referee, host or listener. Taps leave through onAction as one of the party
 * actions, and the phase changes only when a new party view arrives. ForbiddenWords serves the
 * game of yes and no, RefereeForm the judging of the word chain.
 */
import type { RoomActionType } from '@/contracts/table/action';
import type { PartyView } from '@/contracts/table/party';
import { chainCopy } from '@/games/chain/copy';
import { newChainWord } from '@/games/chain/rules';
import { GameQuestion } from '@/games/kit/ui';
import { turnQuestion } from '@/games/questions/question-order';
import { bans, yesnoQuestions } from '@/games/timed/yesno-questions';
import { Action, Field, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { colon } from '@/packages/ui/text';
import { isHost } from '@/rooms/room-view/is-host';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { timedCopy } from '@/words/timed';

import { useDraft } from './draft';
import type { PanelProps } from './panel-props';
import { remotePartyCopy, turnTask } from './party-copy';

/**
 * Takes every room action whose name begins with 'party-', so a new one of that form is accepted
 * here without a change.
 */
export type PartyActionType = Extract<RoomActionType, `party-${string}`>;

/**
 * Needed to turn the seconds left into seconds gone. It has to agree with the real length of a
 * turn, or ForbiddenWords passes a wrong time to turnQuestion.
 */
const TURN_SECONDS = 60;

type PartyControlsProps = PanelProps & {
  party: PartyView;
  seconds: number;
  onAction: (type: PartyActionType, text?: string) => void;
};

/** What the viewer may do in this phase of the turn; one player can hold several roles. */
export function PartyControls(props: PartyControlsProps) {
  const { room, lang, busy, party, onAction } = props;
  // words can be missing from the party view; the referee's form then treats the chain as empty.
  const { kind, phase, turn, referee, words = [] } = party;
  const remote = remotePartyCopy[lang];
  const timed = timedCopy[lang];
  const chain = chainCopy[lang];
  const seat = ownSeat(room);
  // Both roles compare seats, not player ids, because the party view names its players by their
  // seat.
  const hasTurn = seat === turn;
  const isReferee = seat === referee;
  const button = (type: PartyActionType, label: string, secondary = false) => (
    <Action disabled={busy} lang={lang} onPress={() => onAction(type)} secondary={secondary}>
      {label}
    </Action>
  );
  const wait = <Paragraph lang={lang}>{remote.waiting}</Paragraph>;

  switch (phase) {
    // The forbidden words already show before the time starts, so that everyone can read them.
    // Only the player on turn can start.
    case 'ready':
      return (
        <>
          {kind === 'yesno' && <ForbiddenWords {...props} />}
          {hasTurn ? button('party-ready', remote.ready) : wait}
        </>
      );
    // Only the word chain has a button to end the turn, as the player has to say when the reciting
    // is over. The host may pause either game.
    case 'playing':
      return (
        <>
          {kind === 'yesno' && <ForbiddenWords {...props} />}
          {kind === 'chain' && hasTurn && button('party-done', chain.recited)}
          {isHost(room) && button('party-pause', remote.pause, true)}
        </>
      );
    // The others get no waiting text in this phase, unlike in 'dispute'.
    case 'judge':
      return isReferee ? (
        <RefereeForm busy={busy} lang={lang} onAction={onAction} room={room} words={words} />
      ) : null;
    case 'dispute':
      return (
        <Panel>
          <Heading lang={lang} small>
            {timed.judge}
          </Heading>
          {isReferee ? (
            <>
              {button('party-confirm', timed.confirm)}
              {button('party-reject', timed.reject, true)}
            </>
          ) : (
            wait
          )}
        </Panel>
      );
    // Resuming is up to the host, like pausing, whoever has the turn.
    case 'paused':
      return (
        <Panel>
          <Heading lang={lang} small>
            {chain.paused}
          </Heading>
          {isHost(room) ? (
            button('party-resume', chain.resume)
          ) : (
            <Paragraph lang={lang}>{remote.waitingForHost}</Paragraph>
          )}
        </Panel>
      );
    // Other phases have no controls here. One of them is 'result', for which RemoteParty draws its
    // own panel.
    default:
      return null;
  }
}

/**
 * Shows the forbidden words. While the time runs, players who are not on turn also get a question to
 * ask, and can report that a forbidden word was said.
 */
function ForbiddenWords({ room, lang, busy, party, seconds, onAction }: PartyControlsProps) {
  const { forbidden, claim } = timedCopy[lang];
  const questions = yesnoQuestions[lang];
  // Works with the time gone, not the time left: with 45 seconds left, 60 - 45 = 15 is passed on.
  // As seconds changes, the question can change during the turn.
  const question = turnQuestion(room.code, party.round, TURN_SECONDS - seconds, questions.length);
  const seat = ownSeat(room);
  // A viewer without a seat has seat -1. They count as asking and see the question, but the claim
  // button also requires a seat.
  const asks = seat !== party.turn && party.phase === 'playing';
  return (
    <Panel>
      {seat === party.turn && (
        <Heading lang={lang} small>
          {turnTask[lang].yesno}
        </Heading>
      )}
      <Paragraph accent lang={lang}>
        {`${forbidden}${colon(lang)}${bans[lang].join(' · ')}`}
      </Paragraph>
      {asks && <GameQuestion lang={lang}>{questions[question]}</GameQuestion>}
      {asks && seat !== -1 && (
        <Action disabled={busy} lang={lang} onPress={() => onAction('party-claim')}>
          {claim}
        </Action>
      )}
    </Panel>
  );
}

type RefereeFormProps = Pick<PartyControlsProps, 'room' | 'lang' | 'busy' | 'onAction'> & {
  words: readonly string[];
};

/** Lets the referee enter the word that was added, or decide that the player is out. */
function RefereeForm({ room, lang, busy, onAction, words }: RefereeFormProps) {
  const [typed, setTyped] = useDraft(room, 'word', '');
  const { judgeNote, word, invalid, correct, wrong } = chainCopy[lang];
  // Before the first word there was nothing to recite, so the player cannot be wrong.
  const hasRecited = words.length > 0;
  // The typed word is checked against the whole chain so far. The message about an invalid word
  // also requires some text, so an untouched field shows no complaint. The button sends the text
  // as typed, not the result of this check.
  const refused = newChainWord(typed, words) === null;
  return (
    <Panel>
      <Heading lang={lang} small>
        {remotePartyCopy[lang].verdict}
      </Heading>
      {hasRecited && <Paragraph lang={lang}>{judgeNote}</Paragraph>}
      <Field
        autoCorrect={false}
        editable={!busy}
        label={word}
        lang={lang}
        maxLength={24}
        onChangeText={setTyped}
        value={typed}
      />
      {typed !== '' && refused && <Paragraph lang={lang}>{invalid}</Paragraph>}
      <Action
        disabled={busy || refused}
        lang={lang}
        onPress={() => onAction('party-correct', typed)}
      >
        {correct}
      </Action>
      {hasRecited && (
        <Action disabled={busy} lang={lang} onPress={() => onAction('party-wrong')} secondary>
          {wrong}
        </Action>
      )}
    </Panel>
  );
}
