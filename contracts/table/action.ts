import { z } from 'zod';

import { trimmedText, uuid } from '@/contracts/fields';

import { roomColorTable } from './color-cards';
import { seat } from './seat';
import { TABLE_THEME_IDS } from './themes';

const ACTION_TYPES = [
  'start',
  'vote',
  'next',
  'close',
  'move',
  'hide',
  'set-question',
  'guess',
  'answer',
  'authors',
  'roll',
  'table-move',
  'table-next',
  'draw',
  'pass',
  'party-ready',
  'party-done',
  'party-correct',
  'party-wrong',
  'party-claim',
  'party-confirm',
  'party-reject',
  'party-pause',
  'party-resume',
  'party-timeout',
  'party-next',
  'shedding-play',
  'shedding-draw',
  'shedding-pass',
  'tarneeb-bid',
  'tarneeb-trump',
  'tarneeb-play',
  'tarneeb-next',
  'trix-call',
  'trix-play',
  'trix-pass',
  'trix-double',
  'team-select',
  'team-prepare',
  'team-ready',
  'team-correct',
  'team-skip',
  'team-claim',
  'team-confirm',
  'team-reject',
  'team-pause',
  'team-resume',
  'team-next',
  'leave',
  'remove',
  'seat-move',
  'seat-shuffle',
  'seat-first',
  'bot-add',
  'table-speed',
  'table-theme',
  'bot-fill',
  'seat-return',
  'seat-approve',
  'seat-decline',
  'seat-release',
  'color-play',
  'color-draw',
  'color-pass',
  'color-declare',
  'color-challenge',
  'color-catch',
  'color-next',
  'color-table',
] as const;

const CARD_IDS = [
  'shedding-(?:arc|knot|ray|drop)-(?:number-(?:[1-9]|10)|action-(?:reverse|skip|gather))',
  '(?:tarneeb|trix)-[shdc](?:[2-9]|1[0-4])',
  'colors:(?:red|yellow|blue|green):(?:number:[0-9]|skip|reverse|draw-two):[12]',
  'colors:(?:wild|wild-draw-four):[1-4]',
];

/**
 * The `choice` of a "start" without any computer players. Otherwise they take the chairs that are
 * reserved for guests who have not come.
 */
export const PEOPLE_ONLY = 0;

/**
 * One action of a player. Which of the optional fields it needs depends on its type and on the
 * table's game.
 */
export const roomAction = z.strictObject({
  /** The same in a repeated request, so that the action counts only once. */
  requestId: uuid,
  type: z.enum(ACTION_TYPES),
  round: z.int().min(0).max(4),
  cardId: z
    .string()
    .regex(new RegExp(`^(?:${CARD_IDS.join('|')})$`))
    .optional(),
  choice: z.int().min(0).max(27).optional(),
  end: z.enum(['left', 'right']).optional(),
  /** The revision of the table that the player saw when acting. */
  revision: z.int().min(0).optional(),
  prompt: trimmedText(1, 140).optional(),
  text: trimmedText(1, 120).optional(),
  authors: z.array(uuid).min(2).max(7).optional(),
  value: z.number().min(-1_000_000).max(1_000_000).optional(),
  playerId: uuid.optional(),
  seat: seat.optional(),
  themeId: z.enum(TABLE_THEME_IDS).optional(),
  declareOne: z.boolean().optional(),
  colorTable: roomColorTable.optional(),
});
export type RoomAction = z.infer<typeof roomAction>;
export type RoomActionType = RoomAction['type'];
