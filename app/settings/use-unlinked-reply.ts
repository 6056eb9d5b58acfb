import { useEffect, useState } from 'react';

import { connection } from '@/account/gatherings/connection';
import { claimableGuestIn } from '@/gatherings/rules/reply-form';

/**
 * Returns whether a reply that was sent from this device before signing in can still be linked to
 * the account with this e-mail address. False as long as that is not known.
 */
export function useUnlinkedReply(email: string | undefined): boolean {
  const [foundFor, setFoundFor] = useState<string>();
  useEffect(() => {
    if (!email) return;
    let isShown = true;
    const look = async () => {
      const client = await connection();
      // Home has read them already, unless the user has just signed in on another screen.
      const entries = client.latestEntries ?? (await client.list());
      const found = entries.some(({ event }) => event && claimableGuestIn(event));
      if (isShown && found) setFoundFor(email);
    };
    void look().catch(() => undefined);
    return () => {
      isShown = false;
    };
  }, [email]);
  return email !== undefined && foundFor === email;
}
