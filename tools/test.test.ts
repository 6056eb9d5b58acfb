import { spawn } from 'node:child_process';
import { once } from 'node:events';

const start = (args: string[]) =>
  spawn(process.execPath, args, {
    env: { ...process.env, PORT: '0', DATA: ':memory:' },
    stdio: ['pipe', 'pipe', 'inherit'],
  });

test.each([
  ['once', ''],
  // npm repeats each signal. Here, the second one comes at the worst moment: just when a listener
  // is gone.
  ['twice', `process.on('removeListener', (signal) => process.kill(process.pid, signal));`],
])(
  'a signal that only the checks receive, %s, also ends their tools and all processes started by these',
  async (_, repeat) => {
    const checks = start([
      '--input-type=module',
      '--eval',
      `import { endToolsOnSignal, runTool } from './tools/setup/run.mjs';
      endToolsOnSignal();
      ${repeat}
      await runTool('tsx', ['--eval', 'console.log("begun"); setTimeout(() => {}, 60_000)'], { show: true });`,
    ]);
    await once(checks.stdout, 'data');
    checks.kill();
    // The output closes only when the last process that could write to it has ended.
    expect(await once(checks, 'close')).toEqual([null, 'SIGTERM']);
  },
  30_000,
);

test('the service of the browser tests ends when their runner is gone', async () => {
  const service = start(['--import', 'tsx', 'e2e/service.ts']);
  await once(service.stdout, 'data');
  service.stdin.end();
  expect(await once(service, 'close')).toEqual([0, null]);
}, 30_000);
