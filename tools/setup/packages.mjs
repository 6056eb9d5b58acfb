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

/**
 * Without a connection, npm would ask for each package several times, which takes an hour. This
 * lets it install only what it has kept, and fail at once if that is not enough.
 */
const offlineIfCutOff = () =>
  run('npm', ['ping', '--fetch-retries=0']).then(
    () => [],
    ({ message }) => (/request to \S+ failed/.test(message) ? ['--offline'] : []),
  );

export async function installPackages() {
  if (upToDate()) return;
  console.log('Installing packages …');
  // Servers often leave out the packages for developers, but the app's pictures are drawn with
  // them.
  const options = ['--include=dev', '--no-audit', '--no-fund'];
  const install = async () =>
    run('npm', ['ci', ...options, ...(await offlineIfCutOff())], {
      // On a full disk, npm would only warn of this, and hang.
      fatal: 'no space left on device',
    });
  // Tries again, as a registry can fail for a package that was only just published.
  await install().catch(install);
}
