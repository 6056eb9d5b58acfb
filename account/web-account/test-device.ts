/*
 * Provides the accounts, route names and simulated device that the web account tests share.
 * `setUp` joins a scripted service and a store in memory to a real `WebAccountClient`, and a test
 * steers it through the returned service and store.
 */
import { TestService } from '@/account/test-service';
import { MemoryStore } from '@/platform/memory-store';

import { WebAccountClient } from './client';

export const LOGIN = 'POST /api/account/login';
export const SESSION = 'GET /api/account/session';
export const PROFILE = 'PUT /api/account/profile';
export const LOGOUT = 'POST /api/account/logout';
export const DELETE = 'POST /api/account/delete';

/**
 * The space at the end reveals any trimming of passwords.
 */
export const PASSWORD = 'correct horse ';
export const ID_TOKEN = 'aaa.bbb.ccc';
/**
 * Has exactly the 43 characters that `sessionToken` accepts.
 */
export const token = (letter: string) => letter.repeat(43);
export const rima = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
export const omar = { email: 'omar@x.org', name: null, avatarId: null };

/**
 * Sets up a device with a client. `start` creates another client on the same store, as a restart of
 * the app or another page of the browser does.
 */
export function setUp(answers: TestService['answers'] = {}) {
  // The caller's answers are spread last, so they replace the defaults for the same route.
  const service = new TestService({
    [LOGIN]: ({ body }) => [
      200,
      body.email === omar.email ? { ...omar, token: token('o') } : { ...rima, token: token('r') },
    ],
    [SESSION]: [200, rima],
    [LOGOUT]: [200],
    ...answers,
  });
  const store = new MemoryStore();
  const start = () => {
    const { transport } = service;
    return new WebAccountClient({ apiBase: 'https://lumora.test/', store, transport });
  };
  // `StoredAccount` blanks entries instead of deleting them, so blank ones count as absent.
  const kept = () => [...store.entries].filter(([, text]) => text).map(([key]) => key);
  return { service, store, start, kept, client: start() };
}

export const kind = (name: string) => ({ kind: name, message: `web-account:${name}` });
