import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';

import { WebSocket, WebSocketServer } from 'ws';

/**
 * Does only what every service has to do for a table: it takes a move, tells the four phones and
 * returns a view of the usual size. It knows no rules, checks nothing and writes nothing to a file.
 */
const revisions = new Map<string, number>();
const phones = new Map<string, Set<WebSocket>>();
const PADDING = 'x'.repeat(4000);

function view(code: string, seat: number): string {
  const revision = revisions.get(code) ?? 1;
  const hand = [{ id: 'tarneeb-s2', legal: true }];
  const tarneeb = { phase: 'playing', turn: revision % 4, selfSeat: seat, hand };
  return JSON.stringify({ revision, round: 0, tarneeb, padding: PADDING });
}

async function read(request: IncomingMessage): Promise<string> {
  let text = '';
  for await (const part of request) text += part;
  return text;
}

const server = createServer(async (request, answer) => {
  const [code = '', more] = request.url!.split('/').slice(4);
  const seat = Number(request.headers['x-player-token']);
  answer.setHeader('content-type', 'application/json');
  if (more === 'realtime') return answer.end(JSON.stringify({ ticket: `${code}` }));
  if (request.method === 'PATCH') {
    JSON.parse(await read(request));
    const revision = (revisions.get(code) ?? 1) + 1;
    revisions.set(code, revision);
    const news = JSON.stringify({ type: 'revision', code, revision });
    for (const phone of phones.get(code) ?? []) phone.send(news);
  }
  answer.end(view(code, seat));
});

const sockets = new WebSocketServer({ server, handleProtocols: () => 'lumora-room-v1' });
sockets.on('connection', (phone, { headers }) => {
  const code = /ticket\.(\w+)/.exec(headers['sec-websocket-protocol']!)![1]!;
  phones.set(code, (phones.get(code) ?? new Set()).add(phone));
});

// As long as in the service: a phone may use a connection again after a pause.
server.keepAliveTimeout = 65_000;
server.listen(0, '127.0.0.1', () => {
  console.log(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
});
