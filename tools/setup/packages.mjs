import { existsSync, readFileSync } from 'node:fs';

import { run } from './run.mjs';

const read = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;

/** Whether the list that npm keeps of the installed packages agrees with the lock file. */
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
  // Servers often leave out the packages for developers, but the app's pictures are drawn with
  // them.
  const install = () => run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund']);
  // Tries again, as a registry can fail for a package that was only just published.
  await install().catch(install);
}
