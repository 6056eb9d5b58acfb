import { z } from 'zod';

import {
  bringList,
  changedBringList,
  type CreateBringInput,
  createBringInput,
} from '@/contracts/bring';
import { trimmedText, uuid } from '@/contracts/fields';
import {
  actualStartOf,
  changedGathering,
  createNuvraInput,
  type Gathering,
  gatheringReading,
  nuvraPublic,
  patchNuvraInput,
} from '@/contracts/gathering';
import { nuvraGames } from '@/contracts/gathering-tables';
import { guestPublic, rsvpInput } from '@/contracts/guest';
import { type NightResult, nightResult, nightView } from '@/contracts/night';
import { nuvraRoomSay, nuvraRoomView } from '@/contracts/online-room';
import { roomClientGames, roomGameAdmitted } from '@/contracts/table/capabilities';
import { createRoomInput } from '@/contracts/table/create';
import { roomIdentity } from '@/contracts/table/identity';
import { roomView } from '@/contracts/table/view';
import type { Account } from '@/service/accounts/accounts';
import { requireAccount } from '@/service/accounts/api';
import { isBlank } from '@/service/blank-file';
import type { Store } from '@/service/database';
import { type Api, type Ask, type Method, OK, okReply } from '@/service/http';
import { PHONES_OF_A_HOME, RateLimit } from '@/service/limits';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';
import { mustSupport } from '@/service/supported-games';

import { isExpected } from './attendance';
import { BringLists } from './bring-lists';
import { gatheringFor, Gatherings, type Visit } from './gatherings';
import { fingerprint, Guests, type StoredGuest } from './guests';
import { NightBoards } from './night-boards';
import { OnlineRooms } from './online-rooms';
import { claimReply, saveReply } from './replies';
import type { Hours, TablesPort } from './tables-port';
import { uniteReplies } from './unite-replies';

const device = z.object({ deviceId: uuid });
const reply = rsvpInput.safeExtend({ ...device.shape, separateGuest: z.boolean().optional() });
/** An empty address removes the old one. */
const changes = patchNuvraInput.extend({ address: trimmedText(0, 120).optional() });

/**
 * Limits how many gatherings of an account are sent in full. A longer list would hold up all other
 * requests.
 */
const MOST_WHOLE = { gatherings: 500, guests: 5000 };
const HOUR = 60 * 60_000;
const PATH = '/api/nuvra/:code';
const ITEM = `${PATH}/bring/:item`;

const hoursOf = ({ plan }: Visit): Hours => ({
  begins: actualStartOf(plan),
  ends: Date.parse(plan.endsAt),
});

type Options = {
  store: Store;
  tables: TablesPort;
  /** Called before these gatherings lose a guest or are deleted. */
  beforeDeletion: (codes: string[]) => Promise<void>;
  now: () => number;
};

/**
 * Answers requests about gatherings. Returns a function that must be called before an account is
 * deleted, while its gatherings and replies still exist: it calls `beforeDeletion` and updates their
 * online tables.
 */
export function gatheringsApi(
  api: Api,
  { store, tables, beforeDeletion, now }: Options,
): (account: Account) => Promise<void> {
  const guests = new Guests(store);
  const gatherings = new Gatherings(store, guests, now);
  const bring = new BringLists(store);
  const room = new OnlineRooms(store, guests, tables, now);
  const night = new NightBoards(store, tables, now);

  // These limits allow more than any host needs, but keep one address from filling the disk
  // quickly, even with many accounts.
  const plans = new RateLimit(30, HOUR, now);
  const plansOfAHome = new RateLimit(3 * PHONES_OF_A_HOME, HOUR, now);
  const photos = new RateLimit(3 * PHONES_OF_A_HOME, HOUR, now);
  // Enough replies for a wedding where all phones share one address, but too few to fill the guest
  // list in a day: made-up replies cannot be removed.
  const newReplies = new RateLimit(300, 24 * HOUR, now);
  // Each guest of such a wedding can promise three things.
  const claims = new RateLimit(1000, 24 * HOUR, now);
  const entries = new RateLimit(5 * PHONES_OF_A_HOME, 24 * HOUR, now);
  const openings = [new RateLimit(60, HOUR, now), new RateLimit(200, 24 * HOUR, now)];
  const wrongCodes = new RateLimit(10 * PHONES_OF_A_HOME, HOUR, now);

  const isKnown = (ask: Ask<unknown>) => {
    const code = ask.param('code');
    const known = gatherings.exists(code);
    if (!known) wrongCodes.countAttempt(ask.address, code);
    return known;
  };
  /** Frees the dishes and chairs of a guest who has answered that they may not come. */
  const releaseUnneeded = (
    { code, plan }: Visit,
    guest: Pick<StoredGuest, 'id' | 'isHost' | 'status' | 'played' | 'seen'>,
  ) => {
    const isAbsent = guest.status === 'no';
    if (isAbsent) bring.release(guest.id);
    if (!isExpected(guest, actualStartOf(plan))) tables.releaseChairs(code, guest.id, isAbsent);
  };
  /** Reads the gathering for a visitor, who may only now turn out to be two of its guests. */
  const read = (code: string, ask: Ask<unknown>) => {
    const found = gatherings.visit(code, ask);
    if (!uniteReplies({ store, guests, tables }, found)) return found;
    const united = gatherings.visit(code, ask);
    releaseUnneeded(united, united.me!);
    return united;
  };
  const visit = (ask: Ask<unknown>) => {
    if (!isKnown(ask)) throw new Refusal('not_found');
    const found = read(ask.param('code'), ask);
    // An address that has tried too many wrong codes sees no more gatherings, except those that
    // know the visitor as host or guest.
    if (!found.me) wrongCodes.check(ask.address);
    return found;
  };
  /** Returns the gathering as the visitor may see it now, with the name of this version of it. */
  const latest = (ask: Ask<unknown>) => {
    const gathering = gatheringFor(visit(ask));
    const { code, guests: _, ...rest } = gathering;
    return { ...gathering, version: fingerprint([guests.versionOf(code), rest]) };
  };
  const hosting = (ask: Ask<unknown>) => {
    const found = visit(ask);
    if (!found.isHost) throw new Refusal('forbidden');
    return found;
  };
  /**
   * Limits what guests add to a list. Counts by address, because one person can reply as any number
   * of guests.
   */
  const limitEntries = (list: string, { code, isHost }: Visit, ask: Ask<{ id?: string }>) => {
    if (!isHost) entries.countAttempt(`${list} ${code} ${ask.address}`, ask.body.id);
  };
  const member = ({ account }: Ask<unknown>): Account => {
    if (!account) throw new Refusal('signup_required');
    return account;
  };

  /**
   * Adds a request that is only answered with "ok", because the app reads everything anew
   * afterwards.
   */
  const addAction = <Body = undefined>(
    method: Method,
    path: string,
    run: (ask: Ask<Body>) => void | Promise<void>,
    body?: z.ZodType<Body>,
  ) =>
    api.on(method, path, {
      body,
      reply: okReply,
      handle: async (ask: Ask<Body>) => {
        await run(ask);
        return OK;
      },
    });
  /** Adds a request that changes the list of things to bring, and is answered with the new list. */
  const addListChange = <Body = undefined>(
    method: Method,
    path: string,
    run: (ask: Ask<Body>) => void,
    body?: z.ZodType<Body>,
  ) =>
    api.on(method, path, {
      body,
      reply: okReply.extend(changedBringList.shape),
      handle: (ask: Ask<Body>) => {
        run(ask);
        return { ...OK, list: bring.list(visit(ask)) };
      },
    });

  api.on('POST', '/api/nuvra', {
    body: createNuvraInput,
    reply: z.object({ code: z.string(), hostToken: z.string() }),
    handle: (ask) => {
      const host = member(ask);
      const { requestId } = ask.body;
      const plan = requestId && `${host.id} ${requestId}`;
      plans.countAttempt(host.id, plan);
      plansOfAHome.countAttempt(ask.address, plan);
      return gatherings.create(host, ask.body);
    },
  });
  /**
   * Open pages ask every few seconds. They get the gathering, with its possibly long list of
   * guests, only if it has changed since the version that they know.
   */
  api.on('GET', PATH, {
    reply: gatheringReading,
    knowsDevice: (gathering) => 'myGuestId' in gathering && gathering.myGuestId !== null,
    handle: (ask) => {
      const gathering = latest(ask);
      const { code, version } = gathering;
      return ask.query('known') === version ? { code, version } : gathering;
    },
  });
  api.on('POST', `${PATH}/host`, {
    body: rsvpInput.optional(),
    reply: nuvraPublic,
    handle: (ask) => {
      const visited = hosting(ask);
      const { account, body } = ask;
      // Phones send the host's whole reply along with a new face, but they may know both only as
      // they were before: the name stays, and the face is that of the account, if it has one.
      if (body) gatherings.change(visited, { hostAvatarId: account?.avatarId ?? body.avatarId });
      return gatheringFor(visit(ask));
    },
  });
  api.on('PATCH', PATH, {
    body: changes,
    reply: okReply.extend(changedGathering.shape),
    handle: (ask) => {
      gatherings.change(hosting(ask), ask.body);
      if (ask.body.startsAt) tables.reschedule(ask.param('code'), hoursOf(visit(ask)));
      return { ...OK, gathering: latest(ask) };
    },
  });
  api.on('POST', `${PATH}/start`, {
    reply: z.object({ startedAt: z.string() }),
    handle: (ask) => {
      const started = gatherings.start(hosting(ask));
      tables.reschedule(ask.param('code'), hoursOf(visit(ask)));
      return started;
    },
  });
  addAction('POST', `${PATH}/cancel`, async (ask) => {
    // A phone that missed the first answer asks again. The gathering is gone by then, but the phone
    // still has to be told that cancelling has worked.
    if (!isKnown(ask)) {
      // In a blank file, no gathering has been cancelled yet.
      if (isBlank(store)) throw new Refusal('not_found');
      return;
    }
    const visited = hosting(ask);
    await beforeDeletion([visited.code]);
    tables.detach(visited.code);
    gatherings.cancel(visited);
  });

  api.on('PUT', `${PATH}/rsvp`, {
    body: reply,
    reply: guestPublic.extend(changedGathering.shape),
    handle: (ask) => {
      // The session has ended. Its owner may have replied with their account, and must not be added
      // as a second guest.
      if (ask.token && !ask.account) throw new Refusal('unauthorized');
      const { deviceId: _, separateGuest, ...answer } = ask.body;
      const owner = ask.account ? { account: ask.account.id } : { device: tokenHash(ask.device!) };
      const visited = visit(ask);
      if (!visited.me) newReplies.countAttempt(`${visited.code} ${ask.address}`);
      const saved = saveReply(guests, visited, answer, owner, separateGuest);
      const { played = null, seen = null } = visited.me ?? {};
      releaseUnneeded(visited, { ...saved, played, seen });
      return { ...saved, gathering: latest(ask) };
    },
  });
  api.on('POST', `${PATH}/rsvp/claim`, {
    body: device,
    reply: guestPublic.extend(changedGathering.shape),
    handle: (ask) => {
      const claimed = claimReply(guests, visit(ask), member(ask).id);
      return { ...claimed, gathering: latest(ask) };
    },
  });

  api.on('GET', `${PATH}/bring`, { reply: bringList, handle: (ask) => bring.list(visit(ask)) });
  const addItem = (ask: Ask<CreateBringInput>) => {
    const visited = visit(ask);
    if (ask.body.photoData) photos.countAttempt(ask.address, ask.body.id);
    limitEntries('bring', visited, ask);
    bring.add(visited, ask.body);
  };
  addListChange('POST', `${PATH}/bring`, addItem, createBringInput);
  addListChange('DELETE', ITEM, (ask) => bring.remove(hosting(ask), ask.param('item')));
  addListChange('PUT', `${ITEM}/claim`, (ask) => {
    const visited = visit(ask);
    const { code, me, isHost } = visited;
    const item = ask.param('item');
    store.transaction(() => {
      bring.claim(visited, item);
      // Comes second, because only accepted claims count. If there were too many, the transaction
      // undoes this one. A guest who changes their mind about an item still has one claim.
      if (!isHost) claims.countAttempt(`${code} ${ask.address}`, `${me!.id} ${item}`);
    });
  });
  addListChange('DELETE', `${ITEM}/claim`, (ask) => bring.unclaim(visit(ask), ask.param('item')));
  // Sends a photo to anybody with its address: the app shows it as a picture, and requests for
  // pictures do not tell who asks.
  api.on('GET', `${ITEM}/photo`, {
    reply: z.instanceof(Response),
    handle: (ask) => {
      const { type, bytes } = bring.photo(ask.param('code'), ask.param('item'));
      return new Response(bytes, {
        headers: {
          'content-type': type,
          'x-content-type-options': 'nosniff',
          'cache-control': 'private, max-age=86400',
        },
      });
    },
  });

  api.on('GET', `${PATH}/room`, {
    reply: nuvraRoomView,
    handle: (ask) => {
      const after = Number(ask.query('after')) || 0;
      return room.look(visit(ask), { after, zone: ask.query('tz'), device: ask.device });
    },
  });
  addAction('POST', `${PATH}/room`, (ask) => room.say(visit(ask), ask.body), nuvraRoomSay);

  api.on('GET', `${PATH}/games`, {
    reply: nuvraGames,
    handle: (ask) => {
      const { code, plan, me, guests, over } = visit(ask);
      const begins = actualStartOf(plan);
      const expected = guests.filter((guest) => isExpected(guest, begins));
      const drawn = roomClientGames(ask.games);
      const games = tables.listFor(code, me?.id ?? null, ask.device, expected);
      return { games: games.filter(({ game }) => roomGameAdmitted(game, drawn)), ended: over };
    },
  });
  api.on('POST', `${PATH}/games`, {
    body: createRoomInput,
    reply: roomView,
    handle: (ask) => {
      mustSupport(ask.body.game, ask);
      const visited = hosting(ask);
      const { code, me, guests } = visited;
      if (visited.over) throw new Refusal('expired');
      for (const limit of openings) limit.countAttempt(me!.account!, ask.body.requestId);
      const { device } = ask;
      return tables.open(code, ask.body, { host: me!, device, guests, hours: hoursOf(visited) });
    },
  });
  api.on('POST', `${PATH}/games/:table/sit`, {
    body: roomIdentity.pick({ playerId: true, token: true }),
    reply: roomView,
    handle: (ask) => {
      const { code, me, takesPart } = visit(ask);
      if (!me || !takesPart) throw new Refusal('not_coming');
      return tables.sit(code, ask.param('table'), ask.body, me, ask.device);
    },
  });

  api.on('GET', `${PATH}/night`, { reply: nightView, handle: (ask) => night.view(visit(ask)) });
  const offerResult = (ask: Ask<NightResult>) => {
    const visited = visit(ask);
    limitEntries('night', visited, ask);
    night.addResult(visited, ask.body, Number(ask.query('clock')) || null);
  };
  addAction('POST', `${PATH}/night/scorebook`, offerResult, nightResult);
  addAction(
    'POST',
    `${PATH}/night/scorebook/approve`,
    (ask) => night.approve(hosting(ask), ask.body.id),
    nightResult.pick({ id: true }),
  );

  /** Returns the first of these gatherings in full, until a limit of `MOST_WHOLE` is reached. */
  const readInFull = (codes: string[], ask: Ask<unknown>): Gathering[] => {
    const found: Gathering[] = [];
    let people = 0;
    for (const code of codes.slice(0, MOST_WHOLE.gatherings)) {
      if (people >= MOST_WHOLE.guests) break;
      const gathering = gatheringFor(read(code, ask));
      people += gathering.guests.length;
      found.push(gathering);
    }
    return found;
  };
  api.on('GET', '/api/account/nuvras', {
    reply: z.object({
      gatherings: z.array(z.union([nuvraPublic, nuvraPublic.pick({ code: true })])),
    }),
    handle: (ask) => {
      const codes = gatherings.hostedBy(requireAccount(ask));
      const latest = readInFull(codes, ask);
      const others = codes.slice(latest.length).map((code) => ({ code }));
      return { gatherings: [...latest, ...others] };
    },
  });
  api.on('GET', '/api/account/attending', {
    reply: z.object({ codes: z.array(z.string()), gatherings: z.array(nuvraPublic) }),
    handle: (ask) => {
      const codes = guests.attendedBy(requireAccount(ask).id);
      return { codes, gatherings: readInFull(codes, ask) };
    },
  });

  return async (account) => {
    await beforeDeletion([...gatherings.hostedBy(account), ...guests.attendedBy(account.id)]);
    for (const code of gatherings.hostedBy(account)) tables.detach(code);
    for (const code of guests.attendedBy(account.id)) {
      const guest = guests.of(code).find((one) => one.account === account.id);
      tables.releaseChairs(code, guest!.id, true);
    }
  };
}
