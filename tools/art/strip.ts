import { randomUUID } from 'node:crypto';

import { chromium, type Page } from '@playwright/test';
import sharp from 'sharp';

import { TABLE_SPEEDS } from '@/contracts/table/speeds';
import { browserWith, entryName } from '@/e2e/device';
import { skipIntro } from '@/e2e/online-table';
import { sheetKey, writeOpenIds } from '@/scorebook/engine/storage/open-list';
import { newSheet, played } from '@/scorebook/engine/test-sheets';
import { tapOf } from '@/service/tables/test-player';
import { PLAY, seatAt } from '@/service/tables/test-table';
import { findChromium } from '@/tools/setup/chromium.mjs';

// Takes the picture at the top of the README anew. Run it with `npx tsx tools/art/strip.ts` while
// `npm start` runs.
const origin = process.env.ORIGIN ?? 'http://localhost:8787';
const size = { width: 360, height: 780 };

const [host, ...guests] = [
  { name: 'أم سامي', avatarId: 31 },
  { name: 'هدى', avatarId: 35 },
  { name: 'كريم', avatarId: 12 },
  { name: 'ليلى', avatarId: 19 },
];
const people = [host, ...guests];

type Entries = Record<string, string>;
type Scene = { path: string; entries?: Entries; prepare?: (page: Page) => Promise<unknown> };

const ask = (path: string, request?: RequestInit) =>
  fetch(origin + path, {
    ...request,
    headers: { 'content-type': 'application/json', ...request?.headers },
  });

async function send(method: string, path: string, body: object, token?: string) {
  const headers = token ? { authorization: `Bearer ${token}` } : undefined;
  const answer = await ask(path, { method, headers, body: JSON.stringify(body) });
  if (!answer.ok) throw new Error(`${path}: ${answer.status} ${await answer.text()}`);
  return answer.json();
}

/** Plans an evening to which all guests come, and returns its code and the host's session. */
async function planEvening() {
  const email = `${randomUUID()}@example.com`;
  const { token } = await send('POST', '/api/account/signup', { email, password: randomUUID() });
  await send('PUT', '/api/account/profile', host, token);
  const startsAt = new Date();
  startsAt.setDate(startsAt.getDate() + 2);
  startsAt.setHours(20, 30, 0, 0);
  const plan = {
    name: 'سهرة عند أم سامي',
    template: 'nuvra',
    city: 'عمّان',
    timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    locale: 'ar',
    startsAt: startsAt.toISOString(),
    hostName: host.name,
    hostAvatarId: host.avatarId,
  };
  const { code } = await send('POST', '/api/nuvra', plan, token);
  for (const guest of guests) {
    const reply = { ...guest, status: 'coming', color: 'mint', deviceId: randomUUID() };
    await send('PUT', `/api/nuvra/${code}/rsvp`, reply);
  }
  return { code, token };
}

/** Plays tarneeb until both teams have points and the host can lay the last card of a trick. */
async function playTarneeb() {
  const own = seatAt({ ask }, host.name);
  const { code } = await own.open('tarneeb', { locale: 'ar', avatarId: host.avatarId });
  const seats = [own];
  for (const guest of guests) {
    const seat = seatAt({ ask }, guest.name);
    await seat.send('POST', `${PLAY}/${code}`, { ...seat, ...guest });
    seats.push(seat);
  }
  await own.look(code);
  // Otherwise the clock could run out before the picture is taken.
  await own.act(code, 'table-speed', { choice: TABLE_SPEEDS.indexOf('relaxed') });
  await own.act(code, 'start');
  for (;;) {
    for (const seat of seats) {
      const view = await seat.look(code);
      const { scores, played: trick, hand, phase, turn } = view.tarneeb!;
      const isLast = turn === 0 && trick.length === 3 && hand.length === 11;
      if (seat === own && isLast && Math.min(...scores) > 0) return { code, seat };
      if (phase === 'finished') return playTarneeb();
      const tap = tapOf(view, Math.random);
      if (tap) await seat.act(code, tap.type, { round: view.round, ...tap });
    }
  }
}

/** Returns what a phone keeps of its seat at a table. */
function keptSeat({ code, seat }: Awaited<ReturnType<typeof playTarneeb>>): Entries {
  const { playerId, token } = seat;
  const session = {
    kind: 'create',
    identity: { playerId, token, ...host },
    requestId: randomUUID(),
    game: 'tarneeb',
    locale: 'ar',
    code,
    expiresAt: new Date(Date.now() + 3_600_000).toISOString(),
  };
  return { [entryName(origin, `room.v2.room.${code}`)]: JSON.stringify(session) };
}

const textKey = (key: string) => `lumora-text:${key}`;

/** Returns what a phone keeps of some rounds of tarneeb in the score book. */
async function keptSheet(): Promise<Entries> {
  const empty = newSheet('tarneeb');
  const players = empty.players.map((player, seat) => {
    const { name, avatarId } = people[seat];
    return { ...player, name, face: avatarId - 1 };
  });
  const sheet = played(
    { ...empty, players },
    { kind: 'tarneeb', facts: { bidder: 0, bid: 8, trump: 'hearts', bidderTeamTricks: 9 } },
    { kind: 'tarneeb', facts: { bidder: 3, bid: 7, trump: 'spades', bidderTeamTricks: 8 } },
    { kind: 'tarneeb', facts: { bidder: 2, bid: 9, trump: 'diamonds', bidderTeamTricks: 9 } },
  );
  const entries: Entries = { [textKey(sheetKey(sheet.id))]: JSON.stringify(sheet) };
  const set = async (key: string, value: string) => void (entries[textKey(key)] = value);
  await writeOpenIds({ get: async () => null, set }, [sheet.id]);
  return entries;
}

async function openSheet(page: Page) {
  await page.getByRole('tab', { name: 'الألعاب' }).click();
  await page.getByRole('button', { name: /^الدفتر/ }).click();
  await page.getByTestId(/^open-resume-/).click();
}

const evening = await planEvening();
const table = await playTarneeb();
const scenes: Scene[] = [
  { path: '/', entries: { [entryName('web-account', 'web-account.token.v1')]: evening.token } },
  { path: `/s/${evening.code}`, prepare: (page) => page.getByRole('textbox').first().fill('سامي') },
  { path: `/ar/game/${table.code}`, entries: keptSeat(table), prepare: skipIntro },
  { path: '/', entries: await keptSheet(), prepare: openSheet },
];

const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--font-render-hinting=none'],
});

async function takePicture({ path, entries, prepare }: Scene): Promise<Buffer> {
  const gateSeen = { [entryName('web-account', 'web-account-gate.v1')]: '1' };
  const page = await browser.newPage({
    viewport: size,
    locale: 'ar',
    reducedMotion: 'reduce',
    storageState: browserWith(origin, { ...gateSeen, ...entries }),
  });
  await page.goto(origin + path);
  await prepare?.(page);
  // Until the last pictures have faded in.
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(1500);
  return page.screenshot();
}

const pictures = await Promise.all(scenes.map(takePicture));
await browser.close();

const corners = Buffer.from(
  `<svg><rect width="${size.width}" height="${size.height}" rx="24" fill="#fff"/></svg>`,
);
const tiles = await Promise.all(
  pictures.map((picture) =>
    sharp(picture)
      .composite([{ input: corners, blend: 'dest-in' }])
      .png()
      .toBuffer(),
  ),
);
await sharp(tiles, { join: { across: tiles.length, shim: 24, background: '#0000' } })
  .webp({ quality: 80 })
  .toFile('tools/art/strip.webp');
