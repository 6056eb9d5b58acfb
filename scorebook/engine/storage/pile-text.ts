import { z } from 'zod';

import type { KeyValueStore } from '@/platform/key-value-store';
import { isDraft, type SheetDraft } from '@/scorebook/engine/draft';
import { isRoundOf } from '@/scorebook/engine/progress/add-round';
import type { SheetRound } from '@/scorebook/engine/round';
import type { Page, ScoreSheet } from '@/scorebook/engine/sheet';

/** The pile has a key of its own, because earlier versions of the app refuse a sheet that holds it. */
const pileKey = (id: string) => `score-sheet.undone.${id}.v1`;

const KIND = { kind: 'lumora-score-sheet-undone', schemaVersion: 1 } as const;

const pageOf = (sheet: ScoreSheet) =>
  z.object({
    place: z.int().min(0),
    round: z.custom<SheetRound>((round) => isRoundOf(sheet, round)).nullable(),
    typed: z.custom<SheetDraft>(isDraft).nullable(),
    nextKing: z.object({ seat: z.int().min(0).max(3), atContract: z.int() }).nullable(),
  });

const pileOf = (sheet: ScoreSheet) =>
  z.object({
    kind: z.literal(KIND.kind),
    schemaVersion: z.literal(KIND.schemaVersion),
    pages: z.array(pageOf(sheet).nullable().catch(null)),
  });

/**
 * Returns a sheet with its pile. The game goes on without what cannot be read, or no longer fits the
 * rules: they can be changed once all rounds are undone.
 */
export async function withPile(store: KeyValueStore, sheet: ScoreSheet): Promise<ScoreSheet> {
  const text = await store.get(pileKey(sheet.id));
  if (!text) return sheet;
  try {
    const { pages } = pileOf(sheet).parse(JSON.parse(text));
    return { ...sheet, pile: pages.filter((page) => page !== null) };
  } catch {
    return sheet;
  }
}

/** Writes the pile of a sheet, unless the store holds the same one already. */
export async function writePile(store: KeyValueStore, id: string, pages?: Page[]): Promise<void> {
  const text = pages ? JSON.stringify({ ...KIND, pages }) : '';
  const stored = await store.get(pileKey(id));
  if (text !== (stored ?? '')) await store.set(pileKey(id), text);
}
