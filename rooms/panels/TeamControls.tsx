/*
 * Gives the viewer the buttons that fit the phase of the turn and the roles they hold. The
 * viewer's seat is compared with the actor's and the referee's, and being the host is tested apart
 * from both. Each press becomes one action type sent upwards; only the title typed while preparing
 * travels with a text. Nothing changes here after a press, as the next phase arrives with the game
 * data.
 */
import type { RoomActionType } from '@/contracts/table/action';
import type { TeamGameView } from '@/contracts/table/party';
import { Action, Field, Panel, Paragraph } from '@/packages/ui/kit';
import { pressOnEnter } from '@/packages/ui/return-key';
import { isHost } from '@/rooms/room-view/is-host';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { teamCopy } from '@/words/team';
import { timedCopy } from '@/words/timed';

import { useDraft } from './draft';
import type { PanelProps } from './panel-props';
import { remotePartyCopy } from './party-copy';

/**
 * Picks the members of RoomActionType that begin with "team-", so a new action of that form in the
 * contract is accepted here without a change.
 */
export type TeamActionType = Extract<RoomActionType, `team-${string}`>;

type TeamControlsProps = PanelProps & {
  game: TeamGameView;
  onAction: (type: TeamActionType, text?: string) => void;
};

/** What the viewer may do in this phase of the turn; one player can hold several roles. */
export function TeamControls({ room, lang, busy, game, onAction }: TeamControlsProps) {
  const words = timedCopy[lang];
  const { ready, waiting } = teamCopy[lang];
  const seat = ownSeat(room);
  const isActor = seat === game.actor;
  const isReferee = seat === game.referee;
  // For actions without a text. Busy disables them all, so no second action can be pressed while
  // one is under way.
  const button = (type: TeamActionType, label: string, secondary = false) => (
    <Action disabled={busy} lang={lang} onPress={() => onAction(type)} secondary={secondary}>
      {label}
    </Action>
  );
  const wait = <Paragraph lang={lang}>{waiting}</Paragraph>;

  // The result phase falls to the default and draws nothing, since RemoteTeam shows the host's
  // button for the next turn itself.
  switch (game.phase) {
    case 'prepare':
      if (!isReferee) return wait;
      return (
        <SecretTitle
          busy={busy}
          lang={lang}
          onSave={(title) => onAction('team-prepare', title)}
          room={room}
        />
      );
    case 'ready':
      return isActor ? button('team-ready', ready) : wait;
    // Separate tests and not a choice of one, because the roles can overlap: a referee who is also
    // the host gets the buttons for a correct answer and for the pause, plus the claim if the game
    // is "banned". A viewer with none of the roles gets no button.
    case 'playing':
      return (
        <>
          {isReferee && button('team-correct', words.correct)}
          {isReferee && game.kind === 'banned' && button('team-claim', words.claim, true)}
          {isActor && button('team-skip', words.skip, true)}
          {isHost(room) && button('team-pause', remotePartyCopy[lang].pause, true)}
        </>
      );
    case 'paused':
      return (
        <>
          <Paragraph accent lang={lang}>
            {words.paused}
          </Paragraph>
          {isHost(room) && button('team-resume', words.resume)}
        </>
      );
    // Only the referee can end a dispute, by confirming or rejecting; everybody else, the actor
    // included, sees the waiting line.
    case 'dispute':
      return (
        <Panel>
          <Paragraph accent lang={lang}>
            {words.judge}
          </Paragraph>
          {isReferee ? (
            <>
              {button('team-confirm', words.confirm)}
              {button('team-reject', words.reject, true)}
            </>
          ) : (
            wait
          )}
        </Panel>
      );
    default:
      return null;
  }
}

type SecretTitleProps = PanelProps & { onSave: (title: string) => void };

function SecretTitle({ room, lang, busy, onSave }: SecretTitleProps) {
  const [typed, setTyped] = useDraft(room, 'title', '');
  // Trimmed for the check and for saving, while the field keeps the text as typed; a title of
  // spaces alone counts as empty.
  const title = typed.trim();
  const words = timedCopy[lang];
  // Shared by the button and the Enter key, so both follow the same rule for being disabled and
  // save the same trimmed title.
  const save = { disabled: busy || title === '', onPress: () => onSave(title) };
  return (
    <Panel>
      <Paragraph lang={lang}>{teamCopy[lang].prepare}</Paragraph>
      <Field
        {...pressOnEnter(save)}
        editable={!busy}
        label={words.secret}
        lang={lang}
        maxLength={80}
        onChangeText={setTyped}
        value={typed}
      />
      <Action {...save} lang={lang}>
        {words.save}
      </Action>
    </Panel>
  );
}
