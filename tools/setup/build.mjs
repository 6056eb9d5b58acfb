import { existsSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { listPictures, nameFirstFiles } from './first-files.mjs';
import { whenChanged } from './fresh.mjs';
import { makeFiles } from './makers.mjs';
import { packFiles } from './pack.mjs';
import { runTool } from './run.mjs';

const env = { CI: '1', EXPO_NO_TELEMETRY: '1' };

/** The app's settings come from the environment, so a build is only as fresh as they are. */
const settings = () =>
  JSON.stringify(
    Object.entries(process.env).filter(([name]) => /^(LUMORA|EXPO_PUBLIC)_/.test(name)),
  );

/** Everything beside the folders that no build of the app reads. */
const sources = () =>
  readdirSync('.').filter(
    (name) =>
      !/^(\.|node_modules$|dist$|data$|service$|tools$|e2e$|android$|test-results$|.*\.md$)/.test(
        name,
      ),
  );

/** A module and every file of ours that it imports, however far down. */
function withImports(file, found = new Set()) {
  if (found.has(file)) return found;
  found.add(file);
  for (const [, name] of readFileSync(file, 'utf8').matchAll(/ from '((?:@|\.)\/[^']+)'/g)) {
    const path = name.startsWith('@') ? name.slice(2) : join(dirname(file), name);
    withImports(/\.\w+$/.test(path) ? path : `${path}.ts`, found);
  }
  return found;
}

/** Each family of pictures on its own, so that a new icon does not draw the rooms again. */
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

/** In a moment, so that a service that is running always has a whole app to hand out. */
function replace(folder, draft) {
  const old = `${folder}-old`;
  rmSync(old, { recursive: true, force: true });
  if (existsSync(folder)) renameSync(folder, old);
  renameSync(draft, folder);
  rmSync(old, { recursive: true, force: true });
}

async function build(name, options, { finish, patient } = {}) {
  const output = `dist/${name}`;
  const draft = `${output}-new`;
  await whenChanged(output, { inputs: sources(), settings: settings() }, async () => {
    console.log(`Building the app for ${name} …`);
    rmSync(draft, { recursive: true, force: true });
    await runTool('expo', ['export', ...options, '--output-dir', draft], { env, patient });
    await finish?.(draft);
    replace(output, draft);
  });
}

async function finishPage(output) {
  await nameFirstFiles(output);
  await listPictures(output);
  await packFiles(output);
}

export const buildApp = (platform, { patient } = {}) =>
  build(platform, ['--platform', platform], {
    finish: platform === 'web' ? finishPage : undefined,
    patient,
  });

/** The browser's development build, the only one with the pages at "/kit". */
export const buildKit = () => build('kit', ['--platform', 'web', '--dev']);
