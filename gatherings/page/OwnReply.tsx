import { useState } from 'react';

import { journeyCopy } from '@/gatherings/copy/journey';
import { isOtherPerson } from '@/gatherings/rules/other-person';
import { mayCountTwice } from '@/gatherings/rules/replies';
import { formOf, isSaved, type ReplyForm, wrongNumbers } from '@/gatherings/rules/reply-form';
import { Paragraph } from '@/packages/ui/kit';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';

import type { PagePartProps } from './page-view';
import { ClaimPanel, RecoveryPanel } from './RecoveryPanels';
import { ReplyPanel, SavedReply } from './ReplyPanel';
import { WhoseReply } from './WhoseReply';

type OwnReplyProps = PagePartProps & { signedIn: boolean; onSignIn: () => void };

/** The part of the page where a guest replies, and links their reply to an account. */
export function OwnReply({ signedIn, onSignIn, ...shared }: OwnReplyProps) {
  const { lang, hub, state, view, actions } = shared;
  const { mine, claimable, isHost } = view;
  const { busy } = state;
  const [replying, setReplying] = useState(false);
  const [sent, setSent] = useState(false);
  /** Whether the user is being asked whom the reply is for. */
  const [asked, setAsked] = useState(false);
  /** The id of the reply that the guest had already sent when the page opened. */
  const [earlierReply] = useState(mine?.id);

  const over = view.stage === 'after';
  /**
   * Guests who come back, or who are at the evening, are here for the rest of the page, so their
   * saved reply is folded away. After a first reply, the form stays where it was.
   */
  const mayFold = view.stage !== 'before' || mine?.id === earlierReply;
  const settled = mayFold && isSaved(mine, state.form) && !replying;
  const change = () => {
    hub.showPart({});
    setReplying(true);
    setSent(false);
  };
  const reply = () => {
    // The form still stays open until the reply is saved, because `settled` depends on that.
    setReplying(false);
    setSent(true);
    void actions.reply(view.stage === 'night');
  };
  const save = () => {
    const { form } = state;
    const isSendable = wrongNumbers(form).length === 0;
    if (mine && isSendable && isOtherPerson(mine.name, form.name)) setAsked(true);
    else reply();
  };
  const saveAs = (form: ReplyForm) => {
    setAsked(false);
    hub.replyEditor.type(form);
    reply();
  };
  const keep = () => {
    setAsked(false);
    setReplying(false);
    if (mine) hub.replyEditor.type(formOf(mine));
  };

  if (mine && !isHost && (over || settled)) {
    return (
      <>
        <SavedReply lang={lang} onOpen={over ? undefined : change} reply={mine} />
        {sent && mayCountTwice(mine, view.event.guests) && (
          <Paragraph lang={lang}>{journeyCopy[lang].countedTwice}</Paragraph>
        )}
      </>
    );
  }
  return (
    <>
      {claimable && (
        <ClaimPanel
          busy={busy}
          claimable={claimable}
          lang={lang}
          onClaim={() => void actions.claim()}
          onSeparate={view.locked ? undefined : () => hub.replyEditor.startAnew()}
        />
      )}
      {!view.hosting && !over && (
        <ScrollIntoView step={replying ? 'opened' : null}>
          <ReplyPanel {...shared} onSave={save} sent={sent} signedIn={signedIn} />
        </ScrollIntoView>
      )}
      {mine && (
        <WhoseReply
          event={view.event}
          form={state.form}
          lang={lang}
          onClose={() => setAsked(false)}
          onKeep={keep}
          onSave={saveAs}
          saved={mine}
          visible={asked}
        />
      )}
      {mine && !isHost && (
        <RecoveryPanel busy={busy} lang={lang} onSignIn={onSignIn} signedIn={signedIn} />
      )}
    </>
  );
}
