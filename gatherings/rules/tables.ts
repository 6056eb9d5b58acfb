import type { GatheringTable } from '@/contracts/gathering-tables';
import type { Template } from '@/contracts/locales';
import { CARD_GAMES, isCardGame, type RoomGame, roomPlayerLimits } from '@/contracts/table/games';

/** What the host of a card night or a match is offered instead of suggestions. */
export type OccasionSetup = {
  kind: 'cards' | 'match';
  games: readonly RoomGame[];
  /** Whether the score book is offered beside the games. */
  notebook: boolean;
  /** Games in which the computer may take empty chairs. */
  computer: readonly RoomGame[];
};

/** A game of the setup, or the score book. */
export type SetupChoice = RoomGame | 'notebook';

const setups: Partial<Record<Template, OccasionSetup>> = {
  cards: { kind: 'cards', games: CARD_GAMES, notebook: true, computer: CARD_GAMES },
  match: { kind: 'match', games: ['who', 'two', 'speed'], notebook: false, computer: [] },
};

export const occasionSetup = (template: Template): OccasionSetup | null => setups[template] ?? null;

type Table = Pick<GatheringTable, 'game' | 'phase' | 'playerCount' | 'held' | 'mine'>;

export const isOpen = ({ phase }: Pick<Table, 'phase'>) =>
  phase !== 'finished' && phase !== 'closed';

/**
 * Whether the table is open, and the user has a chair there or can still get one. Older services do
 * not send `mine`: then the user is assumed to have one.
 */
export function hasChair({ game, phase, playerCount, held = 0, mine = true }: Table): boolean {
  const isFull = playerCount + held >= roomPlayerLimits(game).max;
  return isOpen({ phase }) && (mine || (phase === 'lobby' && !isFull));
}

/**
 * Whether an open table may still have a chair for the guest: once the game has begun, newcomers
 * can ask for one only at a card table. Older services do not send `mine`.
 */
export const canStillJoin = ({
  game,
  phase,
  mine = true,
}: Pick<Table, 'game' | 'phase' | 'mine'>) => mine || phase === 'lobby' || isCardGame(game);

/**
 * Returns the open table at which the user plays a game, or still can. Others may play the same
 * game at tables of their own.
 */
export const openTable = <T extends Table>(tables: readonly T[], game: string): T | null =>
  tables.find((table) => table.game === game && hasChair(table)) ?? null;

export function initialChoice({ games }: OccasionSetup, tables: readonly Table[]): SetupChoice {
  return games.find((game) => openTable(tables, game)) ?? games[0]!;
}

export const offersComputer = ({ computer }: OccasionSetup, choice: SetupChoice) =>
  choice !== 'notebook' && computer.includes(choice);

/**
 * Returns the key of the text that says where computer players sit. Colour cards can be played by
 * two or three, so there they only take the chairs that are reserved for guests.
 */
export const computerNote = (choice: SetupChoice) =>
  choice === 'color-cards' ? 'computerOnSaved' : 'computerOn';

/** Returns the key of the text that says how many people a table without computer players needs. */
export const peopleOnlyNote = (choice: SetupChoice) =>
  choice === 'color-cards' ? 'computerOffTwo' : 'computerOff';

type Guest = { hosting: boolean; coming: boolean; ended: boolean };

/** Returns the table at which the guest has a chair, if it has not begun yet; otherwise null. */
export function heldTable<T extends Table>(
  tables: readonly T[],
  { hosting, coming, ended }: Guest,
): T | null {
  if (hosting || !coming || ended) return null;
  return tables.find(({ mine, phase }) => mine && phase === 'lobby') ?? null;
}

/** Three games that suit a number of people, the best one first. */
export function suggestedGames(people: number): readonly [RoomGame, RoomGame, RoomGame] {
  if (people <= 2) return ['xo', 'domino', 'color-cards'];
  if (people === 3) return ['color-cards', 'ludo', 'domino'];
  if (people === 4) return ['tarneeb', 'trix', 'color-cards'];
  return people <= 10 ? ['who', 'charades', 'two'] : ['who', 'two', 'speed'];
}

type Opening = { game?: string; roomCode?: string; isHost: boolean; hostToken?: string };

/**
 * Returns why a table cannot be opened, or null. Every guest may go to an existing table, but only
 * the host may open a new one.
 */
export function gameOpenBlock({ game, roomCode, isHost, hostToken }: Opening): 'host_only' | null {
  return game && !roomCode && !isHost && !hostToken ? 'host_only' : null;
}
