import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const home = mkdtempSync(join(tmpdir(), 'lumora-'));
afterAll(() => rmSync(home, { recursive: true }));

const unset = { ANDROID_HOME: '', LUMORA_ORIGIN: '', LUMORA_PACKAGE: '' };
const address = { LUMORA_ORIGIN: 'https://lumora.example.com' };
const app = { ...address, LUMORA_PACKAGE: 'com.example.lumora' };

test.each([
  [{}, 'LUMORA_ORIGIN'],
  [{ LUMORA_ORIGIN: 'http://localhost:8787' }, 'LUMORA_ORIGIN'],
  [address, 'LUMORA_PACKAGE'],
  [app, 'ANDROID_HOME'],
  [{ ...app, ANDROID_HOME: home }, join(home, 'lumora.keystore')],
])('a release with only %j says in one line that it needs %s', (settings, missing) => {
  const { status, stdout, stderr } = spawnSync(process.execPath, ['tools/release.mjs'], {
    env: { ...process.env, HOME: home, ...unset, ...settings },
    encoding: 'utf8',
  });
  expect([status, stdout]).toEqual([1, '']);
  expect(stderr).toMatch(/^The release cannot start\. .*\n$/);
  expect(stderr).toContain(missing);
});
