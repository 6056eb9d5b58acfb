import { readFileSync } from 'node:fs';

const { engines } = JSON.parse(readFileSync('package.json', 'utf8'));
const needed = engines.node.replace('>=', '');
const { node } = process.versions;

// Runs before anything else is loaded, as an older Node.js would fail there without telling the
// reason.
if (node.localeCompare(needed, 'en', { numeric: true }) < 0) {
  console.error(`Lumora needs Node.js ${needed} or later. This is ${node}.`);
  process.exit(1);
}
