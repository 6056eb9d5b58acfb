import { expect, type Page } from '@playwright/test';

import type { CreateRoomInput } from '@/contracts/table/create';
import { joinCopy } from '@/rooms/copy/join';
import { seatAt } from '@/service/tables/test-table';

/** A table where `page` sits down before the `late` ones; the others play over the same line as phones. */
export async function sitDown(
  page: Page,
  origin: string,
  game: CreateRoomInput['game'],
  [me, ...others]: readonly string[],
  late: readonly string[] = [],
) {
  const headers = { 'content-type': 'application/json' };
  const ask = async (path: string, request?: RequestInit) =>
    fetch(origin + path, { ...request, headers: { ...headers, ...request?.headers } });
  const seats = others.map((name) => seatAt({ ask }, name));
  const { code } = await seats[0].open(game, { locale: 'ar' });
  for (const seat of seats.slice(1)) await seat.join(code);

  await page.goto(`/game/${code}`);
  await page.getByRole('textbox').first().fill(me);
  await page.getByRole('button', { name: joinCopy.ar.join, exact: true }).click();
  await expect(page.getByText(others.at(-1)!, { exact: true }).first()).toBeVisible();
  for (const name of late) {
    const seat = seatAt({ ask }, name);
    await seat.join(code);
    seats.push(seat);
  }
  await seats[0].look(code);
  return { code, seats };
}
