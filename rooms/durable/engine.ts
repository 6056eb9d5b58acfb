/** The rooms service's own client. A build without a rooms service leaves it out. */
export const loadEngine = () =>
  process.env.EXPO_PUBLIC_ROOMS
    ? import('@colyseus/sdk')
    : Promise.reject(new Error('This build has no rooms service'));
