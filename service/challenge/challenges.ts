import { randomBytes } from 'node:crypto';

import type { ChallengeAction, ChallengeView } from '@/contracts/challenge/records';
import type { Locale } from '@/contracts/locales';
import type { RoomIdentity } from '@/contracts/table/identity';
import type { Store } from '@/service/database';
import { fairRandom } from '@/service/fair-random';
import { PROVERBS } from '@/service/proverbs/proverbs';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import {
  applyAction,
  type Challenge,
  joinChallenge,
  newPlayer,
  playerOf,
  questionsFrom,
  viewOf,
} from './rules';

const DAY = 24 * 60 * 60 * 1000;
/**
 * How long a challenge of two players stays open after its last change, and how long any expired
 * challenge is kept.
 */
const KEPT_MS = 30 * DAY;

type NewChallenge = RoomIdentity & { requestId: string; locale: Locale };

/** Keeps the proverb challenges, which two people play against each other, each when they like. */
export class Challenges {
  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {}

  /** Creates a challenge. A repeated request gets the challenge that it created the first time. */
  create({ requestId, locale, ...identity }: NewChallenge): ChallengeView {
    const host = newPlayer(identity, tokenHash(identity.token));
    const made = this.store.get<{ code: string }>(
      'SELECT code FROM challenge WHERE request = ?',
      requestId,
    );
    if (made) {
      const challenge = this.open(made.code);
      const [first] = challenge.players;
      if (first!.id !== host.id || first!.token !== host.token) {
        throw new Refusal('request_conflict');
      }
      return viewOf(challenge, first!);
    }

    const expires = this.now() + DAY;
    const challenge: Challenge = {
      code: randomBytes(6).toString('hex').toUpperCase(),
      revision: 1,
      locale,
      expiresAt: new Date(expires).toISOString(),
      closed: false,
      questions: questionsFrom(PROVERBS[locale], fairRandom),
      players: [host],
    };
    this.store.run(
      'INSERT INTO challenge (code, request, expires, record) VALUES (?, ?, ?, ?)',
      challenge.code,
      requestId,
      expires,
      JSON.stringify(challenge),
    );
    return viewOf(challenge, host);
  }

  join(code: string, identity: RoomIdentity): ChallengeView {
    const token = tokenHash(identity.token);
    const challenge = this.change(code, (before) =>
      joinChallenge(before, newPlayer(identity, token)),
    );
    return viewOf(challenge, playerOf(challenge, token));
  }

  read(code: string, token: string | null): ChallengeView {
    const challenge = this.open(code);
    return viewOf(challenge, playerOf(challenge, token && tokenHash(token)));
  }

  act(code: string, token: string | null, action: ChallengeAction): ChallengeView {
    const hash = token && tokenHash(token);
    const challenge = this.change(code, (before) =>
      applyAction(before, playerOf(before, hash), action),
    );
    return viewOf(challenge, playerOf(challenge, hash));
  }

  /**
   * Deletes the challenges that expired more than a month ago. Until then, phones are told that
   * they have expired.
   */
  deleteExpired(): void {
    this.store.run('DELETE FROM challenge WHERE expires < ?', this.now() - KEPT_MS);
  }

  private open(code: string): Challenge {
    const found = this.store.get<{ expires: number; record: string }>(
      'SELECT expires, record FROM challenge WHERE code = ?',
      code,
    );
    if (!found) throw new Refusal('not_found');
    if (found.expires <= this.now()) throw new Refusal('expired');
    return JSON.parse(found.record) as Challenge;
  }

  private change(code: string, step: (before: Challenge) => Challenge): Challenge {
    const before = this.open(code);
    const next = step(before);
    if (next === before) return before;
    // Until a second player joins, the challenge still ends a day after it was created.
    const expires = next.players.length === 2 ? this.now() + KEPT_MS : Date.parse(next.expiresAt);
    const after = { ...next, expiresAt: new Date(expires).toISOString() };
    this.store.run(
      'UPDATE challenge SET expires = ?, record = ? WHERE code = ?',
      expires,
      JSON.stringify(after),
      code,
    );
    return after;
  }
}
