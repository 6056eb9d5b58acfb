import type { Persona } from '@/contracts/computer-players';
import type { Locale } from '@/contracts/locales';

import { lineSlots, TALK_LINES } from './lines';
import type { Line } from './lines/en';
import { MAX_USED } from './memory';
import type { TalkKind } from './situations';

type Entry = { id: string; line: Line };

const entries = (letter: string, lines: readonly Line[] = []): Entry[] =>
  lines.map((line, place) => ({ id: `${letter}${place}`, line }));

/**
 * Chooses a line, if possible one that was not used lately, and of these one of the persona's own.
 * Returns null if every line has a slot that is not `available`.
 */
export function pickLine(
  lang: Locale,
  kind: TalkKind,
  persona: Persona,
  used: readonly string[],
  available: ReadonlySet<string>,
  hash: number,
): (Entry & { used: string[] }) | null {
  const lines = TALK_LINES[lang][kind];
  const fitting = [...entries(persona[0]!, lines[persona]), ...entries('a', lines.all)].filter(
    ({ line }) => lineSlots(line).every((slot) => available.has(slot)),
  );
  if (fitting.length === 0) return null;

  const fresh = fitting.filter(({ id }) => !used.includes(id));
  const rested = fitting.filter(({ id }) => id !== used.at(-1));
  const open = fresh.length > 0 ? fresh : rested.length > 0 ? rested : fitting;
  const own = open.filter(({ id }) => !id.startsWith('a'));
  const pool = own.length > 0 ? own : open;
  const choice = pool[hash % pool.length]!;

  const kept = fresh.length > 0 ? used : used.filter((id) => !fitting.some((one) => one.id === id));
  return { ...choice, used: [...kept, choice.id].slice(-MAX_USED) };
}
