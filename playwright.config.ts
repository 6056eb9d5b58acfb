import { defineConfig } from '@playwright/test';

import { findChromium } from './tools/setup/chromium.mjs';

const port = 8790;

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: 'line',
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 360, height: 800 },
    locale: 'ar',
    launchOptions: {
      executablePath: findChromium(),
      args: [
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--no-first-run',
      ],
    },
  },
  webServer: {
    command: 'node node_modules/.bin/tsx service/main.ts',
    env: { PORT: String(port), DATA: ':memory:' },
    url: `http://localhost:${port}`,
  },
});
