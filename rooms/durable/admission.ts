import { z } from 'zod';

import { exchange, type Exchange, type RequestHeaders } from '@/account/request';

import { apiError } from '../room-error';

const roomAdmission = z.object({ grant: z.string().min(1).max(4096), expiresAt: z.int() });

/** Lets one seat into the rooms service, for a moment. */
export type RoomAdmission = z.infer<typeof roomAdmission>;

type Options = Pick<Exchange, 'signal' | 'transport'> & {
  /** The web service. */
  endpoint: string;
  code: string;
  /** Opens the seat. */
  token: string;
  headers: () => Promise<RequestHeaders>;
  isCurrent: () => boolean;
  now?: () => number;
};

export async function requestRoomAdmission({
  endpoint,
  code,
  token,
  headers,
  isCurrent,
  now = Date.now,
  ...options
}: Options): Promise<RoomAdmission> {
  const ensureCurrent = () => {
    if (options.signal?.aborted || !isCurrent()) throw new Error('identity_changed');
  };
  const path = `/api/play/rooms/${encodeURIComponent(code)}/admission`;
  const answer = await exchange(endpoint + path, {
    ...options,
    ensureCurrent,
    headers: async () => ({ ...(await headers()), 'x-player-token': token }),
  }).catch((error: unknown) => {
    ensureCurrent();
    throw error;
  });
  if (!answer.ok) throw apiError(answer.body);
  const { data } = roomAdmission.safeParse(answer.body);
  if (!data || data.expiresAt <= now()) throw new Error('unavailable');
  return data;
}
