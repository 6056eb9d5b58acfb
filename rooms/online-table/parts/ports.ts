import type { RequestHeaders, Transport } from '@/account/request';
import type { GameResult } from '@/contracts/results';
import type { RoomIdentity } from '@/contracts/table/identity';
import type { KeyValueStore } from '@/platform/key-value-store';
import type { TableSummary } from '@/rooms/active-tables/table-summary';
import type { DurableRoomConfig } from '@/rooms/durable/config';

/** What an online table needs from outside. */
export type OnlineTablePorts = {
  /** The rooms service that runs the tables; missing or null if the web service does so itself. */
  rooms?: DurableRoomConfig | null;
  /** The address of the web service; empty when the build has none. */
  endpoint: string;
  /** Tells the service who is asking. During a sign-in, waits until that is certain. */
  headers: () => Promise<RequestHeaders>;
  /** Returns the id of this phone, by which the web service recognises a guest of a gathering. */
  deviceId: () => Promise<string>;
  transport?: Transport;
  storage: () => Promise<KeyValueStore>;
  /**
   * Takes the chair that a gathering reserves for the player, and returns the table as the service
   * sent it, unchecked.
   */
  sit: (
    gatheringCode: string,
    code: string,
    seat: Pick<RoomIdentity, 'playerId' | 'token'>,
  ) => Promise<unknown>;
  /** Returns the online tables that this device remembers, including finished ones. */
  tables: () => readonly TableSummary[];
  /** Removes a table from those that this device remembers. */
  forgetTable: (code: string) => void;
  keepResult: (result: GameResult) => Promise<void>;
  uuid: () => string;
  now: () => number;
};
