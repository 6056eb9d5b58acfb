import { makePictures } from './build.mjs';
import { makeSounds } from './sounds.mjs';

/** What a failed tool says, and the sentence that the user reads instead. */
const causes = [
  [/no space left on device/i, 'The disk is full.'],
  [/\bSIG(KILL|ABRT)\b|out of memory|ENOMEM/i, 'It needs more memory: the first start takes 1 GB.'],
  [
    /request to https?:\/\/([^/\s]+)\S* failed/,
    'Its packages are missing, and $1 does not answer.',
  ],
  [/EACCES: permission denied, \w+ '(.+?)'/, 'The user who runs it may not read and write $1.'],
  [/keytool ENOENT/, 'Install a JDK, version 17 or 21, or set JAVA_HOME to its folder.'],
  [/password was incorrect|UnrecoverableKeyException/, 'The key has another password.'],
  [/^LUMORA_\w+ .*/m, '$&'],
];

/** Returns one sentence for a known cause, and all that the failed tool has said for any other. */
export function reasonOf({ message }) {
  const known = causes.find(([pattern]) => pattern.test(message));
  if (!known) return message;
  const [pattern, sentence] = known;
  return message.match(pattern)[0].replace(pattern, sentence);
}

/**
 * Takes these steps one after the other. If one fails, says why `name` cannot start, and ends this
 * process.
 */
export async function prepare(name, ...steps) {
  // Goes on when the terminal is gone: without a listener, the next line would end this process.
  for (const output of [process.stdout, process.stderr]) output.on('error', () => undefined);
  try {
    for (const step of steps) await step();
  } catch (error) {
    console.error(`${name} cannot start. ${reasonOf(error)}`);
    process.exit(1);
  }
}

export const makePicturesAndSounds = () => Promise.all([makePictures(), makeSounds()]);
