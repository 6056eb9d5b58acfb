import type { Locale } from '@/contracts/locales';
import { shownTeamName } from '@/packages/ui/names';
import { isolate } from '@/packages/ui/text';

import { lineCopy } from './copy';

/** The players and teams that a line can name. A score sheet can be passed as it is. */
export type LineRoster = {
  players: readonly { name: string }[];
  teams: readonly { name: string | null; seats: readonly number[] }[] | null;
};

export const plainName = ({ players }: LineRoster, seat: number): string =>
  players[seat]?.name ?? '';

/** Protects a name from being reordered by the writing direction of the text around it. */
export const isolated = (name: string): string => (name === '' ? '' : isolate(name));

export const nameAt = (roster: LineRoster, seat: number): string =>
  isolated(plainName(roster, seat));

/** A team's own name, or else its members' names. */
export function teamLabel(roster: LineRoster, team: number, lang: Locale): string {
  const { name, seats = [] } = roster.teams?.[team] ?? {};
  return name || seats.map((seat) => plainName(roster, seat)).join(lineCopy[lang].join);
}

/** `teamLabel` for a text that is drawn on the screen. */
export const shownTeam = (roster: LineRoster, team: number, lang: Locale): string =>
  shownTeamName(teamLabel(roster, team, lang), lang);
