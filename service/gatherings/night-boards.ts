import { actualStartOf } from '@/contracts/gathering';
import { playersAmong, takesPart } from '@/contracts/guest';
import { asPlayers, nameKey, shortFormsOf, withoutNumber } from '@/contracts/names';
import {
  type NightMemory,
  type NightResult,
  type NightRow,
  type NightView,
  winnersAmong,
} from '@/contracts/night';
import { adultsNamed } from '@/gatherings/rules/other-person';
import type { Store } from '@/service/database';
import { Refusal } from '@/service/refusal';

import { wasThere } from './attendance';
import type { Visit } from './gatherings';
import type { StoredGuest } from './guests';
import type { TablesPort } from './tables-port';

type StoredResult = { id: string; guest: string | null; record: string; approved: number };
/**
 * `guests` holds for each player the id of the guest whose name was typed, or null. Older services
 * did not store it.
 */
type StoredSheet = NightResult & { guests?: (string | null)[] };
type Face = NightRow['players'][number];

const MOST_RESULTS = 300;

/** The results of the games that were played at a gathering. */
export class NightBoards {
  constructor(
    private readonly store: Store,
    private readonly tables: TablesPort,
    private readonly now: () => number,
  ) {}

  view(visit: Visit): NightView {
    const { code, isHost, over } = visit;
    mustTakePart(visit);
    const sheets = this.results(code);
    const players = asPlayers(visit.guests);
    const present = new Map(players.map((player) => [player.id, player]));
    const rowOf = ({ record }: StoredResult) => sheetRow(JSON.parse(record), present);
    const rows = [
      ...this.tables.resultsOf(code, players),
      ...sheets.filter(({ approved }) => approved).map(rowOf),
    ].sort(newestFirst);
    // Only the host sees the results that wait for approval, because only the host can approve
    // them.
    const waiting = isHost ? sheets.filter(({ approved }) => !approved) : [];
    const standings = standingsOf(rows);
    return {
      rows,
      standings,
      pending: waiting.map(rowOf).sort(newestFirst),
      ended: over,
      memory: memoryOf(visit, rows, standings),
    };
  }

  /**
   * Adds a result from a score sheet. A phone may send it again; if it was corrected, the host has
   * to approve it anew. `clock` is the time that the phone's own clock shows as it sends the
   * result; null for older apps.
   */
  addResult(visit: Visit, result: NightResult, clock: number | null): void {
    const { code, isHost } = visit;
    const senders = sendersOf(visit);
    const [sender] = senders;
    if (!sender) throw new Refusal('not_coming');
    const results = this.results(code);
    const known = results.find(({ id }) => id === result.id);
    const isOwn = senders.some(({ id }) => id === known?.guest);
    if (known && !isOwn && !isHost) throw new Refusal('forbidden');
    if (!known && results.length >= MOST_RESULTS) throw new Refusal('limit');
    if (known && isRepeated(known, result)) return;
    const finishedAt = this.correctEnd(result, clock);
    this.store.run(
      `INSERT INTO night_result (gathering, id, guest, record) VALUES (?, ?, ?, ?)
       ON CONFLICT DO UPDATE SET approved = 0, record = excluded.record`,
      code,
      result.id,
      sender.id,
      JSON.stringify({ ...result, finishedAt, guests: guestsAmong(result, visit, results) }),
    );
  }

  /**
   * Returns when the game ended, corrected by as much as the phone's clock is wrong. The time of
   * the request would not do, because the phone may have had no connection for hours. Of older
   * apps, only an end in the future is known to be wrong.
   */
  private correctEnd({ finishedAt }: NightResult, clock: number | null): string {
    const now = this.now();
    const ended = Date.parse(finishedAt) + now - (clock ?? now);
    return new Date(Math.max(0, Math.min(ended, now))).toISOString();
  }

  approve({ code }: Visit, id: string): void {
    const { changes } = this.store.run(
      'UPDATE night_result SET approved = 1 WHERE gathering = ? AND id = ?',
      code,
      id,
    );
    if (changes === 0) throw new Refusal('not_found');
  }

  private results(code: string): StoredResult[] {
    return this.store.all(
      'SELECT id, guest, record, approved FROM night_result WHERE gathering = ?',
      code,
    );
  }
}

function mustTakePart({ takesPart }: Visit): void {
  if (!takesPart) throw new Refusal('not_coming');
}

/** Whether a phone sends the result once more, for example because it missed the answer. */
function isRepeated({ record }: StoredResult, result: NightResult): boolean {
  const { finishedAt, guests } = JSON.parse(record) as StoredSheet;
  return JSON.stringify({ ...result, finishedAt, guests }) === record;
}

/**
 * Finds out which guests the names on a score sheet mean: those who are coming under this name and
 * with this face, or did so when an earlier result was sent.
 */
function guestsAmong(
  { id: sheet, players }: NightResult,
  { guests }: Visit,
  earlier: readonly StoredResult[],
): (string | null)[] {
  const noted = earlier.flatMap(({ record }) => {
    const { id: from, players: named, guests: ids } = JSON.parse(record) as StoredSheet;
    return named.map(({ name, avatarId }, position) => {
      return { name, avatarId, id: ids?.[position], from };
    });
  });
  const coming = playersAmong(guests);
  // Older score books shorten long names in another way, and leave out company such as "the kids".
  const shortened = coming.flatMap((guest) => {
    const adults = adultsNamed(guest.reply);
    const names = [...shortFormsOf(guest.reply), ...(adults.length === 1 ? adults : [])];
    return names.map((name) => ({ ...guest, name }));
  });
  const notedGuests = noted.filter(({ id }) => id);
  // The players of a corrected game stay the same, even if another guest now has their former name.
  const corrected = notedGuests.filter(({ from }) => from === sheet);
  const known = [...corrected, ...coming, ...notedGuests, ...shortened];
  // Comparing each player with all of them would hold up the service. The first one of a name and a
  // face is meant, so they come last into the map.
  const ids = new Map(known.reverse().map((one) => [faceKey(one), one.id]));
  return players.map((player) => {
    // Last week's "Omar 2" may have replied before the other Omar this time.
    const first = { ...player, name: withoutNumber(player.name) };
    return ids.get(faceKey(player)) ?? ids.get(faceKey(first)) ?? null;
  });
}

const faceKey = ({ name, avatarId }: Face): string => `${avatarId} ${nameKey(name)}`;

const newestFirst = (one: NightRow, other: NightRow) => Date.parse(other.at) - Date.parse(one.at);

/**
 * Returns the guests as whom the visitor can bring in results: those who come. Players may sign in
 * during a game, so this includes the guest of an earlier reply from their phone that is not linked
 * to their account yet.
 */
const sendersOf = ({ me, claimable }: Visit): StoredGuest[] =>
  [me, claimable].filter((guest) => guest !== null).filter(takesPart);

/**
 * Returns a score sheet's result with the present names of the guests, because the board adds up
 * points by name. If a player without a reply has the same name as one of them by now, all keep the
 * names on the sheet.
 */
function sheetRow(
  { id, game, finishedAt, players, guests = [] }: StoredSheet,
  present: ReadonlyMap<string, Face>,
): NightRow {
  const first = players.flatMap(({ place }, position) => (place === 1 ? [position] : []));
  const renamed = players.map((player, position) => present.get(guests[position] ?? '') ?? player);
  const areDifferent = new Set(renamed.map(({ name }) => nameKey(name))).size === players.length;
  return {
    id,
    kind: 'scorebook',
    at: finishedAt,
    game,
    players: (areDifferent ? renamed : players).map(({ name, avatarId }) => ({ name, avatarId })),
    scores: players.map(({ score }) => score),
    winners: winnersAmong(players, first),
  };
}

type Standing = NightView['standings'][number] & { avatarId: number };

/**
 * Adds up games and wins for each player. Players are told apart by name, because not all of them
 * are guests.
 */
function standingsOf(rows: NightRow[]): Standing[] {
  const standings = new Map<string, Standing>();
  for (const { players, winners } of rows) {
    players.forEach(({ name, avatarId }, position) => {
      const key = nameKey(name);
      const standing = standings.get(key) ?? { name, avatarId, wins: 0, games: 0 };
      standing.games += 1;
      if (winners.includes(position)) standing.wins += 1;
      standings.set(key, standing);
    });
  }
  return [...standings.values()].sort((a, b) => b.wins - a.wins || a.games - b.games);
}

function memoryOf({ plan, guests }: Visit, rows: NightRow[], standings: Standing[]): NightMemory {
  const begins = actualStartOf(plan);
  return {
    name: plan.name,
    startsAt: plan.startsAt,
    timezone: plan.timezone,
    faces: guests.filter((guest) => wasThere(guest, begins)),
    star: starOf(standings),
    topGame: mostPlayed(rows),
    games: rows.length,
  };
}

/**
 * Returns the star of the evening, which two players can share, such as partners who have won
 * together. If more are level, the evening belonged to everyone, and the star is null.
 */
function starOf(standings: Standing[]): NightMemory['star'] {
  const [best] = standings;
  if (!best || best.wins === 0) return null;
  const faces = standings.filter(({ wins, games }) => wins === best.wins && games === best.games);
  if (faces.length > 2) return null;
  if (faces.length === 1) return best;
  return { ...best, name: faces.map(({ name }) => name).join(' & '), faces };
}

/** Returns the game with the most results, or null if several are level or there are none. */
function mostPlayed(rows: NightRow[]): string | null {
  const played = new Map<string, number>();
  for (const { game } of rows) played.set(game, (played.get(game) ?? 0) + 1);
  const [top, next] = [...played].sort(([, one], [, other]) => other - one);
  return top && top[1] !== next?.[1] ? top[0] : null;
}
