import { readFileSync } from 'node:fs';

const { engines } = JSON.parse(readFileSync('package.json', 'utf8'));
const needed = engines.node.replace('>=', '');
const { node } = process.versions;

// `npm start` and `npm test` run this before they load any package, as packages could fail in an
// older Node.js without telling the reason.
if (node.localeCompare(needed, 'en', { numeric: true }) < 0) {
  console.error(`Lumora needs Node.js ${needed} or later. This is ${node}.`);
  process.exit(1);
}
