import { createContext } from 'react';

import type { CardSize } from './geometry';
import { landingOffset, type LandingSlot } from './hand/landing';

/** How long a card counts as just played from the hand. */
export const LANDED_MS = 20_000;

/**
 * How the hand and the table of one screen agree on a card that flies from one to the other. It is
 * written while they are laid out and read when a card is played; nothing is drawn because of it.
 */
export class LandingRecord {
  /** Where the rows of the table and of the hand begin on the screen; null until they are laid out. */
  tableY: number | null = null;
  handY: number | null = null;
  /** Where the cards begin in the hand's row. */
  fanY = 0;
  slot: LandingSlot | null = null;
  /** By the card's id, when it was sent to the slot. */
  readonly landed = new Map<string, number>();

  place(rows: Partial<Pick<LandingRecord, 'tableY' | 'handY' | 'fanY' | 'slot'>>): void {
    Object.assign(this, rows);
  }

  /** The way from a card's place in the hand to the slot, or null if there is none. */
  landingOf(card: CardSize, { left, top }: { left: number; top: number }) {
    const { tableY, handY, fanY, slot } = this;
    if (!slot || tableY === null || handY === null) return null;
    const rest = { left, top: handY + fanY + top };
    const target = { ...slot, top: tableY + slot.top };
    return { ...landingOffset({ card, rest, slot: target }), rotate: slot.rotate };
  }

  land(cardId: string): void {
    this.forget(cardId);
    this.landed.set(cardId, Date.now());
  }

  /** For a card that was not taken after all. */
  forget(cardId: string): void {
    this.landed.delete(cardId);
    for (const id of this.landed.keys()) if (!this.hasLanded(id)) this.landed.delete(id);
  }

  hasLanded(cardId: string): boolean {
    const at = this.landed.get(cardId);
    return at !== undefined && Date.now() - at < LANDED_MS;
  }
}

/** Null outside a play screen. */
export const LandingContext = createContext<LandingRecord | null>(null);
