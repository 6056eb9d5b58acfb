import type { WebAccountClient } from '@/account/web-account/client';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { HOUR, NOW, plan, reply, startEvening } from '@/service/gatherings/test-evening';

import { DAY } from './lifetime';
import { playOn } from './test-player';
import { type Answer, type Seat, seatAt } from './test-table';

/** The secret of the rooms service that may run the tables of `startCrowd`. */
export const ROOMS_SECRET = 'two together';

export const iso = (time: number) => new Date(time).toISOString();

/** Starts an evening that Lina hosts. Each guest has a phone, with an account or without. */
export async function startNight(...options: Parameters<typeof startEvening>) {
  const evening = await startEvening(...options);
  const { ask, host, gatherings, account, signUp, clock } = evening;
  const { code: night } = await host.create(plan);
  const moveTo = (startsAt: number) => host.edit(night, { startsAt: iso(startsAt) });
  const lina = seatAt({ ask }, 'Lina', account);
  const guest = async (name: string, own?: WebAccountClient) => {
    const phone = gatherings(own);
    const answer = (...as: Parameters<typeof reply>) => phone.rsvp(night, reply(...as));
    await answer(name);
    const device = await phone.device();
    return {
      seat: (typed = name) => seatAt({ ask }, typed, own),
      /** With an app that tells the service which phone it is. */
      seatHere: (typed = name) => seatAt({ ask }, typed, own, device),
      answer,
      /** Signs up on that phone, and links the reply. */
      signUp: async (email: string) => {
        const account = await signUp(email);
        phone.sessionHeaders = async () => ({
          authorization: `Bearer ${await account.accessToken()}`,
        });
        await phone.claimGuest(night);
        return account;
      },
      board: () => phone.night(night),
      lookIntoRoom: () => phone.room(night, 0, 'Europe/Amsterdam'),
      tables: async () => (await phone.games(night)).games,
      /** Sits down with the button on the gathering's page. */
      sit: async (code: string, { playerId, token } = seatAt({ ask }, 'x')) =>
        (await phone.sit(night, code, { playerId, token })) as RoomView,
    };
  };
  /** Lina opens a table; `device` is the id of her phone or tablet, which older apps don't send. */
  const open = (game: RoomGame = 'tarneeb', seat = lina, device?: string) => {
    const { playerId, token, avatarId } = seat;
    const requestId = crypto.randomUUID();
    // The service ignores the name that is typed here: the host plays under the name in her reply.
    const table = { playerId, token, name: 'Mohammad', avatarId, requestId, game, locale: 'en' };
    const path = `/api/nuvra/${night}/games`;
    return seat.send('POST', path, table, device === undefined ? {} : { 'x-device-id': device });
  };
  const play = async (code: string) => {
    let view = await lina.act(code, 'bot-fill');
    while (view.phase !== 'finished') view = await playOn(clock, code, lina);
  };
  return { ...evening, night, lina, guest, moveTo, open, play };
}

/** When the evening of `openEarly` begins, in three days. */
export const BEGIN = NOW + 3 * DAY;

/** A table that Lina has opened three days before the evening. */
export async function openEarly(game: RoomGame) {
  const night = await startNight();
  await night.moveTo(BEGIN);
  const omar = await night.guest('Omar');
  return { ...night, omar, ...(await night.open(game)) };
}

/** An evening that has begun, with these guests. */
export async function startCrowd(...names: string[]) {
  const night = await startNight({ roomsSecret: ROOMS_SECRET });
  const { clock, guest } = night;
  const guests = [];
  for (const name of names) guests.push(await guest(name));
  clock.now = Date.parse(plan.startsAt) + HOUR;
  /** Lets time pass while these phones show these tables. */
  const pass = async (milliseconds: number, ...shown: [Seat, string][]) => {
    for (const end = clock.now + milliseconds; clock.now < end; clock.now += 10_000) {
      for (const [seat, code] of shown) await seat.look(code);
    }
  };
  const finish = async (code: string, ...seats: [Seat, ...Seat[]]) => {
    let view: Answer;
    do view = await playOn(clock, code, ...seats);
    while (view.phase !== 'finished');
  };
  return { ...night, guests, pass, finish };
}

export const namesOf = ({ players }: Pick<Answer, 'players'>) => players.map(({ name }) => name);
export const reservedFor = ({ seating }: Pick<Answer, 'seating'>) =>
  seating!.reserved!.map(({ name }) => name);
