import {
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { homedir } from 'node:os';
import { basename, join } from 'node:path';

import { digestOf, settingsIn } from './setup/android-app.mjs';
import { ask } from './setup/ask.mjs';
import { appSettings, replaceFolder } from './setup/build.mjs';
import { compareWithPhones } from './setup/compare-with-phones.mjs';
import { openKey } from './setup/key.mjs';
import { installPackages } from './setup/packages.mjs';
import { makePicturesAndSounds, prepare, reasonOf } from './setup/prepare.mjs';
import { run, runTool } from './setup/run.mjs';

const { env } = process;
const usualFolders = ['Android/Sdk', 'Library/Android/sdk'].map((name) => join(homedir(), name));
const sdk = env.ANDROID_HOME || usualFolders.find(existsSync);

const folder = 'data/android';
const last = settingsIn(folder);
/** The settings of the last build. They stay here, while `folder` is copied to the service. */
const memory = 'data/release.json';

/** Takes from the last build what is not set this time. */
function recallSettings() {
  if (!existsSync(memory)) {
    // Older versions of this project did not keep them.
    if (last.LUMORA_APK) {
      console.log(
        'Only this time, give all settings again that the last build had (see README.md).',
      );
    }
    return;
  }
  let settings;
  try {
    settings = Object.entries(JSON.parse(readFileSync(memory, 'utf8')));
  } catch {
    throw new Error(`${memory} is broken: delete it, and give all settings again.`);
  }
  const missing = settings.filter(([name]) => env[name] === undefined);
  Object.assign(env, Object.fromEntries(missing));
  const names = missing.map(([name]) => name).join(', ');
  if (names) console.log(`As in the last build (${memory}): ${names}`);
}

function checkSettings() {
  if (!env.LUMORA_ORIGIN?.startsWith('https://')) {
    throw new Error('Set LUMORA_ORIGIN to the https address of your service.');
  }
  // Without a name, the app would get the usual one, which another family's app may have on the
  // same phone.
  if (!env.LUMORA_PACKAGE) {
    throw new Error(
      'Set LUMORA_PACKAGE to the name that the app has on your phones or, if it is new, to your domain backwards, such as com.example.lumora.',
    );
  }
  if (!sdk || !existsSync(sdk)) {
    throw new Error('Install the Android SDK, or set ANDROID_HOME to its folder.');
  }
}

let key;
let doubt;
/**
 * The number of the newest build that the service has announced, or 0. If that was built in another
 * clone of this project, `last` does not tell it.
 */
let announced;

/** Tells, before the long build, if phones may not be able to use the app. */
async function checkUse() {
  ({ doubt, build: announced } = await compareWithPhones(key.fingerprint, last));
  if (!doubt) return;
  console.error(doubt);
  if (process.stdin.isTTY) await ask('Press Enter to build it all the same, or Ctrl+C to stop.');
}

await prepare(
  'The release',
  recallSettings,
  checkSettings,
  async () => (key = await openKey()),
  checkUse,
  installPackages,
  makePicturesAndSounds,
);

await import('tsx');
const { describeRelease } = (await import('../updates/release.ts')).default;
const { buildNumber, nextBuild } = (await import('../updates/build-number.ts')).default;

// The number that phones know can be higher than the one that follows from LUMORA_BUILD: in older
// versions of this project, their users could raise it.
const known = last.LUMORA_LATEST && JSON.parse(last.LUMORA_LATEST).build;
const LUMORA_BUILD = nextBuild(Math.max(announced, known || buildNumber(last.LUMORA_BUILD)));

/** By this text inside the signed app, Google knows whose key it is. */
const proof = join(homedir(), 'adi-registration.properties');

/** Builds the app, and returns the file, which Gradle signs with a key that everybody has. */
async function build() {
  const options = {
    CI: '1',
    EXPO_NO_TELEMETRY: '1',
    ANDROID_HOME: sdk,
    // Tells the app that no store has it.
    LUMORA_APK: '/lumora.apk',
    LUMORA_BUILD,
  };
  console.log('Building the app for Android …');
  await runTool('expo', ['prebuild', '--platform', 'android', '--no-install'], { env: options });
  if (existsSync(proof)) cpSync(proof, `android/app/src/main/assets/${basename(proof)}`);
  const task = [
    '--project-dir=android',
    '--no-daemon',
    // Only for the processors of phones: code for others would make the file much larger.
    '-PreactNativeArchitectures=armeabi-v7a,arm64-v8a',
    // Leaves out a check of the Android code, which is not ours: it needs much memory.
    '--exclude-task=lintVitalRelease',
    'app:assembleRelease',
  ];
  await run('android/gradlew', task, { env: { ...options, NODE_ENV: 'production' }, show: true });
  return 'android/app/build/outputs/apk/release/app-release.apk';
}

/** Signs the file, and lays it where the service finds it, with the settings that belong to it. */
async function publish(file) {
  const byVersion = new Intl.Collator('en', { numeric: true }).compare;
  const buildTools = readdirSync(join(sdk, 'build-tools')).sort(byVersion).at(-1);
  const draft = `${folder}-new`;
  rmSync(draft, { recursive: true, force: true });
  mkdirSync(draft, { recursive: true });
  await key.sign(file, `${draft}/lumora.apk`, join(sdk, 'build-tools', buildTools));
  const settings = {
    LUMORA_APK: '/lumora.apk',
    LUMORA_APK_SHA256: digestOf(`${draft}/lumora.apk`),
    LUMORA_BUILD,
    LUMORA_CERTIFICATE: key.fingerprint,
    // What the service announces to phones, also when its own code is newer.
    LUMORA_LATEST: JSON.stringify(describeRelease(LUMORA_BUILD)),
    LUMORA_PACKAGE: env.LUMORA_PACKAGE,
  };
  writeFileSync(`${draft}/settings.json`, JSON.stringify(settings, null, 2));
  replaceFolder(folder, draft);
  const given = appSettings().filter(([, value]) => value);
  writeFileSync(memory, JSON.stringify(Object.fromEntries(given), null, 2));
  console.log(
    `The app lies in ${folder}. If the service runs on another machine, copy this folder there. It hands the app out once it is started again.`,
  );
  // Once more, as the long build has moved it out of sight.
  if (doubt) console.error(doubt);
}

await build()
  .then(publish)
  .catch((error) => {
    console.error(reasonOf(error));
    process.exitCode = 1;
  });
