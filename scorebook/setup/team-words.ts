/*
 * Looks up the members of a team and joins their names for display.
 */
import type { Locale } from '@/contracts/locales';
import { shownNames } from '@/packages/ui/names';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { SheetPlayer } from '@/scorebook/engine/sheet';

/**
 * Follows the order of the team's IDs, not that of the players; an ID without a player is skipped.
 */
export const teamMembers = ({ teams, players }: SheetSetupState, team: 0 | 1): SheetPlayer[] =>
  teams[team].flatMap((id) => players.filter((player) => player.id === id));

export const memberNames = (setup: SheetSetupState, team: 0 | 1, lang: Locale): string =>
  shownNames(
    teamMembers(setup, team).map(({ name }) => name),
    lang,
  );
