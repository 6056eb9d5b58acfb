import os from 'node:os';

import { defineConfig } from '@playwright/test';

import { returningGuest } from './e2e/device';
import { findChromium } from './tools/setup/chromium.mjs';

const origin = `http://localhost:${process.env.PORT || 8790}`;

// Where a proxy leads to the web, the tests would look for their own service there.
process.env.no_proxy = `${process.env.no_proxy || process.env.NO_PROXY || ''},localhost`;

const needless = [
  // Each page would come with two more, for what an address bar may suggest.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  // The runner's own list, whose place this one takes.
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
];

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  // The runner would count the machine's processors, also where it may use only some of them.
  workers: Math.ceil(os.availableParallelism() / 2),
  // For what hangs: a busy machine needs its time.
  timeout: 180_000,
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
  reporter: 'line',
  use: {
    baseURL: origin,
    storageState: returningGuest(origin),
    viewport: { width: 360, height: 800 },
    locale: 'ar',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: findChromium(),
      args: [`--disable-features=${needless.join()}`],
    },
  },
  webServer: {
    command: 'node node_modules/.bin/tsx e2e/service.ts',
    env: { PORT: new URL(origin).port, DATA: ':memory:' },
    url: origin,
  },
});
