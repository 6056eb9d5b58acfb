import { once } from 'node:events';
import { createInterface } from 'node:readline/promises';
import { Writable } from 'node:stream';

/**
 * Asks a question in the terminal, and returns the answer, which is not shown while it is typed.
 * Without an answer, as when the input is empty, returns an empty text.
 */
export async function ask(question) {
  process.stdout.write(question);
  const output = new Writable({ write: (_text, _encoding, done) => done() });
  const terminal = createInterface({ input: process.stdin, output, terminal: process.stdin.isTTY });
  terminal.on('SIGINT', () => process.exit(130));
  const ended = once(terminal, 'close').then(() => '');
  const answer = await Promise.race([terminal.question(''), ended]);
  terminal.close();
  process.stdout.write('\n');
  return answer;
}
