/*
 * Defines how a domino session is stored and read back. Version 1 holds a single hand by the
 * classic rules, version 2 a match. Reading goes from the shape of the data to the roster and then
 * to the rules of play, and fails at the first step that does not hold. Both versions give the
 * same snapshot type, in which `match` tells them apart.
 */
import { z } from 'zod';

import { revision, savedId, savedTime, whole } from '@/games/session/fields';
import type { SessionFormat } from '@/games/session/record';
import { expectSavedRoster, type RosterEntry, rosterEntry } from '@/games/session/roster';

import { isPossibleClassic, isPossibleMatch } from './possible';
import { DOMINO_MAX_HANDS, DOMINO_TARGETS, type DominoMatch } from './rules/match';
import type { DominoState } from './rules/state';

/**
 * Both versions are stored under this key. Changing it would leave sessions that are already saved
 * unread.
 */
export const LOCAL_DOMINO_SESSION_KEY = 'lumora.local-domino-session.v1';

export const rosterRule = { min: 2, max: 4 };

export type DominoSnapshot = {
  id: string;
  /** The players by seat, which need not be the order of their turns. */
  roster: RosterEntry[];
  game: DominoState;
  revision: number;
  /** Set when the last hand of the match ends; null before that, also between two hands. */
  finishedAt: string | null;
  /** Null for a game by the classic rules, which is a single hand. */
  match: DominoMatch | null;
};

const seat = whole(0, 3);
const tileId = whole(0, 27);
const end = z.enum(['left', 'right']);
const tiles = z.array(z.strictObject({ id: tileId, a: whole(0, 6), b: whole(0, 6) }));

const hand = z.strictObject({
  players: z.array(z.string()),
  hands: z.array(tiles),
  boneyard: tiles,
  board: tiles,
  turn: seat,
  phase: z.enum(['handoff', 'play', 'finished']),
  opening: tileId,
  passes: whole(0, 4),
  winners: z.array(seat),
});

/**
 * With two players, 14 tiles are left after the deal, so nobody can draw more than that.
 */
const drew = whole(0, 14);
/**
 * Here the opening tile may be null, as in a hand that begins with a leader.
 */
const levantineHand = hand.extend({
  opening: tileId.nullable(),
  rules: z.literal('levantine'),
  mode: z.enum(['solo', 'teams']),
  order: z.array(seat),
  recent: z.array(
    z.discriminatedUnion('kind', [
      z.strictObject({ seat, kind: z.literal('play'), tile: tileId, end, drew }),
      z.strictObject({ seat, kind: z.literal('knock'), drew }),
    ]),
  ),
  drawn: drew,
  blocked: z.boolean(),
  last: z.strictObject({ tile: tileId, end }).nullable(),
});

/**
 * The 28 tiles have 168 pips together, since each face from 0 to 6 appears eight times: 21 * 8.
 */
const match = z.strictObject({
  target: z.literal(DOMINO_TARGETS),
  hands: z
    .array(
      z.strictObject({
        end: z.enum(['out', 'blocked']),
        out: seat.nullable(),
        pips: z.array(whole(0, 168)),
        side: seat.nullable(),
        points: whole(0, 168),
      }),
    )
    .max(DOMINO_MAX_HANDS),
  totals: z.array(whole(0, DOMINO_MAX_HANDS * 168)),
});

const savedClassic = z.strictObject({
  id: savedId,
  roster: z.array(rosterEntry),
  game: hand,
  revision,
  finishedAt: savedTime.nullable(),
});
const savedMatch = savedClassic.extend({ game: levantineHand, match });

export const dominoFormat: SessionFormat<DominoSnapshot> = {
  key: LOCAL_DOMINO_SESSION_KEY,
  versions: {
    1: {
      maxLength: 12_288,
      read(session) {
        // Parsing comes first, because the later checks use seats and tile ids as indexes and need
        // them in range.
        const saved = savedClassic.parse(session);
        expectSavedRoster(saved, rosterRule);
        if (!isPossibleClassic(saved)) throw new Error('session_corrupt');
        return { ...saved, match: null };
      },
    },
    2: {
      maxLength: 16_384,
      read(session) {
        const saved = savedMatch.parse(session);
        expectSavedRoster(saved, rosterRule);
        if (!isPossibleMatch(saved)) throw new Error('session_corrupt');
        return saved;
      },
    },
  },
  record(saved) {
    if (!saved) return { v: 1, session: null };
    // `match` has to be left out for version 1, whose strict schema refuses unknown keys, even
    // with a null value.
    const { match: played, ...classic } = saved;
    return played ? { v: 2, session: saved } : { v: 1, session: classic };
  },
};
