import { palette } from '@/packages/ui/palette';

/** Mint for the first team, fire for the second and for who has none. */
export const teamColor = (team: 0 | 1 = 1) => (team === 0 ? palette.mint : palette.coral);
