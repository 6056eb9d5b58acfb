import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';

import { brand } from './brand';
import type { Picture } from './picture';

const pictures: Picture[] = [...brand];

await Promise.all(
  pictures.map(async ({ file, draw }) => {
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, await draw());
  }),
);
console.log(`Made ${pictures.length} pictures.`);
