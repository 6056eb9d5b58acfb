import { keepCrashReportsQuiet } from '@/platform/crash-report';

const OWN = 'lumora:';

const nameOf = (error: unknown) => (error instanceof Error ? error.name : typeof error);

/**
 * Logs where drawing has failed, but never the error's message, which may contain what the user has
 * typed.
 */
export function reportRenderError(
  tag: 'lumora:screen' | 'lumora:root',
  error: unknown,
  componentStack: string | null | undefined,
): void {
  const chain = (componentStack ?? '')
    .split('\n')
    .map((line) => line.trim().split(' '))
    // Some engines also write the message into the stack.
    .filter(([at, component]) => at === 'at' && component)
    .map(([, component]) => component)
    .slice(0, 6)
    .join(' < ');
  console.error(tag, nameOf(error), chain);
}

/**
 * Lets only the names of errors into the log, and the entries of `reportRenderError`. Otherwise
 * React would also log the message of each error that a boundary catches.
 */
export function logNamesOnly(): void {
  const write = console.error;
  console.error = (...entry: unknown[]) => {
    const [first] = entry;
    const own = typeof first === 'string' && first.startsWith(OWN);
    write(...(own ? entry : [nameOf(first)]));
  };
  keepCrashReportsQuiet();
}
