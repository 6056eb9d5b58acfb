/*
 * Turns two successive public states of a table into at most one spoken line, plus the memory to
 * keep for the next change. A change is named by a hash of both states, its candidates are put in
 * order, and the first one to pass the timing, cooldown and wording checks speaks. These checks
 * read the memory that is passed in and never modify it, nor is a clock read here, so the caller
 * has to supply the time and hand the returned memory back with the next change.
 */
import type { Locale } from '@/contracts/locales';
import type { CardColor } from '@/contracts/table/color-cards';
import type { TableSpeed } from '@/contracts/table/speeds';

import type { TalkCandidate } from './candidate';
import { talkCandidates } from './candidates';
import { actorKey, talkHash } from './hash';
import { COLOR_NAMES, SLOT } from './lines';
import type { Line } from './lines/en';
import { MAX_ACTORS, MAX_SEEN, MAX_TALK_SEQUENCE, type TalkMemory } from './memory';
import { botGender, botPersona } from './personas';
import { pickLine } from './pick-line';
import { talkWeight, type TalkKind } from './situations';
import { publicTalkKey, type PublicTalkState, type TalkSeat } from './state';

export type TalkPace = { now: number; speed: TableSpeed };

export type TalkSaid = {
  seat: number;
  kind: TalkKind;
  id: string;
  text: string;
  /** `text` for screen readers: with whole names and without invisible direction marks. */
  accessibilityText: string;
  target?: number;
};

/**
 * `memory` is the very object that was passed in when the change was ignored, and a new one when
 * it was counted, even if `said` is null. Callers can compare the two by identity to see whether
 * there is anything to store.
 */
export type TalkDecision = { said: TalkSaid | null; memory: TalkMemory };

/**
 * How long the computer players stay silent after a line, unless something important happens: then
 * `STRONG_GAP_MS` is enough. The gap is longest at a fast table, where players have no time to
 * read.
 */
export const TALK_GAP_MS: Record<TableSpeed, number> = { fast: 7000, normal: 4500, relaxed: 3500 };
export const STRONG_GAP_MS = 1500;
/**
 * Percentages by speed and weight, compared with a hash modulo 100. At normal speed weight 1
 * passes for remainders 0 to 34, and 100 passes for every remainder.
 */
const TALK_CHANCE: Record<TableSpeed, Record<1 | 2 | 3, number>> = {
  fast: { 1: 15, 2: 55, 3: 100 },
  normal: { 1: 35, 2: 85, 3: 100 },
  relaxed: { 1: 50, 2: 95, 3: 100 },
};
/**
 * How many changes at the table must be considered before a comment of the same kind, or by the
 * same speaker, may come again. Important ones, of weight 3, need not wait.
 */
const COOL_STEPS = { 1: 10, 2: 4, 3: 0 };
/**
 * Counted in changes: whoever spoke at step 5 is refused at steps 6 and 7 and may speak again at
 * step 8.
 */
const ACTOR_REST = 3;
const SHOWN_NAME = 10;

/**
 * Decides whether a computer player comments on a change at the table, and how. Nothing is random:
 * the same change with the same memory and pace gives the same line on every device.
 */
export function tableTalk(
  previous: PublicTalkState | null,
  next: PublicTalkState,
  seats: TalkSeat[],
  lang: Locale,
  memory: TalkMemory,
  pace?: TalkPace,
): TalkDecision {
  const silent = { said: null, memory };
  // Only the previous phase is tested, so the step into `finished` can still get a comment.
  if (!previous || previous.code !== next.code || previous.phase === 'finished') return silent;
  const from = publicTalkKey(previous);
  const to = publicTalkKey(next);
  if (from === to) return silent;
  const change = talkHash(`${from}:${to}`).toString(36);
  if (memory.seen.includes(change) || memory.sequence >= MAX_TALK_SEQUENCE) return silent;

  // The change is counted even if nobody speaks. Cooldowns therefore run out with the changes at
  // the table, and the same change is not judged again while it is among the last `MAX_SEEN`.
  const judged: TalkMemory = {
    ...memory,
    sequence: memory.sequence + 1,
    seen: [...memory.seen, change].slice(-MAX_SEEN),
  };
  for (const candidate of inOrder(talkCandidates(previous, next, seats), change)) {
    const decision = say(candidate, change, seats, lang, judged, pace);
    if (decision) return decision;
  }
  return { said: null, memory: judged };
}

/**
 * Sorts by falling weight, then by the order in which the kinds first appear, then by lot. Kinds
 * X, Y, X with weights 2, 3, 2 give Y first and then both X, whose order depends on the change and
 * the seats.
 */
function inOrder(candidates: TalkCandidate[], change: string): TalkCandidate[] {
  const kinds = [...new Set(candidates.map(({ kind }) => kind))];
  const lot = ({ kind, seat }: TalkCandidate) => talkHash(`${change}:${kind}:${seat}`);
  return [...candidates].sort(
    (one, other) =>
      talkWeight(other.kind) - talkWeight(one.kind) ||
      kinds.indexOf(one.kind) - kinds.indexOf(other.kind) ||
      lot(one) - lot(other),
  );
}

function say(
  { kind, seat, target, values }: TalkCandidate,
  change: string,
  seats: TalkSeat[],
  lang: Locale,
  memory: TalkMemory,
  pace: TalkPace | undefined,
): TalkDecision | null {
  const speaker = seats[seat];
  if (!speaker?.bot) return null;
  const weight = talkWeight(kind);
  // The draw leaves out the seat, so a kind that fails its chance fails for all its candidates in
  // this change.
  if (pace && !isTime(pace, memory.lastAt, weight, `${change}:${kind}`)) return null;

  const { sequence, actors, cool } = memory;
  const said = cool[kind];
  // `sequence` already includes the current change: a kind of weight 2 said at step 5 is refused
  // up to step 8 and allowed at step 9.
  if (said !== undefined && sequence - said < COOL_STEPS[weight]) return null;

  const actor = actorKey(speaker.name);
  const spoke = actors[actor];
  // A full list of speakers admits no new name, which keeps the stored memory bounded, while those
  // already in it can go on talking.
  if (spoke === undefined && Object.keys(actors).length >= MAX_ACTORS) return null;
  if (spoke !== undefined && weight < 3 && sequence - spoke < ACTOR_REST) return null;

  const fillings = new Map<string, string>();
  for (const [slot, value] of Object.entries(values ?? {})) {
    const text = slot === 'color' ? (COLOR_NAMES[lang][value as CardColor] ?? '') : String(value);
    // Empty values are left out, because the keys of `fillings` tell `pickLine` which slots can be
    // filled. The `!` on the lookups below relies on that.
    if (text !== '') fillings.set(slot, text);
  }
  const name = target === undefined ? '' : (seats[target]?.name ?? '');
  if (name.trim() !== '') fillings.set('name', name);

  const picked = pickLine(
    lang,
    kind,
    botPersona(speaker.name),
    memory.used[kind] ?? [],
    new Set(fillings.keys()),
    talkHash(`${change}:${actor}:${kind}`),
  );
  if (!picked) return null;

  const words = wordsOf(picked.line, speaker.name);
  return {
    said: {
      seat,
      kind,
      id: `${change}:${kind}:${picked.id}`,
      text: words.replace(SLOT, (_, plus: string, slot: string) => {
        // The direction marks isolate the value, so a name in a right-to-left script cannot
        // reorder the words around it. `plus` goes inside to stay next to its value.
        const value = fillings.get(slot)!;
        return `\u2068${plus}${slot === 'name' ? shortenName(value) : value}\u2069`;
      }),
      accessibilityText: words.replace(
        SLOT,
        (_, plus: string, slot: string) => plus + fillings.get(slot)!,
      ),
      ...(target !== undefined && { target }),
    },
    memory: {
      ...memory,
      lastAt: pace ? Math.max(0, Math.floor(pace.now)) : memory.lastAt,
      actors: { ...actors, [actor]: sequence },
      cool: { ...cool, [kind]: sequence },
      used: { ...memory.used, [kind]: picked.used },
    },
  };
}

function isTime(pace: TalkPace, lastAt: number, weight: 1 | 2 | 3, draw: string): boolean {
  const gap = weight === 3 ? STRONG_GAP_MS : TALK_GAP_MS[pace.speed];
  return (
    pace.now - lastAt >= gap && talkHash(`${draw}:chance`) % 100 < TALK_CHANCE[pace.speed][weight]
  );
}

function wordsOf(line: Line, speaker: string): string {
  if (typeof line === 'string') return line;
  return botGender(speaker) === 'f' ? line[1] : line[0];
}

function shortenName(name: string): string {
  // Spreading splits by code point, so an emoji made of a surrogate pair is not cut in half. Ten
  // characters stay as they are; eleven become ten and an ellipsis.
  const letters = [...name];
  return letters.length > SHOWN_NAME ? `${letters.slice(0, SHOWN_NAME).join('')}…` : name;
}
