import type { Locale } from '@/contracts/locales';
import type { TableSpeed } from '@/contracts/table/speeds';
import { OperationChain } from '@/platform/operation-chain';

import { TalkChannel } from './channel';
import { encodeTalkMemory, parseTalkMemory } from './memory';
import { publicTalkKey, type PublicTalkState, type TalkSeat } from './state';
import type { TalkStore } from './store';
import { tableTalk } from './table-talk';

/** What a screen shows of a table now. */
export type TalkView = {
  state: PublicTalkState | null;
  seats: TalkSeat[];
  lang: Locale;
  /** Whether there is room for a line; false during the table's intro, for example. */
  enabled: boolean;
  speed: TableSpeed;
};

/** A line that comes later than this no longer fits what the players see. */
const LATE_MS = 400;

/** What is kept for the talk at one table while a screen shows it. */
type Table = {
  code: string;
  previous: PublicTalkState | null;
  /** The stored memory as this screen last read or wrote it; null if the table has none yet. */
  text: string | null;
  ready: boolean;
  steps: OperationChain;
};

/** Lets the computer players talk about what happens at a table. */
export class TableTalker {
  readonly channel = new TalkChannel();
  private table: Table | null = null;
  private view: TalkView | null = null;
  private foreground = true;

  constructor(private readonly store: TalkStore) {}

  /** Must be called each time the screen is drawn. */
  setPage(view: TalkView): void {
    const before = this.view;
    this.view = view;
    const { state, lang, enabled } = view;
    if (!enabled || lang !== before?.lang) this.channel.clear();

    if (state?.code !== this.table?.code) {
      this.channel.clear();
      this.table = state && this.open(state);
    } else if (state && state !== before?.state) {
      this.follow(state, view);
    }
  }

  setForeground(foreground: boolean): void {
    this.foreground = foreground;
    if (foreground) return;
    this.channel.clear();
    if (this.table) this.table.previous = null;
  }

  close(): void {
    this.channel.clear();
    this.table = null;
    this.view = null;
  }

  private open(state: PublicTalkState): Table {
    const { code } = state;
    const table: Table = {
      code,
      previous: state,
      text: null,
      ready: false,
      steps: new OperationChain(),
    };
    void this.store.read(code).then(
      (text) => {
        table.text = text;
        table.ready = parseTalkMemory(text) !== null;
      },
      () => undefined,
    );
    return table;
  }

  private follow(state: PublicTalkState, view: TalkView): void {
    const table = this.table!;
    const { previous } = table;
    table.previous = state;
    if (!table.ready || !previous || publicTalkKey(previous) === publicTalkKey(state)) return;
    if (previous.phase !== state.phase) this.channel.clear();

    const now = Date.now();
    void table.steps
      .run(() => this.judge(table, previous, state, view, now))
      .catch(() => {
        this.silence(table);
      });
  }

  private async judge(
    table: Table,
    previous: PublicTalkState,
    state: PublicTalkState,
    { seats, lang, enabled, speed }: TalkView,
    now: number,
  ): Promise<void> {
    const memory = table.ready && table === this.table && parseTalkMemory(table.text);
    if (!memory) return;
    const pace = { now, speed: this.view?.speed ?? speed };
    const decision = tableTalk(previous, state, seats, lang, memory, pace);
    if (decision.memory === memory) return;

    const text = encodeTalkMemory(decision.memory);
    if (!(await this.store.commit(table.code, table.text, text))) return this.silence(table);
    table.text = text;

    const { said } = decision;
    const current = this.view;
    const timely =
      table === this.table &&
      this.foreground &&
      enabled &&
      current?.enabled &&
      current.lang === lang &&
      current.state !== null &&
      publicTalkKey(current.state) === publicTalkKey(state) &&
      Date.now() - now <= LATE_MS;
    if (said && timely) this.channel.say(said);
  }

  /**
   * Ends the talk at a table whose memory cannot be written, or is also written elsewhere, as in a
   * second browser tab: the lines would be repeated.
   */
  private silence(table: Table): void {
    table.ready = false;
    if (table === this.table) this.channel.clear();
  }
}
