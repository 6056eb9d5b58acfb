import { matchMaker, Server } from '@colyseus/core';
import { WebSocketTransport } from '@colyseus/ws-transport';
import type { Redis } from 'ioredis';

import { ROOM_GAMES } from '@/contracts/table/games';
import { steadyClock } from '@/service/clock';

import { redisOptions } from './redis';
import { tableRoom } from './table-room';
import type { WebService } from './web-service';

const LONGEST_MESSAGE = 16 * 1024;

type Options = {
  /** The web service whose tables are played here. */
  service: WebService;
  /** The key that lets phones in without a grant from the web service. */
  key?: string;
  /** The Redis server through which several rooms services find each other. */
  redis?: Redis;
  /** The address at which phones reach this rooms service, if there are several. */
  address?: string;
};

export function createRooms({ service, key = '', redis, address }: Options): Server {
  const rooms = new Server({
    transport: new WebSocketTransport({ maxPayload: LONGEST_MESSAGE }),
    ...(redis && redisOptions(redis)),
    publicAddress: address,
    greet: false,
    gracefullyShutdown: false,
  });
  matchMaker.controller.exposedMethods = ['joinOrCreate'];
  // All tables share one clock: one that is made while the machine's is wrong would believe it.
  const now = steadyClock();
  for (const game of ROOM_GAMES) {
    rooms.define(game, tableRoom({ game, service, key, now })).filterBy(['code']);
  }
  return rooms;
}
