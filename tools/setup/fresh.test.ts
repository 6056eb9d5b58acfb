/*
 * Starts the making of a folder in a child process whose working directory is a temporary project,
 * so that the stamp and the output stay out of the real one.
 */
import { spawnSync } from 'node:child_process';
import { chmodSync, existsSync, mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

const project = mkdtempSync(join(tmpdir(), 'lumora-'));
afterAll(() => rmSync(project, { recursive: true }));

test('files that the user may not replace are noticed before the long work of making them anew', () => {
  mkdirSync(join(project, 'dist/web/assets'), { recursive: true });
  chmodSync(join(project, 'dist/web/assets'), 0o555);
  // Everything above the protected folder stays open, also to the user without rights, so the
  // check gets as far as `assets` and fails there, not earlier.
  for (const folder of ['', 'dist', 'dist/web']) chmodSync(join(project, folder), 0o777);
  const tools = pathToFileURL(resolve('tools/setup/fresh.mjs')).href;
  const script = `
    import { writeFileSync } from 'node:fs';
    import { makeIfChanged } from '${tools}';
    // Root may change everything, so it becomes a user without any rights.
    if (process.getuid() === 0) process.setuid(65534);
    await makeIfChanged('dist/web', { inputs: [] }, () => writeFileSync('begun', ''));
  `;
  const { stderr } = spawnSync(process.execPath, ['--input-type=module', '--eval', script], {
    cwd: project,
    encoding: 'utf8',
  });
  expect(stderr).toMatch(/EACCES: permission denied, access 'dist.web.assets'/);
  // Making the files would have begun by writing `begun`, so its absence shows that the check came
  // first.
  expect(existsSync(join(project, 'begun'))).toBe(false);
});
