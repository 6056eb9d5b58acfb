import type { WebAccountClient } from '@/account/web-account/client';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { plan, reply, startEvening } from '@/service/gatherings/test-evening';

import { playOn } from './test-player';
import { type Answer, seatAt } from './test-table';

/** Starts an evening that Lina hosts. Each guest has a phone, with an account or without. */
export async function startNight(...options: Parameters<typeof startEvening>) {
  const { ask, host, gatherings, account, signUp, clock, store } = await startEvening(...options);
  const { code: night } = await host.create(plan);
  const moveTo = (startsAt: number) =>
    host.edit(night, { startsAt: new Date(startsAt).toISOString() });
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
      tables: async () => (await phone.games(night)).games,
      /** Sits down with the button on the gathering's page. */
      sit: async (code: string, { playerId, token } = seatAt({ ask }, 'x')) =>
        (await phone.sit(night, code, { playerId, token })) as RoomView,
    };
  };
  const open = (game: RoomGame = 'tarneeb') => {
    const { playerId, token, avatarId } = lina;
    const requestId = crypto.randomUUID();
    // The service ignores the name that is typed here: the host plays under the name in her reply.
    const table = { playerId, token, name: 'Mohammad', avatarId, requestId, game, locale: 'en' };
    return lina.send('POST', `/api/nuvra/${night}/games`, table);
  };
  const play = async (code: string) => {
    let view = await lina.act(code, 'bot-fill');
    while (view.phase !== 'finished') view = await playOn(clock, code, lina);
  };
  return { ask, clock, store, host, account, night, lina, guest, signUp, moveTo, open, play };
}

export const namesOf = ({ players }: Pick<Answer, 'players'>) => players.map(({ name }) => name);
export const keptFor = ({ seating }: Pick<Answer, 'seating'>) =>
  seating!.reserved!.map(({ name }) => name);
