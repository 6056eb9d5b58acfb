/*
 * Decides who may look at a game and cuts the state down to what they may see. `authorizeViewer`
 * turns an unknown claim into a typed viewer and compares it with the principal.
 * `projectCardState` then builds the view from that viewer alone, without checking permission
 * again, so the two must be called in this order. Card lists are filtered zone by zone, while
 * private and server data are added only for the audience entitled to them.
 */
import type { CardActor, RefusedCommand } from './command';
import { CardCoreError } from './error';
import { isPlainRecord, type JsonValue } from './json';
import type { CardCoreState, CardPlayer, CardZone, CommandReceipt } from './state';

export type CardViewer =
  | { kind: 'player'; playerId: string }
  | { kind: 'referee'; refereeId: string }
  | { kind: 'spectator' }
  | { kind: 'server' };

/**
 * Who asks for a view, as established by the caller. An "anonymous" one may only see what
 * spectators see.
 */
export type CardPrincipal = CardActor | { kind: 'anonymous' };

export interface CardZoneView extends Pick<CardZone, 'id' | 'kind' | 'ownerPlayerId'> {
  cardCount: number;
  /** Missing if the viewer may not see the cards. */
  cards?: string[];
}

/**
 * The part that every audience receives, so a field added here becomes visible to spectators too.
 */
interface SharedView<Public> {
  schemaVersion: 1;
  gameId: string;
  ruleset: string;
  revision: number;
  phase: string;
  players: CardPlayer[];
  currentSeat: number | null;
  zones: CardZoneView[];
  publicState: Public;
}

interface ServerView<Private, Server> {
  audience: 'server';
  privateByPlayer: Record<string, Private>;
  serverOnly: Server;
  commandReceipts: CommandReceipt[];
}

/** What one viewer is shown of a game. */
export type CardStateView<
  Public = JsonValue,
  Private = JsonValue,
  Server = JsonValue,
> = SharedView<Public> &
  (
    | ServerView<Private, Server>
    | { audience: 'player'; privateState?: Private }
    | { audience: 'referee' | 'spectator' }
  );

/**
 * Builds a new object from the fields that the kind needs, so anything else in the claim is
 * dropped. An unknown kind, or a player or referee without a string id, gives null.
 */
function readClaim(claim: unknown): CardViewer | null {
  if (!isPlainRecord(claim)) return null;
  const { kind, playerId, refereeId } = claim;
  if (kind === 'spectator' || kind === 'server') return { kind };
  if (kind === 'player' && typeof playerId === 'string') return { kind, playerId };
  if (kind === 'referee' && typeof refereeId === 'string') return { kind, refereeId };
  return null;
}

function isAllowedViewer(
  viewer: CardViewer,
  principal: CardPrincipal,
  players: readonly CardPlayer[],
): boolean {
  switch (viewer.kind) {
    case 'spectator':
      // Needs no matching principal, because the spectator's view is open to anyone, even an
      // anonymous caller.
      return true;
    case 'server':
      return principal.kind === 'server';
    case 'referee':
      return principal.kind === 'referee' && principal.refereeId === viewer.refereeId;
    case 'player':
      // A matching id is not enough: the player must also sit in this game and not have left. A
      // disconnected player still passes.
      return (
        principal.kind === 'player' &&
        principal.playerId === viewer.playerId &&
        players.some(({ playerId, status }) => playerId === viewer.playerId && status !== 'left')
      );
  }
}

/**
 * Checks the viewer that a request names, which can be forged, against the `principal` who really
 * sent the request.
 */
export function authorizeViewer(
  state: { players: CardPlayer[] },
  claim: unknown,
  principal: CardPrincipal,
): { ok: true; viewer: CardViewer } | RefusedCommand {
  const viewer = readClaim(claim);
  // A claim that cannot be read is reported as invalid input before any question of permission
  // arises.
  if (!viewer) return { ok: false, error: new CardCoreError('invalid_input') };
  if (!isAllowedViewer(viewer, principal, state.players)) {
    return { ok: false, error: new CardCoreError('unauthorized') };
  }
  return { ok: true, viewer };
}

function zoneView(zone: CardZone, viewer: CardViewer): CardZoneView {
  const { id, kind, ownerPlayerId, cards } = zone;
  // The number of cards is given even when the cards themselves are hidden.
  const view = { id, kind, ownerPlayerId, cardCount: cards.length };
  // A referee sees public zones only. With a visibility such as "server" no condition but the
  // first can hold, so a stock marked that way stays hidden even from players.
  const visible =
    viewer.kind === 'server' ||
    zone.visibility === 'public' ||
    (zone.visibility === 'owner' && viewer.kind === 'player' && viewer.playerId === ownerPlayerId);
  // Copies the list, so changing the view's cards does not change the zone in the state.
  return visible ? { ...view, cards: [...cards] } : view;
}

/**
 * Returns what the viewer may see of the game. `authorizeViewer` has to accept the viewer first.
 */
export function projectCardState<Public, Private, Server>(
  state: CardCoreState<Public, Private, Server>,
  viewer: CardViewer,
): CardStateView<Public, Private, Server> {
  // Fields are picked by name instead of spreading the state, so the decks and `lastSequence` stay
  // out of all views. The players and `publicState` are the state's own objects, not copies, so
  // treat a view as read-only.
  const { gameId, ruleset, revision, phase, players, currentSeat, publicState } = state;
  const { privateByPlayer, serverOnly, commandReceipts } = state;
  const shared: SharedView<Public> = {
    schemaVersion: 1,
    gameId,
    ruleset,
    revision,
    phase,
    players,
    currentSeat,
    zones: state.zones.map((zone) => zoneView(zone, viewer)),
    publicState,
  };
  switch (viewer.kind) {
    case 'server':
      return { ...shared, audience: 'server', privateByPlayer, serverOnly, commandReceipts };
    case 'player':
      return {
        ...shared,
        audience: 'player',
        ...(Object.hasOwn(privateByPlayer, viewer.playerId) && {
          privateState: privateByPlayer[viewer.playerId],
        }),
      };
    // Only referees and spectators are left here, and they get nothing beyond the shared part.
    default:
      return { ...shared, audience: viewer.kind };
  }
}
