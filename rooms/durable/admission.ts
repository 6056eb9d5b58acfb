import { z } from 'zod';

import { fetchJson, type RequestHeaders, type Transport } from '@/account/request';
import { serviceClock } from '@/account/service-clock';
import { failure } from '@/contracts/refusals';
import { apiError } from '@/rooms/requests/room-error';

const roomAdmission = z.object({ grant: z.string().min(1).max(4096), expiresAt: z.int() });

/** Admits one seat to the rooms service until the grant expires. */
export type RoomAdmission = z.infer<typeof roomAdmission>;

type Options = {
  /** The address of the web service. */
  endpoint: string;
  code: string;
  /** The secret that opens the seat. */
  token: string;
  headers: () => Promise<RequestHeaders>;
  signal?: AbortSignal;
  isCurrent: () => boolean;
  /** The service's time, by which the grant expires. */
  now?: () => number;
  transport?: Transport;
};

export async function requestRoomAdmission({
  endpoint,
  code,
  token,
  headers,
  signal,
  isCurrent,
  now = serviceClock.now,
  transport,
}: Options): Promise<RoomAdmission> {
  const check = () => {
    if (signal?.aborted || !isCurrent()) throw failure('identity_changed');
  };
  const path = `/api/play/rooms/${encodeURIComponent(code)}/admission`;
  const answer = await fetchJson(endpoint + path, {
    transport,
    guard: { check, signal },
    headers: async () => ({ ...(await headers()), 'x-player-token': token }),
  });
  if (!answer.ok) throw apiError(answer.body);
  const { data } = roomAdmission.safeParse(answer.body);
  if (!data || data.expiresAt <= now()) throw failure('unavailable');
  return data;
}
