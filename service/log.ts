const FRAMES = 6;
/** How long the log stays silent about what it has just said. */
const PAUSE_MS = 10 * 60_000;

export const DISK_IS_FULL = 'The disk is full: nothing new can be kept.';

/** What the technician reads about an error that can come with each request. */
const troubles: readonly [RegExp, string][] = [
  [/^SQLITE_FULL/, DISK_IS_FULL],
  [
    /^SQLITE_(CORRUPT|NOTADB)/,
    'The data file is damaged: put back a copy, as service/README.md explains.',
  ],
  [/^SQLITE_(IOERR|READONLY)/, 'The disk fails: the data can no longer be read and written.'],
];

const loggedAt = new Map<string, number>();

/**
 * Logs a line, but not again for a while: something that lasts would otherwise fill the log with
 * each request.
 */
export function logSeldom(line: string, pause = PAUSE_MS): void {
  const now = performance.now();
  if (now - (loggedAt.get(line) ?? -Infinity) < pause) return;
  loggedAt.set(line, now);
  console.error(line);
}

/** Logs once a day what the technician has to change. */
export const logDaily = (line: string): void => logSeldom(line, 24 * 60 * 60_000);

export const isFullDisk = (error: unknown): boolean =>
  (error as NodeJS.ErrnoException).code === 'SQLITE_FULL';

/**
 * Logs that the disk is full, and throws any other error. With this, a phone that only wants to read
 * gets its answer even if the service could not store something on the way.
 */
export function ignoreFullDisk(error: unknown): void {
  if (!isFullDisk(error)) throw error;
  logSeldom(DISK_IS_FULL);
}

/**
 * Logs what failed and where in the code, but not the error's message, which may contain what a
 * user typed.
 */
export function logFault(where: string, error: unknown): void {
  if (!(error instanceof Error)) return logSeldom(`lumora:service ${where}`);
  const { name, message, stack = '', code = '' } = error as NodeJS.ErrnoException;
  const [, trouble] = troubles.find(([known]) => known.test(code)) ?? [];
  if (trouble) return logSeldom(trouble);
  const frames = stack
    .replace(message, '')
    .split('\n')
    .filter((line) => /^\s+at /.test(line))
    // Removes the source text that the stack contains for files that were compiled while loading.
    .map((line) => line.replace(/data:.*\?filePath=/, ''));
  const place = frames.slice(0, FRAMES).join('\n');
  logSeldom(`lumora:service ${where} ${name} ${code}\n${place}`);
}
