/*
 * Measures the longest stretch of script while a trick is played and while cards are dealt, on a
 * Chromium whose processor is slowed down. The page is bundled into a folder first, and the
 * browser then gets its files from there without a server. Each round records one trace per
 * action, and the medians are reported at the end. The steps share one page and one session and
 * must run in this order: a round expects a full hand of 13 and deals one again before the next
 * begins.
 */
import { existsSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { type CDPSession, chromium, type Locator, type Page } from '@playwright/test';

import { needChromium } from '../setup/chromium.mjs';
import { runTool } from '../setup/run.mjs';

import { report } from './measure';

const SLOWER = 4;
const FRAME_MS = 16;
/**
 * Counts only the rounds that are kept. An odd number gives `median` a true middle value.
 */
const ROUNDS = 5;
const site = '.cache/table-bench';

/**
 * Builds the page with the card table as for a release, as a development build is several times
 * slower.
 */
async function buildPage() {
  mkdirSync(site, { recursive: true });
  const entry = join(site, 'entry.tsx');
  writeFileSync(
    entry,
    `import { registerRootComponent } from 'expo';
import { KitPage } from '@/app/kit/KitPage';
registerRootComponent(KitPage);
`,
  );
  // Pictures and sounds go to the same folder as the bundle, because `openTable` looks for every
  // file there.
  const options = ['--platform', 'web', '--dev', 'false', '--assets-dest', site];
  await runTool(
    'expo',
    ['export:embed', '--entry-file', entry, '--bundle-output', join(site, 'page.js'), ...options],
    { env: { CI: '1', EXPO_NO_TELEMETRY: '1' } },
  );
  const frame = readFileSync('public/index.html', 'utf8');
  const script = '<script src="/page.js"></script></body>';
  writeFileSync(join(site, 'index.html'), frame.replace('</body>', script));
}

async function openTable(page: Page) {
  // Answers each request of the page from the folder, so the host name need not exist. A path
  // without a file gets the index: "/kit" does, and its script then asks for "/page.js", which is
  // a file. `isFile` matters for "/", which names the folder itself.
  await page.route('**/*', (route) => {
    const file = join(site, decodeURIComponent(new URL(route.request().url()).pathname));
    const found = existsSync(file) && statSync(file).isFile();
    return route.fulfill({ path: found ? file : join(site, 'index.html') });
  });
  await page.goto('http://table.test/kit?lang=en&page=table');
}

type TraceEvent = { name: string; ph: string; tid: number; dur?: number };
const SCRIPT = ['FunctionCall', 'EventDispatch', 'TimerFire', 'FireAnimationFrame'];

/** Returns how many milliseconds the longest run of the page's scripts took during `act`. */
async function longestScript(session: CDPSession, act: () => Promise<void>): Promise<number> {
  const events: TraceEvent[] = [];
  const collect = ({ value }: { value: object[] }) => events.push(...(value as TraceEvent[]));
  // Must listen before the trace ends, since the events arrive between `Tracing.end` and
  // `Tracing.tracingComplete`.
  session.on('Tracing.dataCollected', collect);
  await session.send('Tracing.start', {
    transferMode: 'ReportEvents',
    traceConfig: { includedCategories: ['devtools.timeline'] },
  });
  await act();
  // Listens before the end is requested; otherwise the message could come before anything waits
  // for it.
  const complete = new Promise((resolve) => session.once('Tracing.tracingComplete', resolve));
  await session.send('Tracing.end');
  await complete;
  // The session is shared by all measurements, so a collector left on it would also gather the
  // events of later ones.
  session.off('Tracing.dataCollected', collect);
  // Traces give durations in microseconds: 12500 becomes 12.5 ms. A call nested in another has an
  // event of its own, but taking the longest instead of a sum counts no time twice.
  const times = events.filter(({ name }) => SCRIPT.includes(name)).map(({ dur = 0 }) => dur / 1000);
  return Math.max(...times);
}

/**
 * Sorts the given array itself. Of five values it takes index 2; of an even number, the upper of
 * the middle two.
 */
const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

await buildPage();
const browser = await chromium.launch({
  executablePath: await needChromium(),
  args: ['--disable-background-networking', '--disable-component-update', '--no-first-run'],
});
const page = await browser.newPage({ viewport: { width: 360, height: 900 } });
await openTable(page);
const session = await page.context().newCDPSession(page);
// Set once the page has loaded, so that loading is not slowed down, too.
await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });

/**
 * Returns a function that clicks at the left edge of a control: the next card in the hand may lie
 * over the rest.
 */
async function press(control: Locator): Promise<() => Promise<void>> {
  // The box is measured relative to the visible part of the page, and a click of the mouse does
  // not scroll by itself. The position is fixed here, so the returned function must be called
  // before anything moves.
  await control.scrollIntoViewIfNeeded();
  const box = await control.boundingBox();
  if (!box) throw new Error('There is nothing to press.');
  return () => page.mouse.click(box.x + 8, box.y + box.height / 2);
}

/**
 * A locator searches anew at each use, so this finds the last card that can be played in each
 * round.
 */
const card = page.getByRole('button', { name: / of /, disabled: false }).last();
const dealAgain = page.getByRole('button', { name: 'Deal again' });
/**
 * Fails if the count does not appear, which shows that the click before it took effect.
 */
const cardsLeft = (count: string) => page.getByText(count, { exact: true }).first().waitFor();

const tricks: number[] = [];
const deals: number[] = [];
// Runs six times, from 0 to 5, and keeps five results.
for (let round = 0; round <= ROUNDS; round += 1) {
  // Finding the card happens before the trace starts, so that only the click and what follows it
  // are measured.
  const play = await press(card);
  const trick = await longestScript(session, async () => {
    await play();
    await page.waitForTimeout(4500);
  });
  await cardsLeft('12');
  const deal = await press(dealAgain);
  const dealt = await longestScript(session, async () => {
    await deal();
    await page.waitForTimeout(800);
  });
  await cardsLeft('13');
  // The first round is slow until the browser has compiled the script.
  if (round > 0) {
    tricks.push(trick);
    deals.push(dealt);
  }
}
await browser.close();

const slowed = `processor ${SLOWER} times slower`;
report(`longest script while a trick is played and collected, ${slowed}`, median(tricks), FRAME_MS);
report(`longest script while cards are dealt, ${slowed}`, median(deals), FRAME_MS);
