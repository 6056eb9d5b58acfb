/**
 * Loads the code that connects to the rooms service, with its client library. A build without a
 * rooms service leaves both out.
 */
export const loadDurableRooms = () =>
  process.env.EXPO_PUBLIC_ROOMS
    ? import('./connect')
    : Promise.reject(new Error('This build has no rooms service'));
