import { BlockList, isIPv6 } from 'node:net';

/** Those who may say for whom they ask: the proxies that speak https for this service. */
export class Proxies {
  private readonly known = new BlockList();

  /** Besides this machine, addresses such as "10.0.0.2" and networks such as "172.16.0.0/12". */
  constructor(others: readonly string[] = []) {
    for (const proxy of ['127.0.0.0/8', '::1', ...others]) {
      const [address = '', bits] = proxy.split('/');
      const kind = isIPv6(address) ? 'ipv6' : 'ipv4';
      if (bits) this.known.addSubnet(address, Number(bits), kind);
      else this.known.addAddress(address, kind);
    }
  }

  /** A proxy adds the address that it was asked from behind those that its asker made up. */
  sender(address = '', forwarded = ''): string {
    const named = forwarded.split(',').at(-1)?.trim();
    const isProxy = () => this.known.check(address, isIPv6(address) ? 'ipv6' : 'ipv4');
    return named && isProxy() ? named : address;
  }
}
