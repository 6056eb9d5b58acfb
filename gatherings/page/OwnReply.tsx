import { useState } from 'react';

import { isSaved } from '@/gatherings/rules/reply-form';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';

import type { PagePartProps } from './page-view';
import { ClaimPanel, RecoveryPanel } from './RecoveryPanels';
import { ReplyPanel, SavedReply } from './ReplyPanel';

type OwnReplyProps = PagePartProps & { signedIn: boolean; onSignIn: () => void };

/** The part of the page where a guest replies, and links their reply to an account. */
export function OwnReply({ signedIn, onSignIn, ...shared }: OwnReplyProps) {
  const { lang, hub, state, view, actions } = shared;
  const { mine, claimable, isHost } = view;
  const { busy } = state;
  const [replying, setReplying] = useState(false);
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
  };
  const reply = () => {
    // The form still stays open until the reply is saved, because `settled` depends on that.
    setReplying(false);
    void actions.reply(view.stage === 'night');
  };

  if (mine && !isHost && (over || settled)) {
    return <SavedReply lang={lang} onOpen={over ? undefined : change} reply={mine} />;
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
          <ReplyPanel {...shared} onSave={reply} />
        </ScrollIntoView>
      )}
      {mine && !isHost && (
        <RecoveryPanel busy={busy} lang={lang} onSignIn={onSignIn} signedIn={signedIn} />
      )}
    </>
  );
}
