/** The way to the rooms service, with its client. A build without a rooms service leaves it out. */
export const loadDurableRooms = () =>
  process.env.EXPO_PUBLIC_ROOMS
    ? import('./connect')
    : Promise.reject(new Error('This build has no rooms service'));
