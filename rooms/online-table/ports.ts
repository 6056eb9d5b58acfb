import type { RequestHeaders, Transport } from '@/account/request';
import type { GameResult } from '@/contracts/results';
import type { RoomIdentity } from '@/contracts/table/identity';
import type { KeyValueStore } from '@/platform/key-value-store';
import type { TableSummary } from '@/rooms/active-tables/table-summary';
import type { DurableRoomConfig } from '@/rooms/durable/config';

/** What an online table needs from outside. */
export type OnlineTablePorts = {
  /** Where tables are played, if the web service does not do it itself. */
  rooms?: DurableRoomConfig | null;
  /** The web service; empty when the build has none. */
  endpoint: string;
  headers: () => Promise<RequestHeaders>;
  /** Told to the web service by whoever sits down. */
  deviceId: () => Promise<string>;
  transport?: Transport;
  storage: () => Promise<KeyValueStore>;
  /** Takes the chair that a gathering keeps for this device, and gives the table as it came. */
  sit: (
    gatheringCode: string,
    code: string,
    seat: Pick<RoomIdentity, 'playerId' | 'token'>,
  ) => Promise<unknown>;
  /** Those that the player can go back to, as far as this device remembers. */
  tables: () => readonly TableSummary[];
  /** Drops a table from those that the player can go back to. */
  forgetTable: (code: string) => void;
  keepResult: (result: GameResult) => Promise<void>;
  uuid: () => string;
  now: () => number;
};
