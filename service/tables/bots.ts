import { randomUUID } from 'node:crypto';

import { suggestAvatar } from '@/contracts/avatars';
import { COMPUTER_PLAYERS } from '@/contracts/computer-players';
import type { RoomPlayer } from '@/contracts/table/identity';

import type { Moment } from './game';
import { sameName, type Table } from './table';

/** A computer player with a name that nobody at the table has. */
export function newBot({ locale, players }: Table, { random }: Moment): RoomPlayer {
  const names = COMPUTER_PLAYERS.map((player) => player.names[locale === 'ar' ? 'ar' : 'latin']);
  const free = names.filter((name) => players.every((player) => player.name !== name));
  const name = free[Math.floor(random() * free.length)]!;
  return { id: randomUUID(), name, avatarId: suggestAvatar(name) };
}

/** A person keeps their name: a computer player who has it takes another one. */
export function withFreeName(table: Table, wanted: string, moment: Moment): Table {
  const players = table.players.map((player) => {
    const yields = table.bots.includes(player.id) && sameName(player.name, wanted);
    return yields ? { ...newBot(table, moment), id: player.id } : player;
  });
  return { ...table, players };
}

/** How long the computer thinks: long enough for people to see what has been played. */
export const thinkingTime = ({ random }: Moment): number => 1100 + Math.floor(random() * 1300);
