import { BlockList, isIP, isIPv6 } from 'node:net';

/**
 * The proxies in front of this service. Only they are trusted to say from which address a request
 * comes.
 */
export class Proxies {
  private readonly known = new BlockList();

  /**
   * This machine is always trusted. `others` may hold addresses such as "10.0.0.2" and networks
   * such as "172.16.0.0/12".
   */
  constructor(others: readonly string[] = []) {
    for (const proxy of ['127.0.0.0/8', '::1', ...others]) {
      const [address = '', bits] = proxy.split('/');
      const kind = isIPv6(address) ? 'ipv6' : 'ipv4';
      try {
        if (bits) this.known.addSubnet(address, Number(bits), kind);
        else this.known.addAddress(address, kind);
      } catch {
        throw new Error(`PROXY names no address: ${proxy}`);
      }
    }
  }

  /**
   * Returns the address that a request comes from. Each proxy appends the address that it was asked
   * from to `forwarded`; whatever the phone itself has written there may be made up.
   */
  sender(address = '', forwarded = ''): string {
    const named = forwarded.split(',').map((one) => one.trim());
    let sender = address;
    while (this.isProxy(sender) && named.at(-1)) sender = named.pop()!;
    return networkOf(sender);
  }

  isProxy(address = ''): boolean {
    return isIP(address) > 0 && this.known.check(address, isIPv6(address) ? 'ipv6' : 'ipv4');
  }
}

/**
 * Shortens an IPv6 address to its first half, which the addresses of one home have in common. An
 * IPv4 address stays whole, even if it is written as IPv6.
 */
function networkOf(address: string): string {
  if (!isIPv6(address)) return address;
  if (/^::ffff:/i.test(address)) return address.slice('::ffff:'.length);
  const [start = [], end = []] = address.split('::').map((part) => part.split(':').filter(Boolean));
  const zeros = Array<string>(8 - start.length - end.length).fill('0');
  return [...start, ...zeros, ...end].slice(0, 4).join(':');
}
