/** Where tables are played when the web service does not run them itself. */
export type DurableRoomConfig = {
  /** The address of the rooms service. */
  httpUrl: string;
  /** Every seat is admitted by the web service first, which also seats accounts. */
  grants?: boolean;
  /** Opens a rooms service that seats people by itself. */
  authorization?: string;
};

/** None in a build without the setting: then the web service runs all tables. */
export function durableRoomConfig(): DurableRoomConfig | null {
  const httpUrl = process.env.EXPO_PUBLIC_ROOMS;
  if (!httpUrl) return null;
  const authorization = process.env.EXPO_PUBLIC_ROOMS_KEY;
  return authorization ? { httpUrl, authorization } : { httpUrl, grants: true };
}

/** Whether a request goes to the rooms service. With grants, people sit down at the web service. */
export const usesDurableRoom = (
  config: DurableRoomConfig | null,
  method: string,
  forGathering = false,
): boolean =>
  config !== null && !forGathering && (!config.grants || method === 'GET' || method === 'PATCH');
