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
      !/^(\.|node_modules$|dist$|service$|tools$|e2e$|android$|test-results$|.*\.md$)/.test(name),
  );

export async function makePictures() {
  const inputs = ['tools/art', 'packages/ui/palette.ts', 'package-lock.json'];
  await whenChanged('packages/ui/assets', { inputs }, () =>
    runTool('tsx', ['tools/art/make.ts'], { show: true }),
  );
}

export async function buildApp(platform) {
  const output = `dist/${platform}`;
  await whenChanged(output, { inputs: sources(), settings: settings() }, async () => {
    console.log(`Building the app for ${platform} …`);
    await runTool('expo', ['export', '--platform', platform, '--output-dir', output], { env });
  });
}
