import type { Gathering } from '@/contracts/gathering';

export type Stage = 'before' | 'night' | 'after';
export type StageAction = 'send' | 'remind' | 'start' | 'sit' | 'memory';

/** The parts of a gathering's page, in the order of their tabs. */
export const NUVRA_SLOTS = ['guests', 'food', 'night', 'details'] as const;
export type PageTab = (typeof NUVRA_SLOTS)[number];

/** How long before its start the host may already begin the evening. */
const NIGHT_WINDOW_MS = 2 * 3_600_000;

type Times = Pick<Gathering, 'startsAt' | 'endsAt' | 'closed' | 'startedAt'>;

/** Also false for a time that cannot be read. */
const reached = (time: string, now: number) => Date.parse(time) <= now;

export const nuvraOver = ({ closed, endsAt }: Pick<Times, 'closed' | 'endsAt'>, now: number) =>
  closed || reached(endsAt, now);

type Viewer = {
  hosting: boolean;
  /**
   * Whether the host has begun the evening on this device, even if the service has not heard of it.
   */
  started: boolean;
};

/**
 * Returns whether the evening is ahead, going on or over. For the host, it begins only when they
 * start it; for guests, also when its time has come.
 */
export function nuvraStage(event: Times, now: number, { hosting, started }: Viewer): Stage {
  if (nuvraOver(event, now)) return 'after';
  if (event.startedAt) return 'night';
  return (hosting ? started : reached(event.startsAt, now)) ? 'night' : 'before';
}

export const nightIsNear = ({ startsAt }: Pick<Times, 'startsAt'>, now: number) =>
  reached(startsAt, now + NIGHT_WINDOW_MS);

type ButtonConditions = {
  stage: Stage;
  hosting: boolean;
  replies: number;
  near: boolean;
  memory: boolean;
  rsvpClosed: boolean;
  /** Whether the guest has a chair at a table that has not begun. */
  held: boolean;
};

/** Returns the action for the main button on the gathering's card; null if there is none. */
export function stageAction(conditions: ButtonConditions): StageAction | null {
  const { stage, hosting, replies, near, memory, rsvpClosed, held } = conditions;
  if (stage === 'after') return memory ? 'memory' : null;
  if (stage === 'night') return !hosting && held ? 'sit' : null;
  if (!hosting) return null;
  if (near) return 'start';
  if (replies === 0) return 'send';
  return rsvpClosed ? null : 'remind';
}

export const defaultSlot = (stage: Stage): PageTab => (stage === 'before' ? 'guests' : 'night');

/**
 * Once the planned start has passed, inviting people matters less, and takes up only a single row.
 */
export const inviteFold = (event: Times, now: number): 'folded' | 'open' =>
  nuvraOver(event, now) || reached(event.startsAt, now) ? 'folded' : 'open';
