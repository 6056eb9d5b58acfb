import { mkdtempSync, rmSync } from 'node:fs';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { serve } from '@hono/node-server';
import { chromium } from '@playwright/test';

import { googleVerifier } from '@/service/accounts/google';
import { createService } from '@/service/app';
import { Store } from '@/service/database';

import { buildApp } from '../setup/build.mjs';
import { findChromium } from '../setup/chromium.mjs';
import { compressFiles } from '../setup/pack.mjs';
import { runTool } from '../setup/run.mjs';

import { report } from './measure';

// Measures how long the user of a cheap phone waits until a button can be pressed, compared with an
// app that is nothing but a button.
const SLOWER = 4;
const LINE = { offline: false, latency: 40, downloadThroughput: 1_250_000, uploadThroughput: 1e6 };
const ROUNDS = 5;

type Visit = { ms: number; bytes: number };
type Visits = { first: Visit; later: Visit };

/** Returns the time once a button is in sight with nothing above it, and false until then. */
const buttonAt = () => {
  const buttons = Array.from(document.querySelectorAll('button, [role="button"]'));
  const free = buttons.some((button) => {
    const { x, y, width, height } = button.getBoundingClientRect();
    return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });
  return free && performance.now();
};

/** Measures the first and the third visit of a user to the app that was built into this folder. */
async function visits(site: string): Promise<Visits> {
  const service = createService({
    store: new Store(':memory:'),
    site,
    verifyGoogle: googleVerifier(''),
  });
  const server = serve({ fetch: service.fetch, port: 0, hostname: 'localhost' }) as Server;
  await new Promise((resolve) => server.once('listening', resolve));
  const { port } = server.address() as AddressInfo;
  // Like a phone's browser, this one keeps files between visits and, from the second visit on, the
  // compiled scripts.
  const kept = mkdtempSync(join(tmpdir(), 'lumora-'));
  const context = await chromium.launchPersistentContext(kept, {
    executablePath: findChromium(),
    viewport: { width: 360, height: 800 },
  });
  try {
    const visit = async (): Promise<Visit> => {
      const page = await context.newPage();
      const phone = await context.newCDPSession(page);
      let bytes = 0;
      phone.on('Network.dataReceived', ({ encodedDataLength }) => (bytes += encodedDataLength));
      await phone.send('Network.enable');
      await phone.send('Network.emulateNetworkConditions', LINE);
      await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
      await page.goto(`http://localhost:${port}`, { waitUntil: 'commit' });
      const ms = Number(await (await page.waitForFunction(buttonAt)).jsonValue());
      const loaded = bytes;
      // Waits for the files that load later as well, so that the browser has them at the next
      // visit.
      await page.waitForLoadState('networkidle');
      await page.close();
      return { ms, bytes: loaded };
    };
    const first = await visit();
    await visit();
    return { first, later: await visit() };
  } finally {
    await context.close();
    server.close();
    rmSync(kept, { recursive: true });
  }
}

const median = (all: number[]) => all.sort((a, b) => a - b)[Math.floor(all.length / 2)]!;

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
try {
  await buildApp('web');
  const built = ['--platform', 'web', '--output-dir', folder, 'tools/bench/empty-app'];
  await runTool('expo', ['export', ...built], { env: { CI: '1', EXPO_NO_TELEMETRY: '1' } });
  await compressFiles(folder);

  const app: Visits[] = [];
  const empty: Visits[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    empty.push(await visits(folder));
    app.push(await visits('dist/web'));
  }
  for (const [which, limit] of Object.entries({ first: 2500, later: 1000 })) {
    const of = (all: Visits[], what: keyof Visit) =>
      median(all.map((one) => one[which as keyof Visits][what]));
    const ms = of(app, 'ms');
    report(`${which} visit, until a button can be pressed`, ms, limit);
    const times = (ms / of(empty, 'ms')).toFixed(1);
    console.log(`  ${times} times an empty app, ${(of(app, 'bytes') / 1e6).toFixed(2)} MB`);
  }
} finally {
  rmSync(folder, { recursive: true });
}
