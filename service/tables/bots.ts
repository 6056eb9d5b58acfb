import { randomUUID } from 'node:crypto';

import { FEMININE_FACES, MASCULINE_FACES, suggestAvatar } from '@/contracts/avatars';
import { COMPUTER_PLAYERS, type ComputerPlayer } from '@/contracts/computer-players';
import { sameName } from '@/contracts/names';
import type { RoomPlayer } from '@/contracts/table/identity';

import type { Moment, Turn } from './game';
import type { Table } from './table';

type Person = Pick<RoomPlayer, 'name' | 'avatarId'>;

/** Those who sit here, and those who may yet: their chairs are kept, or they have asked for one. */
const expectedPeople = ({ players, reserved, late }: Table): Person[] => [
  ...players,
  ...reserved,
  ...late.filter(({ status }) => status !== 'declined').map(({ player }) => player),
];

/** A computer player with a name and a face that nobody has who plays here, or is about to. */
export function newBot(table: Table, { random }: Moment): RoomPlayer {
  const script = table.locale === 'ar' ? 'ar' : 'latin';
  const others = expectedPeople(table);
  const free = COMPUTER_PLAYERS.filter(({ names }) =>
    others.every(({ name }) => !sameName(name, names[script])),
  );
  const player = free[Math.floor(random() * free.length)]!;
  const name = player.names[script];
  return { id: randomUUID(), name, avatarId: freeFace(name, player.gender, others) };
}

/** The face that belongs to the name or, where somebody has it, another one like it. */
function freeFace(name: string, gender: ComputerPlayer['gender'], others: readonly Person[]) {
  const own = suggestAvatar(name);
  const faces = gender === 'm' ? MASCULINE_FACES : FEMININE_FACES;
  const next = faces.indexOf(own) + 1;
  const order = [own, ...faces.slice(next), ...faces.slice(0, next)];
  return order.find((face) => others.every(({ avatarId }) => avatarId !== face)) ?? own;
}

/** People keep their names and faces: a computer player who has one of them takes another. */
export function renameTwinBots(table: Table, person: Person, moment: Moment): Table {
  const players = [...table.players];
  for (const [seat, player] of players.entries()) {
    if (!table.bots.includes(player.id)) continue;
    const full: Table = { ...table, players: [...players, { ...person, id: '' }] };
    if (sameName(player.name, person.name)) {
      players[seat] = { ...newBot(full, moment), id: player.id };
    } else if (player.avatarId === person.avatarId) {
      const { gender } = COMPUTER_PLAYERS.find(({ names }) =>
        Object.values(names).includes(player.name),
      )!;
      players[seat] = { ...player, avatarId: freeFace(player.name, gender, expectedPeople(full)) };
    }
  }
  return { ...table, players };
}

/** Long enough for people to see what has been played. */
const SEEN_MS = 1100;

/** A phone looks shortly before the computer moves: it should not have to look again. */
export const AHEAD_MS = 500;

/** Before the computer covers what a person has played, however early a phone looks. */
export const COVERED_MS = SEEN_MS + AHEAD_MS;

/** How long the computer waits before its move. */
export const thinkingTime = ({ random }: Moment, { forced }: Pick<Turn, 'forced'>): number =>
  SEEN_MS + (forced ? 0 : Math.floor(random() * 1300));
