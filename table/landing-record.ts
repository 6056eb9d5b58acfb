import { createContext } from 'react';

import type { CardSize } from './geometry';
import { landingOffset, type LandingSlot } from './hand/landing';

/** How long a card counts as just played from the hand. */
export const LANDED_MS = 20_000;

/**
 * Tells the hand where its cards land on the table, and the table which cards have flown there from
 * the hand. It is not React state: a change to it draws nothing again.
 */
export class LandingRecord {
  /**
   * How far down in the play screen the rows of the table and of the hand begin; null until they
   * are laid out.
   */
  tableY: number | null = null;
  handY: number | null = null;
  /** Where the cards begin in the hand's row. */
  fanY = 0;
  slot: LandingSlot | null = null;
  /** When each card was sent to the slot, by the card's id. */
  readonly landed = new Map<string, number>();

  place(rows: Partial<Pick<LandingRecord, 'tableY' | 'handY' | 'fanY' | 'slot'>>): void {
    Object.assign(this, rows);
  }

  /**
   * Returns the way from a card's place in the hand to the slot, or null if one of the two is not
   * known.
   */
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

  /** Removes this card, and all cards that landed long ago. */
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
