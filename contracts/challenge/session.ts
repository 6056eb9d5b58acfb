import { z } from 'zod';

import { uuid } from '@/contracts/fields';
import { LOCALES, type Locale } from '@/contracts/locales';
import { failedWith, failure, type RefusalCode } from '@/contracts/refusals';
import { roomCode, roomIdentity, type RoomIdentity } from '@/contracts/table/identity';

import {
  challengeAction,
  challengeView,
  type ChallengeAction,
  type ChallengeView,
} from './records';

/**
 * What a device stores of a challenge, in order to return to it and to repeat an unanswered
 * request.
 */
const challengeSaved = z.object({
  identity: roomIdentity,
  requestId: uuid,
  locale: z.enum(LOCALES),
  code: roomCode.optional(),
  kind: z.enum(['create', 'join']),
  /** Whether the service has accepted the request to create or join the challenge. */
  confirmed: z.boolean().optional(),
  /** Whether the service has refused this player, so that there is no challenge to return to. */
  refused: z.boolean().optional(),
  pending: challengeAction.optional(),
});
type ChallengeSaved = z.infer<typeof challengeSaved>;

type Store = {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
};
type Transport = (url: string, request: RequestInit) => Promise<Pick<Response, 'ok' | 'json'>>;

const LAST = 'challenge.last';
/**
 * The value of `LAST` before the latest challenge was entered: restored if the service refuses the
 * player.
 */
const FORMER = 'challenge.former';
const TIMEOUT_MS = 15_000;

/** With these answers the service will never accept the action, so it is not repeated. */
const SETTLING: RefusalCode[] = [
  'stale_round',
  'wrong_phase',
  'invalid_choice',
  'host_only',
  'expired',
  'not_found',
  'request_conflict',
  'unauthorized',
];

/** The service has refused the request, as opposed to a request without an answer. */
class Refusal extends Error {}

function refusalOf(answer: { error?: unknown } | null): Error {
  const code = answer?.error;
  return typeof code === 'string' && code !== '' ? new Refusal(code) : failure('unavailable');
}

/**
 * One player's side of a proverb challenge, stored so that it survives a restart of the app and
 * lost answers.
 */
export class ChallengeSession {
  view: ChallengeView | null = null;
  saved: ChallengeSaved | null = null;
  private generation = 0;
  private readonly controllers = new Set<AbortController>();

  constructor(
    private readonly origin: string,
    private readonly store: Store,
    private readonly uuid: () => string,
    private readonly transport: Transport = (url, request) => fetch(url, request),
  ) {}

  /**
   * Cancels everything under way, which then fails with "superseded" and leaves `view` and `saved`
   * as they are.
   */
  dispose(): void {
    this.generation += 1;
    for (const controller of this.controllers) controller.abort();
    this.controllers.clear();
  }

  reset(): void {
    this.dispose();
    this.view = null;
    this.saved = null;
  }

  /**
   * Reopens the challenge with this code or, without a code, the last one. Returns null unless the
   * service has already accepted this device's player there.
   */
  async restore(code?: string): Promise<ChallengeView | null> {
    const generation = this.generation;
    const key = code ?? (await this.store.get(LAST));
    this.check(generation);
    if (!key) return null;
    if (key !== 'pending' && !roomCode.safeParse(key).success) throw failure('storage');

    const record = await this.recall(key);
    if (!record || record.refused) return null;
    this.saved = record;
    if (code && record.code !== code) throw failure('storage');
    return record.confirmed ? this.refresh() : null;
  }

  private async recall(key: string): Promise<ChallengeSaved | null> {
    const generation = this.generation;
    const text = await this.store.get(`challenge.${key}`);
    this.check(generation);
    return text ? challengeSaved.parse(JSON.parse(text)) : null;
  }

  /** Creates a challenge, or joins the one with the given code. */
  async enter(identity: RoomIdentity, locale: Locale, code?: string): Promise<ChallengeView> {
    if (this.saved) throw new Error('pending_request');
    const record: ChallengeSaved = {
      identity: roomIdentity.parse(identity),
      requestId: this.uuid(),
      locale,
      code: roomCode.optional().parse(code),
      kind: code ? 'join' : 'create',
    };
    const generation = this.generation;
    const last = await this.store.get(LAST).catch(() => null);
    this.check(generation);
    if (last !== code) await this.store.set(FORMER, last ?? '').catch(() => undefined);
    this.check(generation);

    await this.persist(record);
    return this.retry();
  }

  /**
   * Joins a challenge, or returns to it if this device has already joined it. After a refusal or a
   * missing answer, it asks again with the same player id and token, but with the name and face
   * given now.
   */
  async join(identity: RoomIdentity, locale: Locale, code: string): Promise<ChallengeView> {
    const generation = this.generation;
    await this.restore(code);
    this.check(generation);
    if (this.saved?.confirmed) return this.retry();

    const { playerId, token } = (await this.recall(code))?.identity ?? identity;
    this.check(generation);
    this.reset();
    return this.enter({ ...identity, playerId, token }, locale, code);
  }

  /** Repeats the request that has not been answered, or reads the challenge if there is none. */
  async retry(): Promise<ChallengeView> {
    const { saved } = this;
    if (!saved) throw failure('not_found');
    if (saved.pending) return this.send(saved.pending);
    if (saved.confirmed && saved.code) return this.read(saved);

    const view = await this.introduce(saved);
    await this.persist({ ...saved, code: view.code, confirmed: true });
    return view;
  }

  async refresh(): Promise<ChallengeView | null> {
    return this.saved?.code ? this.read(this.saved) : null;
  }

  async answer(choice: number): Promise<ChallengeView> {
    if (!this.view) throw failure('not_found');
    return this.send({
      requestId: this.uuid(),
      type: 'answer',
      round: this.view.round,
      choice,
    });
  }

  async close(): Promise<ChallengeView> {
    return this.send({ requestId: this.uuid(), type: 'close' });
  }

  private async read(saved: ChallengeSaved): Promise<ChallengeView> {
    try {
      return await this.request(`/${saved.code}`, 'GET', undefined, saved.identity.token);
    } catch (error) {
      if (error instanceof Refusal && failedWith(error, 'unauthorized')) await this.withdraw(saved);
      throw error;
    }
  }

  private async introduce(saved: ChallengeSaved): Promise<ChallengeView> {
    const { identity, requestId, locale, code } = saved;
    if (saved.kind === 'create')
      return this.request('', 'POST', { ...identity, requestId, locale });
    try {
      return await this.request(`/${code}`, 'POST', identity);
    } catch (error) {
      if (error instanceof Refusal) await this.withdraw(saved);
      throw error;
    }
  }

  /**
   * Marks the challenge as refused, so that the player can try to join it again. `restore` then
   * opens another challenge, if there is one.
   */
  private async withdraw({ confirmed, ...record }: ChallengeSaved): Promise<void> {
    const generation = this.generation;
    const { code } = record;
    this.saved = null;
    this.view = null;
    try {
      await this.store.set(`challenge.${code}`, JSON.stringify({ ...record, refused: true }));
      if ((await this.store.get(LAST)) === code) {
        await this.store.set(LAST, (await this.store.get(FORMER)) ?? '');
      }
    } catch {
      // The caller reports the refusal, which matters more to the player than a record that was not
      // stored.
    }
    this.check(generation);
  }

  /**
   * Stores the action until the service has accepted it or refused it for good, so that it can be
   * repeated with the same id.
   */
  private async send(action: ChallengeAction): Promise<ChallengeView> {
    if (!this.saved?.code) throw failure('not_found');
    const { pending, ...settled } = this.saved;
    if (pending && pending.requestId !== action.requestId) throw new Error('pending_request');
    const sent = pending ?? challengeAction.parse(action);
    await this.persist({ ...settled, pending: sent });

    let view: ChallengeView;
    try {
      view = await this.request(`/${settled.code}`, 'PATCH', sent, settled.identity.token);
    } catch (error) {
      if (error instanceof Refusal && failedWith(error, ...SETTLING)) await this.persist(settled);
      throw error;
    }
    await this.persist(settled);
    return view;
  }

  private async persist(record: ChallengeSaved): Promise<void> {
    const generation = this.generation;
    const key = record.code ?? 'pending';
    try {
      await this.store.set(`challenge.${key}`, JSON.stringify(record));
      this.check(generation);
      await this.store.set(LAST, key);
    } catch {
      this.check(generation);
      throw failure('storage');
    }
    this.check(generation);
    this.saved = record;
  }

  private async request(
    path: string,
    method: string,
    body?: object,
    token?: string,
  ): Promise<ChallengeView> {
    const generation = this.generation;
    const controller = new AbortController();
    this.controllers.add(controller);
    const timer = setTimeout(() => controller.abort(), TIMEOUT_MS);
    try {
      const reply = await this.transport(`${this.origin}/api/challenges${path}`, {
        method,
        headers: { 'content-type': 'application/json', ...(token && { 'x-player-token': token }) },
        body: body && JSON.stringify(body),
        redirect: 'error',
        signal: controller.signal,
      });
      const answer = await reply.json();
      this.check(generation);
      if (!reply.ok) throw refusalOf(answer);
      return this.adopt(challengeView.parse(answer));
    } catch (error) {
      this.check(generation);
      throw error;
    } finally {
      clearTimeout(timer);
      this.controllers.delete(controller);
    }
  }

  /** Answers may arrive out of order: an older view of the same challenge is ignored. */
  private adopt(view: ChallengeView): ChallengeView {
    const held = this.view;
    const older = held?.code === view.code && view.revision < held.revision;
    return older ? held : (this.view = view);
  }

  private check(generation: number): void {
    if (generation !== this.generation) throw new Error('superseded');
  }
}
