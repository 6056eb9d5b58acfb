/** Logs where a drawing failed, but never the message, which may hold what somebody typed. */
export function reportRenderError(
  tag: 'lumora:screen' | 'lumora:root',
  error: unknown,
  componentStack: string | null | undefined,
): void {
  const name = error instanceof Error ? error.name : typeof error;
  const chain = (componentStack ?? '')
    .split('\n')
    .map((line) => line.trim().split(' '))
    // Some engines put the message between the components.
    .filter(([at, component]) => at === 'at' && component)
    .map(([, component]) => component)
    .slice(0, 6)
    .join(' < ');
  console.error(tag, name, chain);
}
