import { palette } from '@/packages/ui/palette';

/** Returns mint for the first team, and coral for the second and for players without a team. */
export const teamColor = (team: 0 | 1 = 1) => (team === 0 ? palette.mint : palette.coral);
