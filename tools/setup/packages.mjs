import { existsSync, readFileSync } from 'node:fs';

import { run } from './run.mjs';

const read = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;

/** npm keeps a list of what it installed; it must agree with the lock file. */
function upToDate() {
  if (!existsSync('node_modules/.package-lock.json')) return false;
  const installed = read('node_modules/.package-lock.json');
  return Object.entries(read('package-lock.json')).every(
    ([path, { version, optional }]) =>
      path === '' || installed[path]?.version === version || (optional && !installed[path]),
  );
}

export async function installPackages() {
  if (upToDate()) return;
  console.log('Installing packages …');
  // Servers often leave out what only developers need; here, that draws the pictures.
  const install = () => run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund']);
  // A registry can stumble over a package that was only just published.
  await install().catch(install);
}
