import { keepCrashReportsQuiet } from '@/platform/crash-report';

const OWN = 'lumora:';

const nameOf = (error: unknown) => (error instanceof Error ? error.name : typeof error);

/** Logs where a drawing failed, but never the message, which may hold what somebody typed. */
export function reportRenderError(
  tag: 'lumora:screen' | 'lumora:root',
  error: unknown,
  componentStack: string | null | undefined,
): void {
  const chain = (componentStack ?? '')
    .split('\n')
    .map((line) => line.trim().split(' '))
    // Some engines put the message between the components.
    .filter(([at, component]) => at === 'at' && component)
    .map(([, component]) => component)
    .slice(0, 6)
    .join(' < ');
  console.error(tag, nameOf(error), chain);
}

/** React logs each error that a boundary catches, message and all. Here only names get through. */
export function logNamesOnly(): void {
  const write = console.error;
  console.error = (...entry: unknown[]) => {
    const [first] = entry;
    const own = typeof first === 'string' && first.startsWith(OWN);
    write(...(own ? entry : [nameOf(first)]));
  };
  keepCrashReportsQuiet();
}
