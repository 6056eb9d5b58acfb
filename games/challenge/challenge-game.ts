import { suggestFace } from '@/contracts/avatars';
import type { ChallengeView } from '@/contracts/challenge/records';
import type { ChallengeSession } from '@/contracts/challenge/session';
import { parseChallengeCode, readShared } from '@/contracts/links';
import type { Locale } from '@/contracts/locales';
import { cutName } from '@/contracts/names';
import type { FailureCode } from '@/contracts/refusals';
import type { RoomIdentity } from '@/contracts/table/identity';
import { Observable } from '@/platform/observable';

/** Maps the codes of failures to the texts that explain them. */
const troubles = {
  expired: 'expired',
  not_found: 'expired',
  room_full: 'full',
  name_taken: 'taken',
  storage: 'storage',
  not_shared: 'notShared',
  invalid_link: 'invalid',
  pending_request: 'pending',
} as const satisfies Partial<Record<FailureCode | 'invalid_link' | 'pending_request', string>>;

type Trouble = (typeof troubles)[keyof typeof troubles] | 'error';

type Player = { name: string; avatarId: number };

/**
 * What the player has typed and chosen, or has entered the challenge with. The profile gives the
 * name and the face that are missing here.
 */
type Entry = Partial<Player> & {
  /** The text in the field for a challenge's code or link. */
  code: string;
};

export type ChallengeState = {
  /** Whether the app has finished looking for a saved challenge on this device. */
  ready: boolean;
  busy: boolean;
  view: ChallengeView | null;
  /**
   * Whether this device has entered a challenge or asked to, even if it cannot be shown at the
   * moment.
   */
  entered: boolean;
  /**
   * Whether to look for news: the player has entered the challenge, and it is not known to have
   * ended.
   */
  open: boolean;
  /** Whether the service has not answered an action yet. */
  pending: boolean;
  /** Whether a link led here: then the screen does not offer to create a challenge instead. */
  invited: boolean;
  trouble: Trouble | null;
  copied: boolean;
  /** The name and the face of the profile. The name is empty until the profile is known. */
  profile: Player;
  entry: Entry;
};

export const NAME_LIMIT = 24;

/** Returns the name and the face with which the player enters a challenge. */
export function playerOf({ profile, entry }: ChallengeState): Player {
  const { name = profile.name } = entry;
  // Without a name in the profile, the face follows the name that is typed.
  const usual = profile.name === '' && name !== '' ? suggestFace(name) : profile.avatarId;
  return { name, avatarId: entry.avatarId ?? usual };
}

type ChallengeGameOptions = {
  session: ChallengeSession;
  origin: string;
  uuid: () => string;
  /** The code in the link that opened the screen; missing if no link did. */
  code?: string;
};

/**
 * A proverb challenge as one player's screen shows it. Runs one action at a time and ignores others
 * meanwhile.
 */
export class ChallengeGame extends Observable<ChallengeState> {
  private readonly session: ChallengeSession;

  constructor(private readonly options: ChallengeGameOptions) {
    const { session, code } = options;
    super({
      ready: false,
      busy: false,
      view: null,
      entered: false,
      open: false,
      pending: false,
      invited: code !== undefined,
      trouble: null,
      copied: false,
      profile: { name: '', avatarId: 1 },
      entry: { code: code ?? '' },
    });
    this.session = session;
  }

  /**
   * Restores the challenge of the link or, without a link, the last one, if this device has entered
   * it.
   */
  async open(): Promise<void> {
    await this.run(() => this.session.restore(this.options.code));
    this.change({ ready: true });
  }

  /** Whether the screen shows the challenge with this code, or the invitation to it. */
  isAt(code: string): boolean {
    const { saved } = this.session;
    const { invited, entry } = this.snapshot();
    return saved ? saved.code === code : invited && entry.code === code;
  }

  leave(): void {
    this.session.dispose();
  }

  setProfile({ name, avatarId }: Player): void {
    // A profile's name may be longer than a challenge allows.
    this.change({ profile: { name: cutName(name, NAME_LIMIT), avatarId } });
  }

  rename(name: string): void {
    this.edit({ name });
  }

  chooseFace(avatarId: number): void {
    this.edit({ avatarId });
  }

  typeCode(code: string): void {
    this.edit({ code });
  }

  create(locale: Locale): Promise<void> {
    return this.run(() => this.session.enter(this.identity(), locale));
  }

  join(locale: Locale): Promise<void> {
    return this.run(async () => {
      const { origin } = this.options;
      const typed = this.snapshot().entry.code;
      const code = readShared(typed, (text) => parseChallengeCode(text, origin));
      if (!code) throw new Error('invalid_link');
      await this.session.join(this.identity(), locale, code);
    });
  }

  /**
   * Repeats the request that the service has not answered, or reads the challenge again if there is
   * none.
   */
  retry(): Promise<void> {
    return this.run(() => this.session.retry());
  }

  refresh(): Promise<void> {
    return this.run(() => this.session.refresh());
  }

  answer(choice: number): Promise<void> {
    return this.run(() => this.session.answer(choice));
  }

  close(): Promise<void> {
    return this.run(() => this.session.close());
  }

  invite(copy: () => Promise<void>): Promise<void> {
    return this.run(async () => {
      await copy();
      this.change({ copied: true });
    });
  }

  /** Looks for news without disabling the player's buttons. */
  async poll(): Promise<void> {
    if (this.snapshot().busy) return;
    try {
      await this.session.refresh();
      // An action that began meanwhile updates the screen itself when it ends, not halfway through.
      if (this.snapshot().busy) return;
      this.follow();
      if (this.snapshot().trouble === 'error') this.change({ trouble: null });
    } catch (error) {
      this.explain(error);
    }
  }

  /**
   * Leaves this challenge for another one. The device keeps what it needs to return to this one.
   */
  leaveForAnother(): void {
    this.session.reset();
    this.follow();
    this.edit({ code: '' });
    this.change({ invited: false, trouble: null, copied: false });
  }

  private async run(step: () => Promise<unknown>): Promise<void> {
    if (this.snapshot().busy) return;
    this.change({ busy: true, trouble: null });
    try {
      await step();
    } catch (error) {
      this.explain(error);
    }
    this.follow();
    this.change({ busy: false });
  }

  private explain(error: unknown): void {
    const { message } = error as Error;
    // Once the challenge has expired, a late failure of another request must not hide that.
    if (message === 'superseded' || this.snapshot().trouble === 'expired') return;
    this.change({ trouble: troubles[message as keyof typeof troubles] ?? 'error' });
  }

  /** Shows what the session holds, with the name and the face under which the player entered. */
  private follow(): void {
    const { view, saved } = this.session;
    const open = saved?.confirmed === true && (!view || view.phase === 'active');
    this.change({ view, entered: saved !== null, open, pending: saved?.pending !== undefined });
    if (!saved) return;
    const { name, avatarId } = saved.identity;
    this.edit({ name, avatarId, ...(saved.code && { code: saved.code }) });
  }

  private edit(change: Partial<Entry>): void {
    this.change({ entry: { ...this.snapshot().entry, ...change } });
  }

  private identity(): RoomIdentity {
    const { uuid } = this.options;
    const { name, avatarId } = playerOf(this.snapshot());
    return { playerId: uuid(), token: uuid() + uuid(), name: name.trim(), avatarId };
  }
}
