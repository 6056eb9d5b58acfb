import type { Locale } from '@/contracts/locales';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import type { SheetPlayer } from '@/scorebook/engine/sheet';

import { joinNames } from './join-names';

export const teamMembers = ({ teams, players }: SheetSetupState, team: 0 | 1): SheetPlayer[] =>
  teams[team].flatMap((id) => players.filter((player) => player.id === id));

export const memberNames = (setup: SheetSetupState, team: 0 | 1, lang: Locale): string =>
  joinNames(
    teamMembers(setup, team).map(({ name }) => name),
    lang,
  );
