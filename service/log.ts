const FRAMES = 6;

export const DISK_IS_FULL = 'The disk is full: nothing new can be kept.';

export const isFullDisk = (error: unknown): boolean =>
  (error as NodeJS.ErrnoException).code === 'SQLITE_FULL';

/**
 * Logs that the disk is full, and throws any other error. With this, a phone that only wants to read
 * gets its answer even if the service could not store something on the way.
 */
export function passOverFullDisk(error: unknown): void {
  if (!isFullDisk(error)) throw error;
  console.error(DISK_IS_FULL);
}

/**
 * Logs what failed and where in the code, but not the error's message, which may contain what a
 * user typed.
 */
export function logFault(where: string, error: unknown): void {
  if (!(error instanceof Error)) return console.error('lumora:service', where);
  const { name, message, stack = '', code = '' } = error as NodeJS.ErrnoException;
  if (isFullDisk(error)) return console.error(DISK_IS_FULL);
  const frames = stack
    .replace(message, '')
    .split('\n')
    .filter((line) => /^\s+at /.test(line))
    // Removes the source text that the stack contains for files that were compiled while loading.
    .map((line) => line.replace(/data:.*\?filePath=/, ''));
  console.error('lumora:service', where, name, code, `\n${frames.slice(0, FRAMES).join('\n')}`);
}
