import { existsSync, readFileSync, renameSync, rmSync } from 'node:fs';

import { importedFiles } from '../imported-files.js';
import { floors } from '../lint/floors.mjs';

import { announcePage, drawHomeIcon, listPictures, nameFirstFiles } from './first-files.mjs';
import { makeIfChanged } from './fresh.mjs';
import { makeFiles } from './makers.mjs';
import { compressFiles } from './pack.mjs';
import { runTool } from './run.mjs';

const env = {
  CI: '1',
  EXPO_NO_TELEMETRY: '1',
  // The app for browsers does not read these, so it need not be built again when they change.
  LUMORA_APK: undefined,
  LUMORA_CERTIFICATE: undefined,
  LUMORA_PUBLISHER: undefined,
};

/** Returns the names and values of the settings that the app takes from the environment. */
export const appSettings = () =>
  Object.entries(process.env).filter(
    ([name]) => /^(LUMORA|EXPO_PUBLIC)_/.test(name) && !(name in env),
  );

/**
 * The files and folders that a build of the app may read. Whatever else lies in the project's
 * folder, such as a log or a copy of the data, is left alone.
 */
const sources = [
  ...floors.flat().filter((folder) => folder !== 'service'),
  'assets',
  'public',
  'tools/setup',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'package.json',
  'tsconfig.json',
];

/** Returns a module and all files of the project that it imports, directly or through others. */
function withImports(file, found = new Set()) {
  if (found.has(file)) return found;
  found.add(file);
  for (const imported of importedFiles('.', file)) withImports(imported, found);
  return found;
}

/**
 * Draws the pictures that are out of date. Each family is checked on its own, so that a new icon
 * does not draw the rooms again.
 */
export async function makePictures() {
  const families = Object.entries(JSON.parse(readFileSync('tools/art/families.json', 'utf8')));
  await Promise.all(
    families.map(([name, { folder }]) =>
      makeFiles(folder, {
        name: `pictures-${name}`,
        inputs: [...withImports(`tools/art/${name}.ts`)],
        doing: `Drawing ${name}`,
        script: ['tools/art/make.ts', name],
      }),
    ),
  );
}

/**
 * Replaces a folder by renaming, so that a running service is without the app only for a moment.
 */
export function replaceFolder(folder, draft) {
  const old = `${folder}-old`;
  rmSync(old, { recursive: true, force: true });
  if (existsSync(folder)) renameSync(folder, old);
  renameSync(draft, folder);
  rmSync(old, { recursive: true, force: true });
}

async function build(name, options, { finish, patient } = {}) {
  const output = `dist/${name}`;
  const draft = `${output}-new`;
  const inputs = sources.filter(existsSync);
  // When a setting changes, the app has to be built again.
  const settings = JSON.stringify(appSettings());
  await makeIfChanged(output, { inputs, settings }, async () => {
    // An interrupted build may have left these. If they can't be removed, this fails before the long
    // build, not after it.
    for (const left of [draft, `${output}-old`]) rmSync(left, { recursive: true, force: true });
    console.log(`Building the app for ${name} …`);
    await runTool('expo', ['export', ...options, '--output-dir', draft], {
      env: { ...env, BUILD: name },
      patient,
    });
    await finish?.(draft);
    replaceFolder(output, draft);
  });
}

async function finishPage(output) {
  await nameFirstFiles(output);
  await announcePage(output, 'dist/web/index.html');
  await listPictures(output);
  await drawHomeIcon(output);
  await compressFiles(output);
}

export const buildApp = (platform, { patient } = {}) =>
  build(platform, ['--platform', platform], {
    finish: platform === 'web' ? finishPage : undefined,
    patient,
  });

/** Builds the pages at "/kit", as in development: a release lacks them. */
export const buildKit = () => build('kit', ['--platform', 'web', '--dev', '--no-minify']);
