import { zoneToAsk } from '@/contracts/zones-changed';
import type { Store } from '@/service/database';
import { type Evening, type EveningPosition, Evenings } from '@/service/gatherings/evenings';

import { awardFor, credit, XP } from './awards';
import type { AttendedEvening } from './badges';
import type { Deed, Ledger } from './ledger';

/**
 * How many guests are credited at once. Other requests have to wait for them, so an evening with
 * more guests is credited in parts.
 */
const AT_ONCE = 100;

/** Credits players for the evenings that they were at. */
export class EveningCredits {
  private readonly evenings: Evenings;
  /** The last evening that was credited since the service started, or null. */
  private last: EveningPosition | null = null;

  constructor(
    private readonly store: Store,
    private readonly ledger: Ledger,
    private readonly now: () => number,
  ) {
    this.evenings = new Evenings(store);
  }

  /**
   * Credits all evenings that have ended. Those that were credited before this player had linked
   * their reply come first: the host of a guest's first evening earns XP for bringing them.
   */
  async creditFor(account: number): Promise<void> {
    await this.creditThese(this.ledger.uncreditedEvenings(account, this.position()));
    await this.creditAll();
  }

  /**
   * Called before gatherings or their guests are deleted, because afterwards it is unknown who was
   * there. Credits all evenings that have ended, and those of these gatherings that count as having
   * taken place.
   */
  async creditBeforeDeletion(codes: string[]): Promise<void> {
    await this.creditAll();
    await this.creditThese(codes);
  }

  private async creditAll(): Promise<void> {
    while (this.creditNext()) await letOthersRun();
  }

  private async creditThese(codes: string[]): Promise<void> {
    for (const code of codes) {
      for (let isDone = false; !isDone; await letOthersRun()) {
        // Reads the evening each time: while others ran, a guest may have been deleted.
        const evening = this.evenings.past(code, this.now());
        isDone = !evening || this.store.transaction(() => this.creditPart(evening));
      }
    }
  }

  /** Credits the next evening that has ended, or a part of it. Returns false if there is none. */
  private creditNext(): boolean {
    const evening = this.evenings.next(this.position(), this.now());
    if (!evening) return false;
    const isDone = this.store.transaction(() => {
      if (!this.creditPart(evening)) return false;
      // After a restart, the service goes on from here. Other evenings that ended together with this
      // one may still be missing, so these are all read again.
      this.store.run('DELETE FROM remembered');
      const until = Date.parse(evening.endsAt) - 1;
      this.store.run('INSERT INTO remembered (evenings_until) VALUES (?)', until);
      return true;
    });
    if (isDone) this.last = evening;
    return true;
  }

  /** Returns the place in the list of evenings up to which all are credited. */
  private position(): EveningPosition {
    if (this.last) return this.last;
    const kept = this.store.get<{ until: number }>(
      'SELECT evenings_until AS until FROM remembered',
    );
    return { endsAt: new Date((kept?.until ?? 0) + 1).toISOString(), code: '' };
  }

  /**
   * Credits those who were at an evening and have not been credited for it yet. Returns false if
   * there are more of them than it credits at once.
   */
  private creditPart(evening: Evening): boolean {
    const { code, attendees, endsAt } = evening;
    // An evening without guests does not count as a gathering.
    if (attendees.length < 2) return true;
    const at = Math.min(Date.parse(endsAt), this.now());
    const deed = { kind: 'evening', id: code, at } as const;
    const memory = memoryOf(evening);
    const credited = this.ledger.playersAt(deed);
    const firstToCome = attendees.find(({ isHost, status }) => !isHost && status === 'coming');
    const missing = attendees.filter(
      ({ account, isHost }) => account !== null && !isHost && !credited.has(account),
    );
    for (const guest of missing.slice(0, AT_ONCE)) {
      const own = { ...memory, firstToCome: guest === firstToCome };
      credit(this.ledger, guest.account!, { ...deed, evening: own }, XP.attend);
    }
    if (missing.length > AT_ONCE) return false;

    const { isHost, account } = attendees[0]!;
    if (isHost && account !== null) this.creditHost(account, { ...deed, evening: memory });
    return true;
  }

  /**
   * Credits the host of an evening, also for each guest whose first evening it was. That is known
   * only after all guests are credited; some sign up later, and the host then earns the rest.
   */
  private creditHost(host: number, deed: EveningDeed): void {
    const newcomers = this.ledger.newcomersAt(deed.id);
    const known = this.ledger.hostCredit(host, deed.id);
    const amount = (newcomers - (known?.newcomers ?? 0)) * XP['first-guest-brought'];
    if (!known) {
      const evening = { ...deed.evening, hosted: true, newcomers };
      credit(this.ledger, host, { ...deed, evening }, XP.host + amount);
    } else if (amount > 0) {
      // Counts for the day on which the host was first credited, even if the evening has been moved
      // since. Otherwise that day could earn any amount.
      const award = awardFor(this.ledger, host, { ...deed, at: known.at }, amount);
      this.ledger.addNewcomers(host, deed.id, newcomers, award);
    }
  }
}

type EveningDeed = Deed & { evening: AttendedEvening };

/** Returns an evening as it counts for a guest. */
function memoryOf({ startsAt, timezone, ...evening }: Evening): AttendedEvening {
  const { template, people, online, clocks, reactions } = evening;
  const began = Date.parse(startsAt);
  return {
    hosted: false,
    began,
    // As 2030-12-31.
    date: new Intl.DateTimeFormat('sv', {
      dateStyle: 'short',
      timeZone: zoneToAsk(timezone, began),
    }).format(began),
    template,
    people,
    online,
    clocks,
    reactions,
    firstToCome: false,
    newcomers: 0,
  };
}

const letOthersRun = () => new Promise((resolve) => setImmediate(resolve));
