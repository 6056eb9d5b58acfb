import { accessSync } from 'node:fs';
import { resolve } from 'node:path';

import { normalEmail } from '@/contracts/credentials';

import { googleVerifier } from './accounts/google';
import { assembleService } from './app';
import { Store } from './database';
import { env, exitWithError } from './process';

const [email = ''] = process.argv.slice(2).map(normalEmail);

/** Deletes an account whose owner has asked for it by e-mail, instead of doing so in the app. */
async function deleteForOwner(): Promise<void> {
  const data = resolve(env.DATA ?? 'data/lumora.db');
  // Opening the data would create a missing file.
  accessSync(data);
  const store = new Store(data);
  try {
    const { accounts, deleteAccount } = assembleService({
      store,
      verifyGoogle: googleVerifier(''),
    });
    const account = accounts.byEmail(email);
    if (!account) throw new Error(`${data} has no account of “${email}”.`);
    await deleteAccount(account);
  } finally {
    store.close();
  }
  console.log(`The account of ${email} is deleted from ${data}.`);
}

void deleteForOwner().catch((error) => exitWithError('The deletion', error));
