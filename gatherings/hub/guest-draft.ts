import type { Gathering } from '@/contracts/gathering';
import { type DeviceUser, replyIn } from '@/gatherings/rules/reply-form';

import type { HubState } from './hub-state';

type Typed = Pick<HubState, 'form' | 'faceChosen'>;

/** What a guest was typing when they went to sign in: it is there again if they stay a guest. */
export class GuestDraft {
  private kept: { typed: Typed; code: string; guestId?: string } | null = null;

  keep({ selected, form, faceChosen }: HubState, { ready, account }: DeviceUser): void {
    if (!selected?.event || !ready || account) return;
    const guestId = replyIn(selected.event)?.id;
    this.kept = { typed: { form, faceChosen }, code: selected.code, guestId };
  }

  drop(): void {
    this.kept = null;
  }

  /** Gives it back once, to the form that it was typed into. */
  take(event: Gathering): Typed | null {
    const { kept } = this;
    this.kept = null;
    const isSame = kept?.code === event.code && kept.guestId === replyIn(event)?.id;
    return isSame ? kept.typed : null;
  }
}
