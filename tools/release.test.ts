/*
 * Runs the release script as a child process in a temporary folder, with small shell scripts in
 * place of Gradle, Java and keytool, and judges it by exit status, output and the files it leaves.
 * The table of incomplete settings comes first, while that folder still lacks an SDK and a key.
 * The later tests share the folder, so the records that one release leaves in `data` are what the
 * next one starts from, unless a test replaces or deletes them.
 */
import { spawnSync } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';

import { buildNumber } from '@/updates/build-number';

/** Stands in for both the user's home folder and the project's. */
const home = mkdtempSync(join(tmpdir(), 'lumora-'));
copyFileSync('package.json', join(home, 'package.json'));
afterAll(() => rmSync(home, { recursive: true }));

/**
 * Spread over the machine's own environment, so that settings in a developer's shell can't fill
 * the gap that a case tests.
 */
const unset = { ANDROID_HOME: '', LUMORA_ORIGIN: '', LUMORA_PACKAGE: '' };
// No service answers there.
const address = { LUMORA_ORIGIN: 'https://localhost:1' };
const app = { ...address, LUMORA_PACKAGE: 'com.example.lumora' };

// Each row gets further through the checks: an http address counts as none, then the package name
// is missing, then the SDK. In the last row, any existing folder passes as the SDK, so the script
// stops at the key.
test.each([
  [{}, 'LUMORA_ORIGIN'],
  [{ LUMORA_ORIGIN: 'http://localhost:8787' }, 'LUMORA_ORIGIN'],
  [address, 'LUMORA_PACKAGE'],
  [app, 'ANDROID_HOME'],
  [{ ...app, ANDROID_HOME: home }, join(home, 'lumora.keystore')],
])('a release with only %j says in one line that it needs %s', (settings, missing) => {
  // The script's path is absolute, but it runs in the temporary folder: its imports come from the
  // real project, while relative paths such as `data/android` stay in `home`.
  const { status, stdout, stderr } = spawnSync(process.execPath, [resolve('tools/release.mjs')], {
    cwd: home,
    env: { ...process.env, HOME: home, ...unset, ...settings },
    encoding: 'utf8',
  });
  expect([status, stdout]).toEqual([1, '']);
  // The dot matches no line break, so a stack trace or a second line would fail here.
  expect(stderr).toMatch(/^The release cannot start\. .*\n$/);
  expect(stderr).toContain(missing);
});

const CERTIFICATE = `-----BEGIN CERTIFICATE-----
MIIBeTCCAR+gAwIBAgIUOkjB4Bcu5aon+BIMY3lQbmGV3kMwCgYIKoZIzj0EAwIw
ETEPMA0GA1UEAwwGTHVtb3JhMCAXDTI2MTIyOTIyMjcxMFoYDzIxMjYxMjA1MjIy
NzEwWjARMQ8wDQYDVQQDDAZMdW1vcmEwWTATBgcqhkjOPQIBBggqhkjOPQMBBwNC
AATEdb2JP+adS3Uale4MgniQiNLaGyhL00AFESKMpPJJqjQLs59XeuB5quMwSqh0
ftrctCYWcCxdxkReZEmMXRBso1MwUTAdBgNVHQ4EFgQULy4ldjqaYqDyb2qPajfg
JpPLUxwwHwYDVR0jBBgwFoAULy4ldjqaYqDyb2qPajfgJpPLUxwwDwYDVR0TAQH/
BAUwAwEB/zAKBggqhkjOPQQDAgNIADBFAiAyoYTY4yCT2Vr2/AVeMMyKA90tDh8J
3+Smt0GfEYeSQgIhAPz1NH8rl1RwkvZbkkcvtBGnLciOzUs4mlXkk7un/OsJ
-----END CERTIFICATE-----`;

/** Stands in for Android's tools: the file of the app holds only the number of its build. */
const tools = {
  'package-lock.json': '{ "packages": {} }',
  'node_modules/.package-lock.json': '{ "packages": {} }',
  'node_modules/.bin/tsx': '',
  'node_modules/.bin/expo': '',
  'tools/art/families.json': '{}',
  'tools/sound/make.ts': '',
  'sdk/build-tools/36.0.0/package.xml': '',
  'lumora.keystore': '',
  'adi-registration.properties': 'proof',
  'android/gradlew': `#!/bin/sh
    mkdir -p android/app/build/outputs/apk/release
    printf "$LUMORA_CONTACT, $LUMORA_GOOGLE_CLIENT_ID, $(cat android/app/src/main/assets/*)" > android/built-in
    printf $LUMORA_BUILD > android/app/build/outputs/apk/release/app-release.apk`,
  'jdk/bin/java': `#!/bin/sh
    while [ "$1" != --out ]; do shift; done
    cp "$3" "$2"`,
  'jdk/bin/keytool': `#!/bin/sh
    for key in $KEYS; do echo "Alias name: $key\nEntry type: PrivateKeyEntry\n${CERTIFICATE}"; done`,
};

describe('with the Android SDK', () => {
  // Runs after the table above, whose last case needs a folder without a keystore. The files are
  // executable because the release starts several of them as programs.
  beforeAll(() => {
    for (const [name, text] of Object.entries(tools)) {
      mkdirSync(dirname(join(home, name)), { recursive: true });
      writeFileSync(join(home, name), text, { mode: 0o755 });
    }
  });

  // `settings` replaces `app` as a whole, so a test that adds a setting has to spread `app` too.
  // As the input is a pipe and not a terminal, the script never waits for Enter when it has a
  // doubt.
  const release = (keys: string, settings: Record<string, string> = app) =>
    spawnSync(process.execPath, [resolve('tools/release.mjs')], {
      cwd: home,
      env: {
        ...process.env,
        ...settings,
        HOME: home,
        ANDROID_HOME: join(home, 'sdk'),
        JAVA_HOME: join(home, 'jdk'),
        KEYS: keys,
      },
      input: 'password\n',
      encoding: 'utf8',
    });

  test('each build has a higher number, also within an hour, and is announced by it', () => {
    const builds = [1, 2].map(() => {
      expect(release('lumora')).toMatchObject({ status: 0 });
      const read = (name: string) => readFileSync(join(home, 'data/android', name), 'utf8');
      const build = buildNumber(read('lumora.apk'));
      expect(JSON.parse(JSON.parse(read('settings.json')).LUMORA_LATEST)).toMatchObject({ build });
      return build;
    });
    expect(builds[1]).toBeGreaterThan(builds[0]);
  });

  test('a build gets a higher number than the one that phones have, also if that was raised by hand', () => {
    const raised = 600_000;
    const latest = JSON.stringify({ version: '1.0.9', build: raised });
    // The two numbers disagree on purpose: the script has to go by the 600,000 in LUMORA_LATEST,
    // and not by LUMORA_BUILD.
    const settings = { LUMORA_BUILD: '499612', LUMORA_LATEST: latest };
    mkdirSync(join(home, 'data/android'), { recursive: true });
    writeFileSync(join(home, 'data/android/settings.json'), JSON.stringify(settings));
    expect(release('lumora')).toMatchObject({ status: 0 });
    const build = buildNumber(readFileSync(join(home, 'data/android/lumora.apk'), 'utf8'));
    expect(build).toBeGreaterThan(raised);
  });

  test('a build from a fresh clone gets a higher number than the service has announced', () => {
    const announced = 700_000;
    // Without this folder the script has no number of its own to go by, so only the service's
    // answer can lift the build above 700,000.
    rmSync(join(home, 'data'), { recursive: true, force: true });
    const service = join(home, 'service.cjs');
    const latest = JSON.stringify({ version: '1.0.9', build: announced });
    writeFileSync(service, `globalThis.fetch = async () => new Response('${latest}');`);
    // Loads the file before the script starts, so that its `fetch` is already replaced when the
    // script asks the service.
    const settings = { ...app, NODE_OPTIONS: `--require ${service}` };
    expect(release('lumora', settings)).toMatchObject({ status: 0 });
    const build = buildNumber(readFileSync(join(home, 'data/android/lumora.apk'), 'utf8'));
    expect(build).toBeGreaterThan(announced);
  });

  test('a file with several keys is refused before the long build', () => {
    const { status, stdout, stderr } = release('old new');
    expect([status, stderr]).toEqual([1, expect.stringContaining('lumora.keystore')]);
    expect(stdout).not.toContain('Building');
  });

  test('what is not set again stays as in the last build', () => {
    const settings = { LUMORA_CONTACT: 'lina@example.com', LUMORA_GOOGLE_CLIENT_ID: 'lumora' };
    release('lumora', { ...app, ...settings });
    // Address and package are left out too, so this passes only if they are recalled. An empty
    // contact counts as set and is not recalled, hence the nothing before the first comma below.
    expect(release('lumora', { LUMORA_CONTACT: '' })).toMatchObject({ status: 0 });
    expect(readFileSync(join(home, 'android/built-in'), 'utf8')).toBe(', lumora, proof');

    // As after a release of an older version, which did not keep the settings.
    rmSync(join(home, 'data/release.json'));
    const again = expect.stringMatching(/^Only this time, give all settings again/);
    // `data/android/settings.json` is still there, which tells the script that there was an
    // earlier build. This release writes `data/release.json` again, so the next one has no reason
    // for the hint.
    expect(release('lumora')).toMatchObject({ status: 0, stdout: again });
    expect(release('lumora')).toMatchObject({
      status: 0,
      stdout: expect.not.stringContaining('Only'),
    });
  });

  // The key file stays in the folder and stops later releases there too, so a test that needs a
  // successful one belongs above this.
  test('a key that the build would delete is kept', () => {
    const key = join('android', 'app', 'family.jks');
    writeFileSync(join(home, key), '');
    const { status, stderr } = release('lumora');
    expect([status, stderr]).toEqual([1, expect.stringContaining(key)]);
  });
});
