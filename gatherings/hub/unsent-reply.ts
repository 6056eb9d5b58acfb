import type { Gathering } from '@/contracts/gathering';
import { type DeviceUser, replyIn } from '@/gatherings/rules/reply-form';

import type { HubState } from './hub-state';

type Typed = Pick<HubState, 'form' | 'faceChosen'>;

/**
 * Keeps the reply that was being typed when the user went to sign in. It returns to the form if
 * they are still not signed in afterwards.
 */
export class UnsentReply {
  private kept: { typed: Typed; code: string; guestId?: string } | null = null;

  keep({ selected, form, faceChosen }: HubState, { ready, account }: DeviceUser): void {
    if (!selected?.event || !ready || account) return;
    const guestId = replyIn(selected.event)?.id;
    this.kept = { typed: { form, faceChosen }, code: selected.code, guestId };
  }

  drop(): void {
    this.kept = null;
  }

  /** Returns the typed reply once, and only for the form that it was typed into. */
  take(event: Gathering): Typed | null {
    const { kept } = this;
    this.kept = null;
    const isSame = kept?.code === event.code && kept.guestId === replyIn(event)?.id;
    return isSame ? kept.typed : null;
  }
}
