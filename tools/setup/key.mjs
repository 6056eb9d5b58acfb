import { X509Certificate } from 'node:crypto';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline/promises';
import { Writable } from 'node:stream';

import { run } from './run.mjs';

/**
 * The family's key lies outside the project, where no clean-up deletes it: phones refuse an update
 * that is signed with another one.
 */
const file = join(homedir(), 'lumora.keystore');

/** Asks for the password of the key, and does not show what is typed. */
async function askPassword() {
  process.stdout.write(`Password of ${file}: `);
  const output = new Writable({ write: (_text, _encoding, done) => done() });
  const terminal = createInterface({ input: process.stdin, output, terminal: process.stdin.isTTY });
  terminal.on('SIGINT', () => process.exit(130));
  const password = await terminal.question('');
  terminal.close();
  process.stdout.write('\n');
  return password;
}

function runJava(program, args, password) {
  const home = process.env.JAVA_HOME;
  return run(home ? join(home, 'bin', program) : program, args, {
    // Others who use this machine can read a command, but not its environment.
    env: { KEY_PASSWORD: password },
  });
}

/**
 * Opens the key that signs the Android app. Returns the fingerprint of its certificate, and a
 * function that signs a file with the SDK's build tools.
 */
export async function openKey() {
  if (!existsSync(file)) {
    throw new Error(`${file} is missing: make it, or put it back, as service/README.md tells.`);
  }
  const password = await askPassword();
  const list = ['-list', '-rfc', '-keystore', file, '-storepass:env', 'KEY_PASSWORD'];
  const keys = (await runJava('keytool', list, password)).split('PrivateKeyEntry').slice(1);
  if (keys.length !== 1) {
    throw new Error(
      `${file} may hold only the app’s key. Copy the file, then remove the others: keytool -delete -alias NAME -keystore ${file}`,
    );
  }
  const certificate = new X509Certificate(keys[0]);
  if (certificate.subject.includes('CN=Android Debug')) {
    throw new Error(
      `Everybody has the key in ${file}: make one of your own, and remove the app from phones that have it, or they refuse the new one.`,
    );
  }
  return {
    fingerprint: certificate.fingerprint256,
    /** Replaces the signature that the file has. */
    sign: (input, output, buildTools) => {
      const tool = ['-jar', join(buildTools, 'lib/apksigner.jar'), 'sign'];
      const key = ['--ks', file, '--ks-pass', 'env:KEY_PASSWORD'];
      const options = ['--v4-signing-enabled', 'false', '--out', output, input];
      return runJava('java', [...tool, ...key, ...options], password);
    },
  };
}
