/**
 * Returns where to connect: at the address from a ticket, unless that is not encrypted although the
 * app asks the web service by https. Then a proxy has hidden from the service how it is asked, and
 * the app connects to the origin that it knows.
 */
export const liveAddress = (ticketed: string, webOrigin: string): string =>
  webOrigin.startsWith('https:')
    ? ticketed.replace(/^ws:\/\/[^/]*/, webOrigin.replace('https:', 'wss:'))
    : ticketed;
