import { type CreateRoomInput, type NewTableOptions, pickOptions } from '@/contracts/table/create';
import { roomIdentity } from '@/contracts/table/identity';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import type { RoomGathering, RoomSession } from '@/rooms/seat/room-session';

import type { TableOpening } from './opening';
import type { TableDraft } from './table-state';

export type CreateOptions = { solo?: boolean; levantine?: boolean };

/** Makes the secret that opens a new seat. */
const newToken = (uuid: () => string): string => uuid() + uuid();

/**
 * Returns the guests to save with the seat, at most 30: they are written to the device with each
 * move, and a wedding may have hundreds.
 */
const toInvite = ({ guests }: RoomGathering) =>
  guests.filter(({ status }) => status !== 'no').slice(0, 30);

function newSeat(
  { name, avatarId, game }: TableDraft,
  { lang, gathering }: TableOpening,
  uuid: () => string,
) {
  return {
    identity: roomIdentity.parse({ playerId: uuid(), token: newToken(uuid), name, avatarId }),
    requestId: uuid(),
    game,
    locale: lang,
    ...(gathering && { gathering: { ...gathering, guests: toInvite(gathering) } }),
  };
}

export const joiningSession = (
  form: TableDraft,
  opening: TableOpening,
  code: string,
  uuid: () => string,
): RoomSession => ({ kind: 'join', ...newSeat(form, opening, uuid), code });

/** Identifies a table by what was asked for, because the service has not given it a code yet. */
const tableKey = (session: RoomSession) => {
  const { kind, game, solo, gathering, code } = session;
  return JSON.stringify([kind, game, pickOptions(session), solo, gathering?.nuvraCode, code]);
};

/** Has a field for every option, so that none is forgotten between the form and the service. */
type AllOptions = { [Name in keyof Required<NewTableOptions>]: NewTableOptions[Name] };

const chosenOptions = (form: TableDraft, { solo, levantine }: CreateOptions): AllOptions => ({
  partners: form.game === 'trix' && (form.trixPartners || solo) ? true : undefined,
  level: form.game === 'who' && form.level !== 1 ? form.level : undefined,
  dominoRules: form.game === 'domino' && (form.levantine || levantine) ? 'levantine' : undefined,
});

/**
 * Returns the seat for a new table. If `asked`, an earlier request without an answer, was for the
 * same table, its ids are used again: the service may have opened that table already.
 */
export function creatingSession(
  form: TableDraft,
  opening: TableOpening,
  options: CreateOptions,
  uuid: () => string,
  asked: RoomSession | null = null,
): RoomSession {
  const session: RoomSession = {
    kind: 'create',
    ...newSeat(form, opening, uuid),
    ...pickOptions(chosenOptions(form, options)),
    ...(options.solo && { solo: true }),
  };
  if (!asked || tableKey(asked) !== tableKey(session)) return session;
  const { playerId, token } = asked.identity;
  return {
    ...session,
    requestId: asked.requestId,
    identity: { ...session.identity, playerId, token },
  };
}

/**
 * Returns the account's seat for this device, and the request that takes it over from another one.
 */
export function takingSeat(
  code: string,
  accountSeat: AccountSeat,
  { game }: TableDraft,
  { lang }: TableOpening,
  uuid: () => string,
  previous?: RoomSession,
) {
  // A request whose answer was lost is repeated unchanged, so that the service recognises it.
  const recovery = previous?.recovery ?? { requestId: uuid(), token: newToken(uuid), previous };
  const { requestId, token } = recovery;
  const identity = { ...accountSeat, token };
  const seat: RoomSession = {
    kind: 'join',
    game,
    locale: lang,
    code,
    requestId,
    identity,
    accountBound: true,
  };
  return { seat, recovery };
}

/** Returns the body of the request that opens a new table. */
export function createBody(session: RoomSession): CreateRoomInput {
  const { identity, requestId, game, locale, dominoRules } = session;
  return {
    ...identity,
    requestId,
    game,
    locale,
    ...pickOptions(session),
    ...(dominoRules && { dominoMatch: true }),
  };
}
