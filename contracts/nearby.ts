const LOOPBACK = ['localhost', '127.0.0.1', '[::1]'];
const HOME_NETWORK = /^(10\.\d+|192\.168|172\.(1[6-9]|2\d|3[01]))\.\d+\.\d+$/;

export const isThisMachine = (hostname: string): boolean => LOOPBACK.includes(hostname);

/** Whether a host is this machine or one on the home network. */
export const isNearby = (hostname: string): boolean =>
  isThisMachine(hostname) || HOME_NETWORK.test(hostname);
