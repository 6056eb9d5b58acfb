import { X509Certificate } from 'node:crypto';
import { existsSync, readdirSync } from 'node:fs';
import { homedir } from 'node:os';
import { basename, join } from 'node:path';

import { ask } from './ask.mjs';
import { run } from './run.mjs';

/**
 * The family's key lies outside the project, where no clean-up deletes it: phones refuse an update
 * that is signed with another one.
 */
const file = join(homedir(), 'lumora.keystore');

/** Fails if a key lies in one of the folders that each release makes anew. */
function checkFolders() {
  for (const folder of ['android', 'data/android'].filter(existsSync)) {
    const key = readdirSync(folder, { recursive: true }).find(
      // The tools lay their own key there, which everybody has.
      (name) => /\.(keystore|jks|p12|pfx)$/i.test(name) && basename(name) !== 'debug.keystore',
    );
    if (key) {
      throw new Error(
        `The build would delete the key ${join(folder, key)}. If it signed the app on your phones, move it to ${file}, otherwise out of the project.`,
      );
    }
  }
}

/**
 * Opens the key that signs the Android app. Returns the fingerprint of its certificate, and a
 * function that signs a file with the SDK's build tools.
 */
export async function openKey() {
  checkFolders();
  if (!existsSync(file)) {
    throw new Error(`${file} is missing: make it, or put it back, as service/README.md explains.`);
  }
  const STORE_PASSWORD = await ask(`Password of ${file}: `);
  const runJava = (program, args, KEY_PASSWORD = STORE_PASSWORD) => {
    const home = process.env.JAVA_HOME;
    return run(home ? join(home, 'bin', program) : program, args, {
      // Others who use this machine can read a command, but not its environment.
      env: { STORE_PASSWORD, KEY_PASSWORD },
    });
  };
  const store = ['-J-Duser.language=en', '-keystore', file, '-storepass:env', 'STORE_PASSWORD'];

  const entries = (await runJava('keytool', ['-list', '-rfc', ...store])).split('Alias name: ');
  const keys = entries.filter((entry) => entry.includes('PrivateKeyEntry'));
  if (keys.length !== 1) {
    throw new Error(
      `${file} may hold only the app’s key. Copy the file, then remove the others: keytool -delete -alias NAME -keystore ${file}`,
    );
  }
  const certificate = new X509Certificate(keys[0]);
  if (certificate.subject.includes('CN=Android Debug')) {
    throw new Error(
      `Everybody has the key in ${file}: make one of your own, as service/README.md explains.`,
    );
  }

  const [alias] = keys[0].split('\n');
  // Signs something small, as a wrong password would otherwise show only after the long build.
  const tryKey = (password) =>
    runJava(
      'keytool',
      ['-certreq', '-alias', alias, '-keypass:env', 'KEY_PASSWORD', ...store],
      password,
    );
  let keyPassword = STORE_PASSWORD;
  await tryKey(keyPassword).catch(async () => {
    keyPassword = await ask('Password of the key in it: ');
    await tryKey(keyPassword);
  });

  return {
    fingerprint: certificate.fingerprint256,
    /** Replaces the signature that the file has. */
    sign: (input, output, buildTools) => {
      const tool = ['-jar', join(buildTools, 'lib/apksigner.jar'), 'sign'];
      const passwords = ['--ks-pass', 'env:STORE_PASSWORD', '--key-pass', 'env:KEY_PASSWORD'];
      const options = ['--v4-signing-enabled', 'false', '--out', output, input];
      return runJava('java', [...tool, '--ks', file, ...passwords, ...options], keyPassword);
    },
  };
}
