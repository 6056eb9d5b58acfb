import { isThisMachine } from '@/contracts/nearby';
import type { RefusalCode } from '@/contracts/refusals';
import { messageOf } from '@/service/process';
import { Refusal } from '@/service/refusal';
import { proofOf } from '@/service/secrets';

import type { TablePass, TableUpdate, UpdateReply } from './api';

const PATIENCE_MS = 15_000;
const PAUSE_MS = 1000;

/** The web service did not answer, or had a failure, which it logs itself. */
export class NoAnswer extends Error {}

/** Sends the requests of a rooms service to the web service. */
export class WebService {
  private readonly origin: string;
  private isAway = false;

  constructor(
    address: string,
    private readonly secret: string,
  ) {
    if (!URL.canParse(address)) throw new Error(`LUMORA_ORIGIN is no address: ${address}`);
    const { protocol, hostname, origin } = new URL(address);
    if (protocol !== 'https:' && !isThisMachine(hostname)) {
      throw new Error('Only a web service on this very machine may be asked without https.');
    }
    this.origin = origin;
  }

  /** Waits until the web service answers. Throws if it lends no tables to this rooms service. */
  async waitUntilReady(): Promise<void> {
    for (let waited = false; ; waited = true) {
      const answer = await this.send('').catch((error: Error) => error);
      if (answer instanceof Response) {
        if (answer.ok) return;
        const { error } = (await answer.json().catch(() => null)) ?? {};
        if (error) throw new Error(`${this.origin} does not have the same ROOMS_SECRET.`);
      }
      if (!waited) console.log(this.describeWait(answer));
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    }
  }

  async redeem(grant: string): Promise<TablePass | null> {
    return (await this.ask<{ pass: TablePass | null }>('/admissions', { grant })).pass;
  }

  /** Seats a player, and returns the code of the table. */
  async sitDown(newcomer: object): Promise<string> {
    return (await this.ask<{ code: string }>('/seats', newcomer)).code;
  }

  sendUpdate(code: string, offer: TableUpdate): Promise<UpdateReply> {
    return this.ask(`/tables/${code}`, offer);
  }

  /** Waits until the table changes at the web service, but only for a while. */
  async waitForChange(code: string, signal: AbortSignal): Promise<void> {
    await this.ask(`/tables/${code}/news`, undefined, signal);
  }

  private async ask<Reply>(path: string, body?: object, cancel?: AbortSignal): Promise<Reply> {
    const answer = await this.send(path, body, cancel).catch((error: Error) => error);
    cancel?.throwIfAborted();
    const wasAway = this.isAway;
    this.isAway = !(answer instanceof Response);
    // An outage is logged only once, although all tables ask again and again.
    if (this.isAway && !wasAway) console.error(this.describeWait(answer));
    if (!(answer instanceof Response) || answer.status >= 500) throw new NoAnswer();
    const reply = await answer.json();
    if (!answer.ok) throw new Refusal((reply as { error: RefusalCode }).error);
    return reply as Reply;
  }

  private describeWait(answer: Response | Error): string {
    const reason = answer instanceof Response ? `status ${answer.status}` : messageOf(answer);
    return `Lumora’s rooms wait for ${this.origin} (${reason}) …`;
  }

  private send(
    path: string,
    body?: object,
    cancel = new AbortController().signal,
  ): Promise<Response> {
    return fetch(`${this.origin}/api/inner${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { authorization: proofOf(this.secret), 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
      redirect: 'error',
      signal: AbortSignal.any([cancel, AbortSignal.timeout(PATIENCE_MS)]),
    });
  }
}
