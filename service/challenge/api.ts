/*
 * Connects the web addresses for challenges to the methods that create, join, read and change
 * them. Creating and joining send the player's identity in the body; reading and acting rely on
 * the token in the request instead.
 */
import {
  challengeAction,
  challengeView,
  createChallengeInput,
} from '@/contracts/challenge/records';
import { roomIdentity } from '@/contracts/table/identity';
import type { Api } from '@/service/http';
import { PHONES_OF_A_HOME, RateLimit } from '@/service/limits';

import type { Challenges } from './challenges';

const PATH = '/api/challenges';
const HOUR = 60 * 60_000;

/**
 * Answers requests about challenges. Players need no account: the secret of their seat is the whole
 * proof.
 */
export function challengeApi(api: Api, challenges: Challenges): void {
  const perAddress = new RateLimit(10 * PHONES_OF_A_HOME, HOUR);

  api.on('POST', PATH, {
    body: createChallengeInput,
    reply: challengeView,
    // Counts the attempt before anything is stored, so an address over its limit adds no
    // challenge. Joining, reading and acting are not counted here.
    handle: ({ address, body }) => {
      perAddress.countAttempt(address, body.requestId);
      return challenges.create(body);
    },
  });
  api.on('POST', `${PATH}/:code`, {
    body: roomIdentity,
    reply: challengeView,
    handle: (ask) => challenges.join(ask.param('code'), ask.body),
  });
  api.on('GET', `${PATH}/:code`, {
    reply: challengeView,
    handle: (ask) => challenges.read(ask.param('code'), ask.playerToken),
  });
  api.on('PATCH', `${PATH}/:code`, {
    body: challengeAction,
    reply: challengeView,
    handle: (ask) => challenges.act(ask.param('code'), ask.playerToken, ask.body),
  });
}
