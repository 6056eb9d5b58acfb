import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const ignored = /^(node_modules|dist|\.cache|\.git|\.expo|android|test-results)$|\.test\.tsx?$/;

function addTo(hash, path) {
  if (statSync(path).isDirectory()) {
    for (const name of readdirSync(path).sort()) {
      if (!ignored.test(name)) addTo(hash, join(path, name));
    }
  } else {
    hash.update(path).update('\0').update(readFileSync(path)).update('\0');
  }
}

/** Runs `make` unless it succeeded before with the same content of `inputs` (files and folders). */
export async function whenChanged(name, inputs, make, variant = '') {
  const hash = createHash('sha256').update(variant);
  for (const input of inputs) addTo(hash, input);
  const digest = hash.digest('hex');
  const stamp = join('.cache', 'made', name);
  try {
    if (readFileSync(stamp, 'utf8') === digest) return;
  } catch {
    // Never made here.
  }
  rmSync(stamp, { force: true });
  await make();
  mkdirSync(join('.cache', 'made'), { recursive: true });
  writeFileSync(stamp, digest);
}
