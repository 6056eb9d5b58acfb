import { BlockList, isIP, isIPv6 } from 'node:net';

/** Those who may say for whom they ask: the proxies that speak https for this service. */
export class Proxies {
  private readonly known = new BlockList();

  /** Besides this machine, addresses such as "10.0.0.2" and networks such as "172.16.0.0/12". */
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
   * From where somebody asks. Each proxy adds the address that it was asked from behind those that its
   * asker has named, or made up.
   */
  sender(address = '', forwarded = ''): string {
    const named = forwarded.split(',').map((one) => one.trim());
    let sender = address;
    while (this.isProxy(sender) && named.at(-1)) sender = named.pop()!;
    return networkOf(sender);
  }

  private isProxy(address: string): boolean {
    return isIP(address) > 0 && this.known.check(address, isIPv6(address) ? 'ipv6' : 'ipv4');
  }
}

/** Every home has 2^64 addresses of IPv6, which begin alike. */
function networkOf(address: string): string {
  if (!isIPv6(address)) return address;
  if (/^::ffff:/i.test(address)) return address.slice('::ffff:'.length);
  const [start = [], end = []] = address.split('::').map((part) => part.split(':').filter(Boolean));
  const zeros = Array<string>(8 - start.length - end.length).fill('0');
  return [...start, ...zeros, ...end].slice(0, 4).join(':');
}
