const FRAMES = 6;

/** Tells what failed and where in the code; a fault's message may hold what somebody typed. */
export function logFault(where: string, error: unknown): void {
  if (!(error instanceof Error)) return console.error('lumora:service', where);
  const { name, message, stack = '', code = '' } = error as NodeJS.ErrnoException;
  if (code === 'SQLITE_FULL') return console.error('The disk is full: nothing new can be kept.');
  const frames = stack
    .replace(message, '')
    .split('\n')
    .filter((line) => /^\s+at /.test(line))
    // Files that were compiled on the way in stand there with their whole text.
    .map((line) => line.replace(/data:.*\?filePath=/, ''));
  console.error('lumora:service', where, name, code, `\n${frames.slice(0, FRAMES).join('\n')}`);
}
