/*
 * Calls `takeAndroidApp` in a new Node process for each start, inside a temporary project, and
 * checks which app phones would get after a whole, a partial or no delivery. `deliver` fills the
 * folder that a release is copied to, and `start` reports what came of it. The text of a delivered
 * app is also its version, so one string describes both what is announced and what is handed out.
 */
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

const project = mkdtempSync(join(tmpdir(), 'lumora-'));
copyFileSync('package.json', join(project, 'package.json'));
afterAll(() => rmSync(project, { recursive: true }));

const delivered = join(project, 'data/android');

function deliver(build: string) {
  mkdirSync(delivered, { recursive: true });
  writeFileSync(join(delivered, 'lumora.apk'), build);
  const settings = {
    LUMORA_APK: '/lumora.apk',
    LUMORA_APK_SHA256: createHash('sha256').update(build).digest('hex'),
    LUMORA_LATEST: JSON.stringify({ version: build }),
  };
  writeFileSync(join(delivered, 'settings.json'), JSON.stringify(settings));
}

/**
 * Starts the service anew. Returns the version that it announces to phones, the one that it hands
 * out, and what it says to the technician.
 */
function start() {
  // Code given by `--eval` resolves relative imports from the temporary project, so it needs the
  // full address of the module.
  const tools = pathToFileURL(resolve('tools/setup/android-app.mjs')).href;
  const script = `
    import { takeAndroidApp } from '${tools}';
    const { LUMORA_LATEST } = await takeAndroidApp();
    console.log(LUMORA_LATEST && JSON.parse(LUMORA_LATEST).version);
  `;
  const { stdout, stderr } = spawnSync(
    process.execPath,
    ['--input-type=module', '--eval', script],
    { cwd: project, encoding: 'utf8' },
  );
  const file = join(project, 'dist/apk/lumora.apk');
  // The same text that the script prints when there is no version, so `gives('undefined')` stands
  // for no app at all.
  const handedOut = existsSync(file) ? readFileSync(file, 'utf8') : 'undefined';
  return { announced: stdout.trim(), handedOut, says: stderr };
}

const gives = (build: string, says: unknown = '') => ({ announced: build, handedOut: build, says });

test.each(['settings.json', 'lumora.apk'])(
  'with a half-copied %s, the service starts, and phones get the last whole app',
  (name) => {
    const broken = expect.stringMatching(new RegExp(`^data/android/${name} is broken\\. .*\\n$`));
    // Without a folder for the app, the service hands out none.
    rmSync(delivered, { recursive: true, force: true });
    expect(start()).toEqual(gives('undefined'));
    deliver('100');
    expect(start()).toEqual(gives('100'));
    deliver('101');
    // Two bytes leave `{"` of the settings, which can't be parsed, or `10` of the app, which no
    // longer fits the digest of `101`.
    truncateSync(join(delivered, name), 2);
    expect(start()).toEqual(gives('100', broken));
  },
);

test('an app of an older release, which wrote neither digest nor version, is handed out only whole', () => {
  deliver('102');
  // Puts 102 in `dist/apk`, so that there is an app to fall back on.
  start();
  // The end record begins at byte 100,000, so cutting the file to 90,000 bytes removes it, which
  // is the only sign of damage without a digest.
  const whole = `${'code '.repeat(20_000)}PK\x05\x06${'\0'.repeat(18)}`;
  writeFileSync(join(delivered, 'lumora.apk'), whole);
  const settings = { LUMORA_APK: '/lumora.apk', LUMORA_BUILD: '103' };
  writeFileSync(join(delivered, 'settings.json'), JSON.stringify(settings));
  truncateSync(join(delivered, 'lumora.apk'), 90_000);
  expect(start()).toEqual(gives('102', expect.stringContaining('lumora.apk is broken')));
  writeFileSync(join(delivered, 'lumora.apk'), whole);
  expect(start()).toEqual({ announced: '1.0.0', handedOut: whole, says: '' });
});
