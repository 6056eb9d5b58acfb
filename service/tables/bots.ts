import { randomUUID } from 'node:crypto';

import { freeFace, suggestAvatar } from '@/contracts/avatars';
import { COMPUTER_PLAYERS } from '@/contracts/computer-players';
import { isSameSpelling } from '@/contracts/names';
import type { RoomPlayer } from '@/contracts/table/identity';

import type { Moment, Turn } from './game';
import type { Table } from './table';

type Person = Pick<RoomPlayer, 'name' | 'avatarId'>;

/**
 * Returns the players, and the people who may still join: a chair is reserved for them, or they
 * have asked for one.
 */
const expectedPeople = ({ players, reserved, late }: Table): Person[] => [
  ...players,
  ...reserved,
  ...late.filter(({ status }) => status !== 'declined').map(({ player }) => player),
];

/** Creates a computer player with a name and an avatar that no present or expected player has. */
export function newBot(table: Table, { random }: Moment): RoomPlayer {
  const script = table.locale === 'ar' ? 'ar' : 'latin';
  const others = expectedPeople(table);
  const free = COMPUTER_PLAYERS.filter(({ names }) =>
    others.every(({ name }) => !isSameSpelling(name, names[script])),
  );
  const player = free[Math.floor(random() * free.length)]!;
  const name = player.names[script];
  return { id: randomUUID(), name, avatarId: faceFor(name, others) };
}

/** Returns the avatar that belongs to the name, unless another player has it. */
const faceFor = (name: string, others: readonly Person[]): number =>
  freeFace(
    suggestAvatar(name),
    others.map(({ avatarId }) => avatarId),
  );

/** Changes computer players that have the name or the avatar of this person, who keeps both. */
export function renameTwinBots(table: Table, person: Person, moment: Moment): Table {
  const players = [...table.players];
  for (const [seat, player] of players.entries()) {
    if (!table.bots.includes(player.id)) continue;
    const full: Table = { ...table, players: [...players, { ...person, id: '' }] };
    if (isSameSpelling(player.name, person.name)) {
      players[seat] = { ...newBot(full, moment), id: player.id };
    } else if (player.avatarId === person.avatarId) {
      players[seat] = { ...player, avatarId: faceFor(player.name, expectedPeople(full)) };
    }
  }
  return { ...table, players };
}

/** The shortest thinking time of the computer, so that people can see the previous move first. */
const SEEN_MS = 1100;

/**
 * How early the computer may move when a phone asks for the table, so that the phone need not ask
 * again a moment later.
 */
export const AHEAD_MS = 500;

/**
 * The shortest pause between a person's move and the computer's, unless the computer has no choice.
 * Includes `AHEAD_MS`, because the computer may move that much early.
 */
export const AFTER_PERSON_MS = SEEN_MS + AHEAD_MS;

/**
 * How long the computer thinks before its move. After a person's move or the first deal, it may
 * wait longer.
 */
export const thinkingTime = ({ random }: Moment, { forced }: Pick<Turn, 'forced'>): number =>
  SEEN_MS + (forced ? 0 : Math.floor(random() * 1300));
