import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';

/** Tests, pages to read, and hidden files, which a file manager may lay into each folder. */
const ignored = /^\.|\.md$|\.test\.tsx?$/;

function addTo(hash, path) {
  if (statSync(path).isDirectory()) {
    for (const name of readdirSync(path).sort()) {
      if (!ignored.test(name)) addTo(hash, join(path, name));
    }
  } else {
    hash.update(path).update('\0').update(readFileSync(path)).update('\0');
  }
}

/**
 * Runs `make` unless `output` exists and was made from the same content of `inputs` (files and
 * folders) and the same `settings`. Several calls with the same `output` need different names.
 */
export async function makeIfChanged(output, { name = output, inputs, settings = '' }, make) {
  const hash = createHash('sha256').update(settings);
  for (const input of inputs) addTo(hash, input);
  const digest = hash.digest('hex');
  const stamp = join('.cache', 'made', name.replaceAll('/', '-'));
  if (existsSync(output) && existsSync(stamp) && readFileSync(stamp, 'utf8') === digest) return;
  rmSync(stamp, { force: true });
  await make();
  mkdirSync(join('.cache', 'made'), { recursive: true });
  writeFileSync(stamp, digest);
}
