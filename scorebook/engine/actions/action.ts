/*
 * Describes what players can ask of a score sheet, as one union told apart by `type`, and the
 * answer to such a request.
 */
import type { SheetDraft } from '@/scorebook/engine/draft';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import type { RefusalReason } from '@/scorebook/engine/refusal';
import type { RedealReason, RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/** One action of the players; `at` is its time. */
export type SheetAction = { at: string } & (
  | { type: 'round'; id: string; input: RoundInput }
  | { type: 'redeal'; id: string; reason: RedealReason; bids?: number[] }
  | { type: 'bids'; bids: number[] }
  | { type: 'editRound'; id: string; input: RoundInput }
  | { type: 'rename'; playerId: string; name: string }
  | { type: 'renameTeam'; team: 0 | 1; name: string | null }
  | { type: 'setKing'; seat: number }
  | { type: 'setRules'; rules: SheetRules }
  | { type: 'saveDraft'; draft: SheetDraft }
  /** `redo` puts back the earliest undone round. */
  | { type: 'undo' | 'redo' | 'clearBids' | 'endEarly' | 'reopen' | 'confirm' | 'clearDraft' }
);

/**
 * Works for a type that has a member of its own, such as 'round'. Types that share a member give
 * `never`: the member's `type` is wider than 'undo' alone, so `Extract` drops it.
 */
export type ActionOf<Type extends SheetAction['type']> = Extract<SheetAction, { type: Type }>;

/**
 * Test `ok` first; only then does TypeScript allow access to `sheet` or `error`.
 */
export type SheetChange = { ok: true; sheet: ScoreSheet } | { ok: false; error: RefusalReason };
