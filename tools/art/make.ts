import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';

import { picturesOf } from './families';

/** Draws the families of pictures that the arguments name, such as "icons avatars". */
const pictures = (await Promise.all(process.argv.slice(2).map(picturesOf))).flat();

await Promise.all(
  pictures.map(async ({ file, draw }) => {
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, await draw());
  }),
);
