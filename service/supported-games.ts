import { roomClientGames, roomGameAdmitted } from '@/contracts/table/capabilities';

import type { Asker } from './http';
import { Refusal } from './refusal';

/** Refuses apps that are too old for the game: they could not draw its table. */
export function mustSupport(game: string, { games }: Pick<Asker, 'games'>): void {
  if (!roomGameAdmitted(game, roomClientGames(games))) throw new Refusal('update_required');
}
