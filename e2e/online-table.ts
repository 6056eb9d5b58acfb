import { expect, type Page } from '@playwright/test';

import type { Locale } from '@/contracts/locales';
import type { CreateRoomInput } from '@/contracts/table/create';
import { joinCopy } from '@/rooms/copy/join';
import { introCopy } from '@/rooms/intro/copy';
import { roomSession } from '@/rooms/seat/test-sessions';
import { seatAt } from '@/service/tables/test-table';
import { tableWords } from '@/words/trick-words';

import { entryName } from './device';

const headers = { 'content-type': 'application/json' };

/** Returns players who send the same requests to the service as phones do. */
const seatsOf = (origin: string, names: readonly string[]) => {
  const ask = async (path: string, request?: RequestInit) =>
    fetch(origin + path, { ...request, headers: { ...headers, ...request?.headers } });
  return names.map((name) => seatAt({ ask }, name));
};

/** Lets these players join the table one after the other. */
export async function join(origin: string, code: string, names: readonly string[]) {
  const seats = seatsOf(origin, names);
  for (const seat of seats) await seat.join(code);
  return seats;
}

/**
 * Opens a table and lets the first of these names join it on `page`. The second name is the host,
 * and the `late` ones join after `page`.
 */
export async function sitDown(
  page: Page,
  origin: string,
  game: CreateRoomInput['game'],
  [me, opener, ...others]: readonly string[],
  late: readonly string[] = [],
) {
  const [host] = seatsOf(origin, [opener]);
  const { code } = await host.open(game, { locale: 'ar' });
  const early = await join(origin, code, others);

  await page.goto(`/game/${code}`);
  await page.getByRole('textbox').first().fill(me);
  await page.getByRole('button', { name: joinCopy.ar.join, exact: true }).click();
  await expect(page.getByText(others.at(-1) ?? opener, { exact: true }).first()).toBeVisible();
  const seats = [host, ...early, ...(await join(origin, code, late))];
  await host.look(code);
  return { code, seats };
}

/**
 * Opens a table whose host is the first of these players, lets the others join it, and shows it on
 * the host's `page`.
 */
export async function hostTable(
  page: Page,
  origin: string,
  game: CreateRoomInput['game'],
  [me, ...others]: readonly string[],
  options: Partial<CreateRoomInput> = {},
) {
  const [host] = seatsOf(origin, [me]);
  const { code } = await host.open(game, { locale: 'ar', ...options });
  const guests = await join(origin, code, others);
  const { playerId, token, name, avatarId } = host;
  const seat = roomSession({ identity: { playerId, token, name, avatarId }, game, code });
  await page.addInitScript(
    ([key, value]) => localStorage.setItem(key, value),
    [entryName(origin, `room.v2.room.${code}`), JSON.stringify(seat)],
  );
  await page.goto(`/game/${code}`);
  return { code, seats: [host, ...guests] };
}

/** Starts a game whose host is the first of these players, and shows it on the host's `page`. */
export async function hostGame(
  ...[page, origin, game, names, options]: Parameters<typeof hostTable>
) {
  const { code, seats } = await hostTable(page, origin, game, names, options);
  await expect(page.getByText(names[1], { exact: true }).first()).toBeVisible();
  await seats[0].act(code, 'start');
  await expect(page.getByRole('region')).toBeVisible();
  return { code, seats };
}

/**
 * Waits until a card game has begun, and ends its intro, unless that is over before a busy browser
 * gets to it.
 */
export async function skipIntro(page: Page, lang: Locale = 'ar'): Promise<void> {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const skip = button(introCopy[lang].skipLabel);
  // The intro begins as soon as the table has taken the place of the lobby. Both have this menu.
  const isPlaying = page.locator(':not([data-testid="card-lobby"] *)');
  await expect(button(tableWords[lang].menu).and(isPlaying)).toBeVisible({ timeout: 30_000 });
  await expect(async () => {
    if ((await skip.count()) > 0) await skip.first().click({ timeout: 1000 });
    await expect(skip).toHaveCount(0, { timeout: 1000 });
  }).toPass();
}
