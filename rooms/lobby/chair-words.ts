/*
 * Turns a lobby chair into words: its spoken label, the hint for what a tap does, and the title of
 * its menu. Optional parts are given as null and dropped when joined.
 */
import type { Locale } from '@/contracts/locales';
import { fill } from '@/packages/ui/text';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { introCopy } from '@/rooms/intro/copy';
import type { SeatRole } from '@/rooms/intro/seats';
import { lobbyCopy } from '@/words/lobby';

import type { LobbyChair } from './chairs';

/**
 * Empty strings are dropped too, so a missing name leaves no stray separator.
 */
const join = (parts: (string | null | undefined)[]): string => parts.filter(Boolean).join(' · ');

export function roleWord(role: SeatRole, lang: Locale): string {
  const { you, partner, rival } = introCopy[lang];
  return { me: you, partner, rival }[role];
}

/**
 * Anything but a held chair gets the words for a free one, so callers must handle occupied chairs
 * themselves.
 */
const chairName = ({ kind, name }: LobbyChair, lang: Locale): string =>
  kind === 'held' ? fill(tableLobbyCopy[lang].heldChair, { name }) : lobbyCopy[lang].freeChair;

/** Describes a chair for a screen reader. */
export function chairLabel(chair: LobbyChair, lang: Locale): string {
  const { kind, name, tag, from } = chair;
  const { botTag, chairTop, chairRight, chairLeft } = lobbyCopy[lang];
  // Uses `from`, the side seen from the viewer's own chair, which can differ from where the chair
  // is drawn. A bot partner opposite reads as name · bot tag · partner · top.
  return join([
    kind === 'empty' || kind === 'held' ? chairName(chair, lang) : name,
    kind === 'bot' ? botTag : null,
    tag && roleWord(tag, lang),
    { bottom: null, top: chairTop, right: chairRight, left: chairLeft }[from],
  ]);
}

/**
 * A held chair offers its menu only to the host, hence the release hint. Taps of "unpick" or null
 * give no hint.
 */
export function chairHint({ tap, kind }: LobbyChair, lang: Locale): string | undefined {
  const { release, swapHint, pickHint } = tableLobbyCopy[lang];
  if (tap === 'menu') return kind === 'held' ? release : lobbyCopy[lang].inviteFriend;
  return tap === 'pick' ? swapHint : tap === 'move' ? pickHint : undefined;
}

/** Returns the title of a chair's menu: which chair it is, and where it stands. */
export function chairTitle(chair: LobbyChair, lang: Locale): string {
  const { placeTop, placeRight, placeLeft } = lobbyCopy[lang];
  return join([
    chairName(chair, lang),
    { bottom: null, top: placeTop, right: placeRight, left: placeLeft }[chair.from],
  ]);
}
