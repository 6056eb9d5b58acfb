import { accessSync } from 'node:fs';

import { normalEmail } from '@/contracts/credentials';

import { googleVerifier } from './accounts/google';
import { createService } from './app';
import { Store } from './database';
import { env, exitWithError } from './process';
import { newToken, passwordHash } from './secrets';

const [email = ''] = process.argv.slice(2).map(normalEmail);

/**
 * Deletes an account for somebody who has asked for it by e-mail. Sets a new password and then
 * deletes the account with it, as the app does, so that all parts of the service take part.
 */
async function deleteAccount(): Promise<void> {
  const data = env.DATA ?? 'data/lumora.db';
  // Opening the data would create a missing file.
  accessSync(data);
  const store = new Store(data);
  try {
    const password = newToken();
    const hash = await passwordHash(password);
    const sql = 'UPDATE account SET password = ? WHERE email = ?';
    if (store.run(sql, hash, email).changes === 0) {
      throw new Error(`${data} has no account of “${email}”.`);
    }
    const service = createService({ store, verifyGoogle: googleVerifier('') });
    const body = JSON.stringify({ email, password });
    const answer = await service.request('/api/account/delete', { method: 'POST', body });
    if (!answer.ok) throw new Error(await answer.text());
  } finally {
    store.close();
  }
  console.log(`The account of ${email} is deleted.`);
}

void deleteAccount().catch((error) => exitWithError('The deletion', error));
