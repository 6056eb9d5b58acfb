import { execFileSync } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { performance } from 'node:perf_hooks';

import { seededRandom } from '@/random/seeded-random';
import type { TableOptions } from '@/service/tables/game';
import { games } from '@/service/tables/games';
import { type Choose, playOut } from '@/service/tables/games/test-game';

import { beginners } from './play/beginner';

// Measures how well computer players play, against beginners (in trix and tarneeb only) or against
// the service's games at a commit:
// node_modules/.bin/tsx tools/bench/play.ts [game] [commit]
// A change that is not committed yet can be compared with HEAD.
const [only, commit] = process.argv.slice(2);

type Contest = { name: keyof typeof games; pairs?: boolean; options?: TableOptions; seeds: number };

const contests: Contest[] = [
  { name: 'trix', seeds: 100 },
  { name: 'trix', pairs: true, options: { partners: true }, seeds: 100 },
  { name: 'tarneeb', pairs: true, seeds: 200 },
  { name: 'shedding', seeds: 2500 },
  { name: 'ludo', seeds: 1500 },
  { name: 'domino', pairs: true, options: { dominoRules: 'levantine' }, seeds: 200 },
];

/**
 * Returns the games in `service/tables/games` and their computer players as they were at a commit.
 * What they import from outside the service, such as the rules, is today's code.
 */
async function gamesAt(commit: string): Promise<typeof games> {
  const folder = resolve('.cache/play', commit);
  mkdirSync(folder, { recursive: true });
  const files = ['service', ':!*.test.ts'];
  const input = execFileSync('git', ['archive', commit, ...files], { maxBuffer: 2 ** 28 });
  execFileSync('tar', ['-x', '-C', folder], { input });
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.ts')) continue;
    const file = join(folder, name);
    const own = `'@/.cache/play/${commit}/service/`;
    writeFileSync(file, readFileSync(file, 'utf8').replaceAll("'@/service/", own));
  }
  return (await import(`${folder}/service/tables/games/index.ts`)).games;
}

const before = commit ? await gamesAt(commit) : null;

const mean = (values: readonly number[]) =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

for (const { name, pairs, options = {}, seeds } of contests) {
  if (only && only !== name) continue;
  if (!before && !beginners[name]) {
    console.log(`${name}: has no beginner to play against, only an earlier commit`);
    continue;
  }
  const game = games[name];
  const rival: Choose = before
    ? before[name].choose!
    : (state, player) => beginners[name]!(game.view(state, player, 0));
  let time = 0;
  let moves = 0;
  const computer: Choose = (...asked) => {
    const start = performance.now();
    const choice = game.choose!(...asked);
    time += performance.now() - start;
    moves += 1;
    return choice;
  };

  const sides = pairs ? [0, 1].map((one) => [one, one + 2]) : [0, 1, 2, 3].map((one) => [one]);
  const won: number[] = [];
  // The measured player plays each deal once from every side, so that luck with the cards does not
  // count.
  const leads = Array.from({ length: seeds }, (_, seed) =>
    mean(
      sides.map((side) => {
        const last = playOut(game, options, seededRandom(seed), (state, player, moment) =>
          (side.includes(player) ? computer : rival)(state, player, moment),
        );
        const { scores, winners } = game.outcome!(last)!;
        const own = side.map((player) => scores[player]!);
        const others = scores.filter((_, player) => !side.includes(player));
        won.push(winners.filter((player) => side.includes(player)).length / winners.length);
        return (mean(own) - mean(others)) / (game.dealNumber?.(last) ?? 1);
      }),
    ),
  );
  const lead = mean(leads);
  const error = Math.sqrt(mean(leads.map((one) => (one - lead) ** 2)) / (seeds - 1));
  console.log(
    `${name}${pairs ? ' in pairs' : ''}: ${lead.toFixed(1)} ± ${error.toFixed(1)} points a deal, ` +
      `${(100 * mean(won)).toFixed(0)} % won (${100 / sides.length} is even), ` +
      `${((1000 * time) / moves).toFixed(0)} µs a move`,
  );
}
