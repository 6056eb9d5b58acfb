import { matchMaker, Server } from '@colyseus/core';
import { WebSocketTransport } from '@colyseus/ws-transport';

import { ROOM_GAMES } from '@/contracts/table/games';

import { tableRoom } from './table-room';
import { WebService } from './web-service';

const LONGEST_MESSAGE = 16 * 1024;

/** Plays the tables that a web service lends. */
export function createRooms(address: string, secret: string): Server {
  const rooms = new Server({
    transport: new WebSocketTransport({ maxPayload: LONGEST_MESSAGE }),
    greet: false,
    gracefullyShutdown: false,
  });
  matchMaker.controller.exposedMethods = ['joinOrCreate'];
  const TableRoom = tableRoom(new WebService(address, secret));
  for (const game of ROOM_GAMES) rooms.define(game, TableRoom).filterBy(['code']);
  return rooms;
}
