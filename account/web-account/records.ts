import { z } from 'zod';

import { avatarId } from '@/contracts/fields';

/**
 * What an account keeps of its owner, each part null when it has none. A part that is out of bounds
 * counts as none: a bad name must not lock an account.
 */
const webProfile = z.object({
  name: z.string().max(40).trim().min(1).nullable().catch(null),
  avatarId: avatarId.nullable().catch(null),
});
export type WebProfile = z.infer<typeof webProfile>;

export const webAccount = webProfile.extend({ email: z.string().min(1) });
export type WebAccount = z.infer<typeof webAccount>;

export const sessionToken = z.string().regex(/^[A-Za-z0-9_-]{43}$/);
export const newSession = webAccount.extend({ token: sessionToken });

/** The account as last heard of, kept with the token that it was asked with. */
export const sessionOwner = z.object({ token: sessionToken, account: webAccount });

/** Only the form: whether Google really signed it is for the service to find out. */
export const googleIdToken = z
  .string()
  .max(4096)
  .regex(/^[\w-]+\.[\w-]+\.[\w-]+$/);

/** Whether Google opens the account, and whether there is another way in besides. */
export const googleLink = z
  .object({ linked: z.boolean().catch(false), canUnlink: z.boolean().catch(false) })
  .catch({ linked: false, canUnlink: false })
  .transform(({ linked, canUnlink }) => ({ linked, canUnlink: linked && canUnlink }));
export type GoogleLinkState = z.infer<typeof googleLink>;

export function readProfile(value: unknown): WebProfile {
  return webProfile.safeParse(value).data ?? { name: null, avatarId: null };
}
