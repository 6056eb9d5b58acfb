import { performance } from 'node:perf_hooks';

/**
 * Prints the median time of one run, and makes the program fail unless it is below the limit. The
 * first runs are not counted: they are slow until the engine has compiled the code.
 */
export function measure(name: string, limit: number, run: () => unknown, runs = 200): void {
  for (let warm = 0; warm < Math.ceil(runs / 4); warm += 1) run();
  const times = Array.from({ length: runs }, () => {
    const start = performance.now();
    run();
    return performance.now() - start;
  }).sort((a, b) => a - b);
  report(name, times[Math.floor(runs / 2)]!, limit);
}

export function report(name: string, milliseconds: number, limit: number): void {
  const ok = milliseconds < limit;
  console.log(`${ok ? '✓' : '✗'} ${name}: ${milliseconds.toFixed(3)} ms (limit ${limit} ms)`);
  if (!ok) process.exitCode = 1;
}
