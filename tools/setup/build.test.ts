import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

const project = mkdtempSync(join(tmpdir(), 'lumora-'));
afterAll(() => rmSync(project, { recursive: true }));

function write(name: string, text: string) {
  const file = join(project, name);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, text);
}

/** Stands in for the bundler: its only output is the name of the host. */
const BUNDLER = `
  const { mkdirSync, writeFileSync } = require('node:fs');
  const folder = process.argv.at(-1);
  mkdirSync(folder, { recursive: true });
  writeFileSync(folder + '/built', process.env.LUMORA_ORIGIN ?? 'localhost');
`;

/** Builds the app unless it is up to date. Returns what the set-up prints. */
function build(settings: Record<string, string> = {}): string {
  const tools = pathToFileURL(resolve('tools/setup/build.mjs')).href;
  const script = `import { buildApp } from '${tools}'; await buildApp('android');`;
  return execFileSync(process.execPath, ['--input-type=module', '--eval', script], {
    cwd: project,
    env: { ...process.env, ...settings },
    encoding: 'utf8',
  });
}

test('the app is built anew only when something changes that is built into it', () => {
  write('package.json', readFileSync('package.json', 'utf8'));
  write('node_modules/.bin/expo', BUNDLER);
  write('app/index.tsx', 'one');
  const building = 'Building the app for android …\n';
  expect(build()).toBe(building);

  write('nohup.out', 'a line');
  write('backup/photo.webp', 'a photo');
  write('app/index.test.tsx', 'a test');
  // Stands for a file that only another user may read: tests may run as root, who reads them all.
  symlinkSync('nowhere', join(project, 'backup/lumora.db'));
  const ofService = {
    LUMORA_PUBLISHER: 'Lina',
    LUMORA_APK: '/lumora.apk',
    LUMORA_CERTIFICATE: 'A',
  };
  expect(build(ofService)).toBe('');

  write('app/index.tsx', 'two');
  expect(build()).toBe(building);
  expect(build({ LUMORA_ORIGIN: 'https://lumora.example.com' })).toBe(building);
});
