/** How to reach the rooms service, which runs tables in place of the web service. */
export type DurableRoomConfig = {
  httpUrl: string;
  /** Whether the web service has to admit each seat first. Only then can accounts hold seats. */
  grants?: boolean;
  /** The key to a rooms service that admits players by itself. */
  authorization?: string;
};

/** Returns null in a build without a rooms service: the web service then runs all tables. */
export function durableRoomConfig(): DurableRoomConfig | null {
  const httpUrl = process.env.EXPO_PUBLIC_ROOMS;
  if (!httpUrl) return null;
  const authorization = process.env.EXPO_PUBLIC_ROOMS_KEY;
  return authorization ? { httpUrl, authorization } : { httpUrl, grants: true };
}

/**
 * Whether a request goes to the rooms service. With `grants`, it only shows tables and takes
 * actions: players open and join tables at the web service.
 */
export const usesDurableRoom = (
  config: DurableRoomConfig | null,
  method: string,
  forGathering = false,
): boolean =>
  config !== null && !forGathering && (!config.grants || method === 'GET' || method === 'PATCH');
