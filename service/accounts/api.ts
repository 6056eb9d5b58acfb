/*
 * Connects the account routes to Accounts. Each route names the schemas of its body and reply, and
 * its handler counts attempts where guessing is possible, finds the account, and leaves the rules
 * about accounts to Accounts. Signing up or in answers with a new session token, and later
 * requests are tied to an account through requireAccount. Deleting an account asks for the
 * password or a Google token again instead of relying on the session.
 */
import { z } from 'zod';

import { EMAIL_MAX, normalEmail, PASSWORD_MAX, PASSWORD_MIN } from '@/contracts/credentials';
import { avatarId, trimmedText } from '@/contracts/fields';
import { gameResult } from '@/contracts/results';
import { normalizeTyped } from '@/contracts/typed-digits';
import { type Api, type Ask, type Asker, OK, okReply } from '@/service/http';
import { PHONES_OF_A_HOME, RateLimit } from '@/service/limits';
import { Refusal } from '@/service/refusal';

import type { Account, Accounts } from './accounts';
import type { GoogleVerifier } from './google';

/**
 * Normalises before the length and format are checked, so handlers see one form of an address and
 * its spellings share one count of attempts.
 */
const email = z.string().overwrite(normalEmail).max(EMAIL_MAX).email();
/**
 * Checks the length as typed and passes the text on unchanged, because Accounts also has to try
 * the raw form for older passwords.
 */
const password = z.string().min(PASSWORD_MIN).max(PASSWORD_MAX);
const credentials = z.object({ email, password });
/**
 * A new password must still be long enough without its invisible characters, which `normalizeTyped`
 * removes. Older passwords need not be.
 */
const newCredentials = credentials.extend({
  password: password.refine((typed) => normalizeTyped(typed).length >= PASSWORD_MIN),
});
const google = z.object({ idToken: z.string().max(4096) });
/** `silent`: the phone signs in by itself, without having asked the user. Older apps don't say so. */
const googleSignIn = google.extend({ silent: z.boolean().optional() });
const profile = z.object({ name: trimmedText(1, 40).nullable(), avatarId: avatarId.nullable() });

/** Limits the length of names, because a history is always sent as a whole. */
const keptResult = gameResult.refine(({ players }) =>
  players.every(({ name }) => name.length <= 100),
);

const account = profile.extend({ email: z.string() });
const session = account.extend({ token: z.string() });
const googleLink = z.object({ linked: z.boolean(), canUnlink: z.boolean() });

const MINUTE = 60_000;

/** Returns the account that a request comes from, and refuses requests without one. */
export function requireAccount({ account }: Asker): Account {
  // Differs from `unauthorized`, which stands for credentials that were refused: here the request
  // has no valid session at all.
  if (!account) throw new Refusal('unauthenticated');
  return account;
}

type Options = {
  accounts: Accounts;
  verifyGoogle: GoogleVerifier;
  /** `device` is the id of the phone that asks for it. */
  deleteAccount: (account: Account, device: string | null) => Promise<void>;
  now: () => number;
};

/**
 * Registers the routes on `api`. The two counters belong to this call and are shared by its
 * routes, so calling it again would start with empty counts.
 */
export function accountsApi(
  api: Api,
  { accounts, verifyGoogle, deleteAccount, now }: Options,
): void {
  // Counts attempts for each pair of address and account: guessing a password from one address does
  // not lock out the owner at another.
  const perAddressAndAccount = new RateLimit(10, 15 * MINUTE, now);
  // A wider limit over all accounts, against trying many addresses or signing up in bulk from one
  // place. It leaves room for several phones behind the same address.
  const perAddress = new RateLimit(5 * PHONES_OF_A_HOME, 15 * MINUTE, now);
  const logIn = async ({ address, body }: Ask<z.infer<typeof credentials>>) => {
    const door = `${address} ${body.email}`;
    // Both attempts are counted before the slow password check, so guesses sent at the same time
    // cannot slip past the limit.
    perAddress.countAttempt(address);
    perAddressAndAccount.countAttempt(door);
    const found = await accounts.logIn(body.email, body.password);
    // Reached only after the right password, since logIn throws otherwise. Nine wrong guesses and
    // then a success leave the full ten attempts; the count for the address alone stays.
    perAddressAndAccount.forget(door);
    return found;
  };
  const enter = (found: Account) => ({ ...found, token: accounts.openSession(found) });
  const remove = async (found: Account, { device }: Asker) => {
    await deleteAccount(found, device);
    return OK;
  };

  api.on('POST', '/api/account/signup', {
    body: newCredentials,
    reply: session,
    handle: async ({ address, body }) => {
      perAddress.countAttempt(address);
      return enter(await accounts.signUp(body.email, body.password));
    },
  });
  api.on('POST', '/api/account/login', {
    body: credentials,
    reply: session,
    handle: async (ask) => enter(await logIn(ask)),
  });
  api.on('POST', '/api/account/google', {
    body: googleSignIn,
    reply: session,
    handle: async ({ address, body }) => {
      perAddress.countAttempt(address);
      // The token is verified before Accounts is asked, so a bad one creates nothing. If `silent`
      // is missing, it counts as false and an account may be created.
      return enter(accounts.enterWithGoogle(await verifyGoogle(body.idToken), body.silent));
    },
  });
  api.on('POST', '/api/account/logout', {
    reply: okReply,
    handle: ({ token }) => {
      // Signing out without a token, or with one whose session is already gone, also succeeds.
      if (token) accounts.closeSession(token);
      return OK;
    },
  });
  api.on('POST', '/api/account/delete', {
    body: credentials,
    reply: okReply,
    // Goes through the same logIn as signing in, so guesses made here count towards the same
    // limits.
    handle: async (ask) => remove(await logIn(ask), ask),
  });
  api.on('POST', '/api/account/delete/google', {
    body: google,
    reply: okReply,
    handle: async (ask) => {
      perAddress.countAttempt(ask.address);
      // Finds the account by its linked Google user and not by the e-mail address, so an unlinked
      // account with the same address is not deleted.
      const found = accounts.byGoogle((await verifyGoogle(ask.body.idToken)).subject);
      if (!found) throw new Refusal('unauthorized');
      return remove(found, ask);
    },
  });

  api.on('GET', '/api/account/session', { reply: account, handle: requireAccount });
  api.on('PUT', '/api/account/profile', {
    body: profile,
    reply: account,
    handle: (ask) => accounts.saveProfile(requireAccount(ask), ask.body.name, ask.body.avatarId),
  });

  api.on('GET', '/api/account/google', {
    reply: googleLink,
    handle: (ask) => accounts.googleLink(requireAccount(ask)),
  });
  api.on('POST', '/api/account/google/link', {
    body: google,
    reply: googleLink,
    handle: async (ask) => {
      const owner = requireAccount(ask);
      // The account is required before the token is verified, and the reply is read from the store
      // afterwards, so it shows the new state.
      accounts.linkGoogle(owner, await verifyGoogle(ask.body.idToken));
      return accounts.googleLink(owner);
    },
  });
  api.on('POST', '/api/account/google/unlink', {
    reply: googleLink,
    handle: (ask) => {
      const owner = requireAccount(ask);
      accounts.unlinkGoogle(owner);
      return accounts.googleLink(owner);
    },
  });

  api.on('PUT', '/api/account/history', {
    body: keptResult,
    reply: okReply,
    // Sending the same result again replaces its record, so a phone may repeat the request after a
    // lost answer.
    handle: (ask) => {
      accounts.keepResult(requireAccount(ask), ask.body);
      return OK;
    },
  });
  api.on('GET', '/api/account/history', {
    reply: z.object({ results: z.array(gameResult) }),
    handle: (ask) => ({ results: accounts.keptResults(requireAccount(ask)) }),
  });
  api.on('DELETE', '/api/account/history', {
    reply: okReply,
    handle: (ask) => {
      accounts.forgetResults(requireAccount(ask));
      return OK;
    },
  });
}
