import { z } from 'zod';

import { avatarId } from '@/contracts/fields';

/**
 * The name and face that an account keeps, null where it has none. An invalid one counts as none,
 * so that a bad name does not lock the user out.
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

/** The account as the service last described it, together with the token of that session. */
export const sessionOwner = z.object({ token: sessionToken, account: webAccount });

/** Checks only the form; the service verifies that Google has signed the token. */
export const googleIdToken = z
  .string()
  .max(4096)
  .regex(/^[\w-]+\.[\w-]+\.[\w-]+$/);

/**
 * Whether the user can sign in with Google, and whether that link can be removed, because there is
 * another way to sign in.
 */
export const googleLink = z
  .object({ linked: z.boolean().catch(false), canUnlink: z.boolean().catch(false) })
  .catch({ linked: false, canUnlink: false })
  .transform(({ linked, canUnlink }) => ({ linked, canUnlink: linked && canUnlink }));
export type GoogleLinkState = z.infer<typeof googleLink>;

export function readProfile(value: unknown): WebProfile {
  return webProfile.safeParse(value).data ?? { name: null, avatarId: null };
}
