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
  headers: () => Promise<RequestHeaders>;
  /** Returns the id of this phone, which the web service only gets when the player sits down. */
  deviceId: () => Promise<string>;
  transport?: Transport;
  storage: () => Promise<KeyValueStore>;
  /**
   * Takes the chair that a gathering keeps for this device, and returns the table as the service
   * sent it, unchecked.
   */
  sit: (
    gatheringCode: string,
    code: string,
    seat: Pick<RoomIdentity, 'playerId' | 'token'>,
  ) => Promise<unknown>;
  /** Returns the tables that the player can go back to, as far as this device remembers them. */
  tables: () => readonly TableSummary[];
  /** Drops a table from those that the player can go back to. */
  forgetTable: (code: string) => void;
  keepResult: (result: GameResult) => Promise<void>;
  uuid: () => string;
  now: () => number;
};
