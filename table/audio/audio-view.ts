import type { AudioView } from '@/audio/table-sounds';
import type { TarneebView } from '@/contracts/table/tarneeb';
import type { TrixView } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';

const total = (counts: readonly number[]) => counts.reduce((sum, count) => sum + count, 0);

/** A shared first place is a win for everyone who has it. */
const outcomeOf = (scores: readonly number[], own: number) =>
  (scores[own] ?? 0) >= Math.max(...scores) ? 'win' : 'lose';

/**
 * Returns the part of an online trix or tarneeb table that its sounds depend on; null for other
 * games.
 */
export function audioView(room: RoomView): AudioView | null {
  const { game, code, phase, players, trix, tarneeb, tarneebLog } = room;
  if (game !== 'trix' && game !== 'tarneeb') return null;
  const lobby: AudioView = {
    table: `${game}:${code}`,
    hand: 0,
    phase: 'lobby',
    publicPlayedCount: 0,
    trick: null,
    contract: null,
    doubled: [],
    outcome: null,
    lobbyPlayers: players.map(({ id }) => id),
  };
  const inLobby = phase === 'lobby';
  if (game === 'trix') {
    if (inLobby || !trix) return lobby;
    return { ...lobby, ...playedSoFar(trix), ...trixSounds(room, trix) };
  }
  if (inLobby || !tarneeb) return lobby;
  // Without the log the number of the hand is unknown, and every deal would be taken for the first.
  if (!tarneebLog) return null;
  return { ...lobby, ...playedSoFar(tarneeb), ...tarneebSounds(tarneeb, tarneebLog.length) };
}

function playedSoFar({ phase, handCounts, lastTrick }: TrixView | TarneebView) {
  return {
    phase: phase === 'ladder' ? 'playing' : phase,
    publicPlayedCount: 52 - total(handCounts),
    trick:
      lastTrick &&
      `${lastTrick.winner}:${lastTrick.cards.map(({ seat, card }) => `${seat}-${card.id}`).join()}`,
  };
}

function trixSounds({ trixLog, trixDouble }: RoomView, trix: TrixView): Partial<AudioView> {
  const { phase, contract, remaining, partners, sides, scores, selfSeat } = trix;
  const finished = phase === 'finished';
  const settled = trixLog?.length ?? 20 - remaining;
  const pairs = sides ?? [scores[0] + scores[2], scores[1] + scores[3]];
  return {
    // When the game is over, the last contract is in the log already, but still counts as the
    // current hand.
    hand: Math.max(0, settled - (finished ? 1 : 0)),
    contract,
    doubled: trixDouble?.doubled.map(({ seat, card }) => `${seat}:${card.id}`) ?? [],
    outcome: !finished
      ? null
      : partners
        ? outcomeOf(pairs, selfSeat % 2)
        : outcomeOf(scores, selfSeat),
  };
}

function tarneebSounds(tarneeb: TarneebView, settled: number): Partial<AudioView> {
  const { phase, contract, scores, selfSeat } = tarneeb;
  const showsResult = phase === 'hand-over' || phase === 'finished';
  return {
    hand: Math.max(0, settled - (showsResult ? 1 : 0)),
    contract: contract && `${contract.seat}:${contract.tricks}:${contract.trump}`,
    outcome: phase === 'finished' ? outcomeOf(scores, selfSeat % 2) : null,
  };
}

/**
 * Returns the turn's clock while the user has to play a card, so that its last seconds tick;
 * otherwise null.
 */
export function tickingClock({ game, trix, tarneeb, turnClock, selfId }: RoomView) {
  const phase = game === 'trix' ? trix?.phase : game === 'tarneeb' ? tarneeb?.phase : undefined;
  const playing = phase === 'playing' || phase === 'ladder';
  return playing && turnClock?.playerId === selfId ? turnClock : null;
}
