import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { secureHeaders } from 'hono/secure-headers';

import { type Account, Accounts } from './accounts/accounts';
import { accountsApi } from './accounts/api';
import type { GoogleVerifier } from './accounts/google';
import { challengeApi } from './challenge/api';
import { Challenges } from './challenge/challenges';
import type { Store } from './database';
import { gatheringsApi } from './gatherings/api';
import { Guests } from './gatherings/guests';
import { Api, refuse } from './http';
import { serveAppLinks } from './pages/app-links';
import { type Publisher, servePages } from './pages/pages';
import { PREVIEW_PICTURE } from './pages/preview';
import { filesIn, serveApp } from './pages/site';
import type { PlaceSources } from './places/address-search';
import { placesApi } from './places/api';
import { progressionApi } from './progression/api';
import { CheckIns } from './progression/check-ins';
import { Progression } from './progression/progression';
import { Proxies } from './proxies';
import { Refusal } from './refusal';
import { roomsApi } from './rooms/api';
import { suggestionsApi } from './suggestions/api';
import { tablesApi } from './tables/api';
import { createTablesPort } from './tables/create-tables-port';
import { games } from './tables/games';
import type { LiveChannel } from './tables/live';
import { NightGames } from './tables/night-games';
import { Tables } from './tables/tables';
import { everyHour } from './timers';

const TIDY_AFTER_MS = 10 * 60_000;

export type ServiceOptions = {
  store: Store;
  /**
   * The folder with the app as built for the browser. If missing, the service does not hand out the
   * app.
   */
  site?: string;
  /** The folder with the Android app, "lumora.apk". */
  androidFolder?: string;
  verifyGoogle: GoogleVerifier;
  /**
   * Another address whose pages may call this service, such as the app's own while it is developed.
   */
  allowOrigin?: string;
  publisher?: Publisher;
  proxies?: Proxies;
  places?: PlaceSources;
  /** Tells phones of changes at their tables; without it they ask every two seconds. */
  live?: LiveChannel;
  /**
   * The secret by which rooms services prove that they may borrow tables. If missing, none are
   * lent.
   */
  roomsSecret?: string;
  now?: () => number;
  /** Random numbers for dealing cards and the like; `fairRandom` if missing. */
  random?: () => number;
};

type Service = {
  http: Hono;
  accounts: Accounts;
  /**
   * Deletes an account, after the other parts have released what they hold for it and for its
   * phone, if that is known.
   */
  deleteAccount: (account: Account, device?: string | null) => Promise<void>;
};

export const createService = (options: ServiceOptions): Hono => assembleService(options).http;

export function assembleService({
  store,
  site,
  androidFolder,
  verifyGoogle,
  allowOrigin,
  publisher = {},
  proxies = new Proxies(),
  places = {},
  live,
  roomsSecret,
  now = Date.now,
  random,
}: ServiceOptions): Service {
  const service = new Hono();
  if (allowOrigin) service.use('/api/*', cors({ origin: allowOrigin, exposeHeaders: ['date'] }));
  // Phones correct their clocks by this header. Node.js would state the machine's time, and if that is
  // wrong for a minute, evenings and tables would vanish from all home pages.
  service.use(async ({ header }, next) => {
    header('date', new Date(now()).toUTCString());
    await next();
  });

  const accounts = new Accounts(store, now);
  const api = new Api(service, accounts, proxies, store);
  const checkIns = new CheckIns(store, {
    accountAt: (code, token) => tables.accountAt(code, token),
  });
  const progression = new Progression(store, checkIns, now);

  const deleteAccount = async (account: Account, device: string | null = null) => {
    await leaveGatherings(account);
    tables.forgetPhone(device);
    accounts.delete(account);
  };
  accountsApi(api, { accounts, verifyGoogle, deleteAccount, now });
  const nightGames = new NightGames(store, now);
  const tables: Tables = new Tables(store, games, {
    now,
    random,
    progression,
    guests: (code) => new Guests(store).of(code),
    onNightGame: (table, outcome) => nightGames.add(table, outcome),
  });
  const leaveGatherings = gatheringsApi(api, {
    store,
    beforeDeletion: (codes) => progression.creditBeforeDeletion(codes),
    now,
    tables: createTablesPort(tables, nightGames),
  });
  tablesApi(api, tables, live);
  roomsApi(service, api, tables, roomsSecret);
  progressionApi(api, { progression, checkIns, now });
  const challenges = new Challenges(store, now);
  challengeApi(api, challenges);
  suggestionsApi(api, store, now);
  placesApi(api, places, now);

  // Begins late, because a machine that has just started may not know the time yet, and what is
  // deleted does not come back.
  everyHour(() => {
    for (const part of [accounts, tables, challenges]) part.deleteExpired();
  }, TIDY_AFTER_MS);

  service.all('/api/*', (context) => refuse(context, new Refusal('not_found')));
  service.use(PREVIEW_PICTURE, async ({ header }, next) => {
    await next();
    // Lets chat apps show this picture on pages of their own.
    header('cross-origin-resource-policy', 'cross-origin');
  });
  // Security headers for the pages below. The default `strictTransportSecurity` would also demand
  // https for all subdomains, which is up to the owner of the domain.
  service.use(
    secureHeaders({ xFrameOptions: 'DENY', strictTransportSecurity: 'max-age=15552000' }),
  );
  serveAppLinks(service, publisher);
  servePages(service, publisher);
  if (androidFolder) service.get('/lumora.apk', filesIn(androidFolder));
  if (site) serveApp(service, site);
  return { http: service, accounts, deleteAccount };
}
