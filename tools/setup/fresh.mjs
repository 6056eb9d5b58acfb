import { createHash } from 'node:crypto';
import {
  accessSync,
  constants,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';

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

/** Throws if this user may not replace a file, or a folder with all that lies in it. */
function mustBeReplaceable(path) {
  const found = statSync(path);
  // One's own files can be replaced even if they are protected.
  if (found.isDirectory() || found.uid !== process.getuid()) accessSync(path, constants.W_OK);
  if (!found.isDirectory()) return;
  for (const name of readdirSync(path)) mustBeReplaceable(join(path, name));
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
  for (const folder of [dirname(stamp), dirname(output)]) {
    mkdirSync(folder, { recursive: true });
    accessSync(folder, constants.W_OK);
  }
  // After one start with `sudo`, these files belong to root. `make` would find out only at its end.
  if (existsSync(output)) mustBeReplaceable(output);
  rmSync(stamp, { force: true });
  await make();
  writeFileSync(stamp, digest);
}
