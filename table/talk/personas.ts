/*
 * Gives a computer player's persona and gender by name; an unknown name gets a persona from its
 * hash, the same each time, and 'm'.
 */
import { COMPUTER_PLAYERS, PERSONAS, type Persona } from '@/contracts/computer-players';

import { talkHash } from './hash';

const known = (name: string) =>
  COMPUTER_PLAYERS.find(({ names }) => Object.values(names).includes(name.trim()));

export function botPersona(name: string): Persona {
  const stranger = talkHash(`persona:${name.trim()}`) % PERSONAS.length;
  return known(name)?.persona ?? PERSONAS[stranger]!;
}

export function botGender(name: string): 'm' | 'f' {
  return known(name)?.gender ?? 'm';
}
