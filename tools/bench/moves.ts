import { type ChildProcess, execFileSync, spawn } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { Agent, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { performance } from 'node:perf_hooks';

import WebSocket from 'ws';

import type { RoomView } from '@/contracts/table/view';

import { report } from './measure';

// An evening with many card tables, each with four players on their own phones. One player makes a
// move, the other phones are told and ask for the table. Measures the time from the tap until the
// next player's phone has the move.
const TABLES = Number(process.env.TABLES ?? 1000);
const SECONDS = Number(process.env.SECONDS ?? 30);
const WARM_MS = 8000;
const THINKING_MS = 2000;

type Seat = { code: string; token: string };

/**
 * Writes tables whose game has just begun to a file, where the service will find them, and returns
 * their seats.
 */
const fill = (file: string): Seat[][] => {
  const args = ['--import', 'tsx', 'tools/bench/moves/fill.ts', file, String(TABLES)];
  return JSON.parse(execFileSync(process.execPath, args, { maxBuffer: 2 ** 26 }).toString());
};

const agent = new Agent({ keepAlive: true, maxSockets: 256 });

function ask<Answer>(method: string, url: string, token: string, body?: object): Promise<Answer> {
  const headers = { 'x-player-token': token, 'content-type': 'application/json' };
  return new Promise((resolve, reject) => {
    const asked = request(url, { agent, method, headers }, async (answer) => {
      let text = '';
      for await (const part of answer) text += part;
      resolve(JSON.parse(text) as Answer);
    });
    asked.on('error', reject).end(body && JSON.stringify(body));
  });
}

/**
 * Returns the move that this player has to make now, such as the first card or bid that is allowed,
 * or null if there is none.
 */
function moveOf({ tarneeb, revision, round }: RoomView): object | null {
  if (tarneeb?.phase === 'hand-over') {
    return tarneeb.selfSeat === 0 ? { type: 'tarneeb-next', revision, round } : null;
  }
  if (!tarneeb || tarneeb.turn !== tarneeb.selfSeat) return null;
  if (tarneeb.phase === 'bidding') {
    return { type: 'tarneeb-bid', choice: tarneeb.biddable[0] ?? 0, revision, round };
  }
  if (tarneeb.phase === 'trump') return { type: 'tarneeb-trump', choice: 0, revision, round };
  const card = tarneeb.hand.find(({ legal }) => legal);
  return card ? { type: 'tarneeb-play', cardId: card.id, revision, round } : null;
}

/**
 * Plays at all tables. Returns how long each move took to reach the next player's phone, sorted,
 * without the moves of the first seconds, when phones still connect.
 */
async function play(address: string, tables: readonly Seat[][]): Promise<number[]> {
  const times: number[] = [];
  const begins = performance.now() + WARM_MS;
  const ends = begins + SECONDS * 1000;
  const phones: WebSocket[] = [];
  await Promise.all(
    tables.map(async (seats) => {
      /**
       * The move that the next player's phone does not have yet: when it was sent, and the revision
       * that it gives the table. Without such a move, `revision` is infinite.
       */
      let sent = { revision: Infinity, at: 0 };
      for (const { code, token } of seats) {
        const path = `${address}/api/play/rooms/${code}`;
        let seen = 0;
        let planned = 0;
        const take = (view: RoomView) => {
          if (!view.revision || view.revision < seen) return;
          seen = view.revision;
          const move = view.revision > planned && moveOf(view);
          if (!move) return;
          if (view.revision >= sent.revision && sent.at > begins) {
            times.push(performance.now() - sent.at);
          }
          sent = { revision: Infinity, at: 0 };
          planned = view.revision;
          setTimeout(act, THINKING_MS * (0.5 + Math.random()), move);
        };
        const act = async (move: object) => {
          if (performance.now() > ends) return;
          sent = { revision: seen + 1, at: performance.now() };
          take(await ask('PATCH', path, token, { requestId: randomUUID(), ...move }));
        };
        const look = async () => take(await ask('GET', path, token));
        const { ticket } = await ask<{ ticket: string }>('GET', `${path}/realtime`, token);
        const phone = new WebSocket(`${address.replace('http', 'ws')}/api/play/live`, [
          'lumora-room-v1',
          `ticket.${ticket}`,
        ]);
        phones.push(phone);
        phone.on('message', (text) => {
          // The phone that has moved gets the table with the answer, so it does not ask again.
          const { revision } = JSON.parse(String(text));
          if (revision > seen && !(sent.at && planned === seen)) void look();
        });
        await look();
      }
    }),
  );
  await new Promise((resolve) => setTimeout(resolve, ends + 1000 - performance.now()));
  for (const phone of phones) phone.terminate();
  return times.sort((a, b) => a - b);
}

const servers: ChildProcess[] = [];
process.on('exit', () => servers.forEach((server) => server.kill()));
process.on('SIGTERM', () => process.exit(1)).on('SIGINT', () => process.exit(1));

async function started(
  file: string,
  env = {},
): Promise<{ process: ChildProcess; address: string }> {
  const child = spawn(process.execPath, ['--import', 'tsx', file], {
    env: { ...process.env, HOST: '127.0.0.1', PORT: '0', ...env },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  servers.push(child);
  for await (const text of child.stdout) {
    const [address] = /http:\S+/.exec(String(text)) ?? [];
    if (address) return { process: child, address };
  }
  throw new Error(`${file} did not start`);
}

const at = (times: number[], share: number) => times[Math.floor(times.length * share)]!;

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
const file = join(folder, 'lumora.db');
try {
  const tables = fill(file);
  const bare = await started('tools/bench/moves/bare-server.ts');
  const seats = tables.map((four) => four.map(({ code }, seat) => ({ code, token: `${seat}` })));
  const least = await play(bare.address, seats);
  bare.process.kill();
  const service = await started('service/main.ts', { DATA: file });
  const times = await play(service.address, tables);
  service.process.kill('SIGKILL');
  const of = `of ${times.length} moves at ${TABLES} tables, until the next phone has it`;
  report(`the median ${of}`, at(times, 0.5), 10);
  report(`the slowest hundredth ${of}`, at(times, 0.99), 50);
  const ratio = (share: number) => (at(times, share) / at(least, share)).toFixed(1);
  console.log(`against a server without rules or memory: ${ratio(0.5)} and ${ratio(0.99)} times`);
} finally {
  agent.destroy();
  rmSync(folder, { recursive: true });
}
