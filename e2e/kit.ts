import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';

import type { Page } from '@playwright/test';

// The development build, the only one with the pages at "/kit". They need no service.
const site = 'dist/kit';

/** Opens one of the pages at "/kit", which show developers what screens are drawn with. */
export async function openKit(page: Page, name: string, lang: string): Promise<void> {
  await page.route('**/*', (route) => {
    const file = join(site, decodeURIComponent(new URL(route.request().url()).pathname));
    const found = existsSync(file) && statSync(file).isFile();
    return route.fulfill({ path: found ? file : join(site, 'index.html') });
  });
  await page.goto(`/kit?lang=${lang}&page=${name}`);
}
