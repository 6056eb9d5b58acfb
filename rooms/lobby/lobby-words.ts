/*
 * Puts the state of the lobby into words in the player's language: its title, a one-line summary
 * of the settings, and the notes on reserved chairs and on the start button. The functions only
 * read their arguments and the copy tables; who goes first, which speed applies and what the main
 * button does are already decided in the `LobbySettings` and `LobbyPrimary` they receive.
 */
import type { Locale } from '@/contracts/locales';
import { TABLE_SPEED_MS, type TableSpeed } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { shortenName, shownName } from '@/packages/ui/names';
import { fill, joinList } from '@/packages/ui/text';
import { colorCardsCopy, colorCardsName } from '@/rooms/colors/copy';
import { targetWord } from '@/rooms/colors/say';
import { COLOR_DEFAULT_TABLE, presetOf } from '@/rooms/colors/settings';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { introCopy } from '@/rooms/intro/copy';
import { lobbyCopy } from '@/words/lobby';

import { pairedTable } from './chairs';
import type { LobbyPrimary, LobbySettings } from './choices';

/**
 * Pairs change the title only for colour cards and trix; the last line serves the remaining game,
 * whatever `paired` says.
 */
export function lobbyTitle(room: RoomView, lang: Locale): string {
  const paired = pairedTable(room);
  if (room.game === 'color-cards') {
    const { title, titlePairs } = colorCardsCopy[lang];
    return fill(paired ? titlePairs : title, { name: colorCardsName(lang) });
  }
  const { trixPairs, trixSolo } = introCopy[lang];
  if (room.game === 'trix') return paired ? trixPairs : trixSolo;
  return lobbyCopy[lang].modeTarneeb;
}

export function speedName(speed: TableSpeed, lang: Locale): string {
  const { speedFast, speedNormal, speedRelaxed } = lobbyCopy[lang];
  return { fast: speedFast, normal: speedNormal, relaxed: speedRelaxed }[speed];
}

/**
 * The table holds milliseconds, so an entry of 15000 would be shown as 15.
 */
export const cardSeconds = (speed: TableSpeed): number => TABLE_SPEED_MS[speed].card / 1000;

/** The table's settings in one line. */
export function settingsSummary(
  room: RoomView,
  { speed, first }: LobbySettings,
  lang: Locale,
): string {
  const words = lobbyCopy[lang];
  const parts: string[] = [];
  if (room.game === 'color-cards') {
    // A room without its own colour table is described by the default rules.
    const { rules } = room.colorTable ?? COLOR_DEFAULT_TABLE;
    const { presetDefault, presetClassic, presetCustom } = colorCardsCopy[lang];
    const preset = presetOf(rules);
    parts.push(preset ? { default: presetDefault, classic: presetClassic }[preset] : presetCustom);
    parts.push(targetWord(rules.target, lang));
  }
  // Null means that the table offers no choice of speed, so the summary leaves the part out.
  if (speed) {
    const values = { speed: speedName(speed, lang), n: cardSeconds(speed) };
    parts.push(fill(tableLobbyCopy[lang].speedShort, values));
  }
  if (first) {
    const chip = room.game === 'trix' ? words.firstKingChip : words.firstDealerChip;
    parts.push(fill(chip, { name: first.kind === 'seven' ? words.sevenChip : first.name }));
  }
  return parts.join(' · ');
}

/** How many letters of names fit into the two lines of the note. */
const HELD_LETTERS = 30;

/**
 * Says for whom chairs are reserved. Long names are cut to leave room for the rest of the note;
 * they also stand at the chairs.
 */
export function heldNote(names: readonly string[], lang: Locale): string {
  // An empty list counts as fitting, which also avoids a division by zero below. Three names of 12
  // letters make 36, over the limit, so each may keep floor(30 / 3) = 10.
  const fit = names.join('').length <= HELD_LETTERS;
  const longest = fit ? HELD_LETTERS : Math.floor(HELD_LETTERS / names.length);
  const short = names.map((name) => shownName(shortenName(name, longest), lang));
  return fill(tableLobbyCopy[lang].heldNote, { names: joinList(lang, short) });
}

/**
 * Returns the note above the start button: how many players are missing, or that the computer takes
 * the free chairs.
 */
export function primaryNote(primary: LobbyPrimary, lang: Locale): string | null {
  const { fillNote, missing } = tableLobbyCopy[lang];
  if (primary.kind === 'start') {
    return primary.missing > 0 ? missing(primary.missing) : null;
  }
  // A waiting player sees the note only if computer players are expected and a chair is free:
  // `fills` true with `empty` 2 gives a note for 2, with `empty` 0 it gives null.
  const filling = primary.kind === 'fill' || (primary.fills && primary.empty > 0);
  return filling ? fill(fillNote, { n: primary.empty }) : null;
}
