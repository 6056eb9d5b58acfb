import os from 'node:os';

import { defineConfig } from '@playwright/test';

import { browserWithoutAccount } from './e2e/device';
import { findChromium } from './tools/setup/chromium.mjs';

const origin = `http://localhost:${process.env.PORT || 8790}`;

// Otherwise, on a machine with a proxy, the tests would ask the proxy for their own service.
process.env.no_proxy = `${process.env.no_proxy || process.env.NO_PROXY || ''},localhost`;

const needless = [
  // With these, the browser would load two more pages for each page, for the suggestions of the
  // address bar.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  // From Playwright's own list, which the argument below replaces.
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
  // Playwright would count all processors of the machine, even if it may use only some of them.
  workers: Math.ceil(os.availableParallelism() / 2),
  // Long enough that only a test that hangs runs out of time, even on a busy machine.
  timeout: 180_000,
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
  reporter: 'line',
  // The longest test begins first: as one of the last, it would run on alone after all others.
  projects: [
    { name: 'long', testMatch: 'vote.spec.ts' },
    { name: 'short', testIgnore: 'vote.spec.ts' },
  ],
  use: {
    baseURL: origin,
    storageState: browserWithoutAccount(origin),
    viewport: { width: 360, height: 800 },
    locale: 'ar',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: findChromium(),
      args: [
        `--disable-features=${needless.join()}`,
        // Otherwise a Chromium without windows makes letters wider than a phone does.
        '--font-render-hinting=none',
        // Otherwise the browser starts a second process for each page, in case it goes elsewhere.
        '--renderer-process-limit=1',
      ],
    },
  },
  webServer: {
    command: 'node node_modules/.bin/tsx e2e/service.ts',
    env: { PORT: new URL(origin).port, DATA: ':memory:' },
    url: origin,
  },
});
