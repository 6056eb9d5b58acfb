import { readdirSync } from 'node:fs';

import { whenChanged } from './fresh.mjs';
import { runTool } from './run.mjs';

const env = { CI: '1', EXPO_NO_TELEMETRY: '1' };

/** The app's settings come from the environment, so a build is only as fresh as they are. */
const settings = () =>
  JSON.stringify(Object.entries(process.env).filter(([name]) => name.startsWith('LUMORA_')));

/** Everything beside the folders that no build of the app reads. */
const sources = () =>
  readdirSync('.').filter(
    (name) =>
      !/^(\.|node_modules$|dist$|data$|service$|tools$|e2e$|android$|test-results$|.*\.md$)/.test(name),
  );

export async function makePictures() {
  const inputs = ['tools/art', 'packages/ui/palette.ts', 'package-lock.json'];
  await whenChanged('packages/ui/assets', { inputs }, () =>
    runTool('tsx', ['tools/art/make.ts'], { show: true }),
  );
}

async function build(name, options) {
  const output = `dist/${name}`;
  await whenChanged(output, { inputs: sources(), settings: settings() }, async () => {
    console.log(`Building the app for ${name} …`);
    await runTool('expo', ['export', ...options, '--output-dir', output], { env });
  });
}

export const buildApp = (platform) => build(platform, ['--platform', platform]);

/** The browser's development build, the only one with the pages at "/kit". */
export const buildKit = () => build('kit', ['--platform', 'web', '--dev']);
