import './connect-timeout.js';

import { DISK_IS_FULL } from './log';

/**
 * Lets the process go on after its terminal, or the program that keeps its log, has ended. Without
 * a listener, the next line that it prints would end it.
 */
export function ignoreClosedOutput(): void {
  for (const output of [process.stdout, process.stderr]) output.on('error', () => undefined);
}

/** Ends a service that cannot start, and says why in one line. */
export function exitWithError(name: string, error: unknown): never {
  console.error(`${name} cannot start. ${reasonOf(error as Failure)}`);
  process.exit(1);
}

type Failure = NodeJS.ErrnoException & { port?: number; address?: string; hostname?: string };

function reasonOf(failure: Failure): string {
  const { code, port, address, hostname, path } = failure;
  switch (code) {
    case 'EADDRINUSE':
      return `Port ${port} is in use.`;
    case 'EADDRNOTAVAIL':
    case 'ENOTFOUND':
      return `HOST is no address of this machine: ${address ?? hostname}`;
    case 'EISDIR':
      return `DATA names a folder, and no file in it: ${path}`;
    case 'ENOSPC':
    case 'SQLITE_FULL':
      return DISK_IS_FULL;
    case 'EACCES':
    case 'EPERM':
    case 'EROFS':
      return `The user who runs it may not ${path ? `read and write ${path}` : `use port ${port}`}.`;
    default:
      return messageOf(failure);
  }
}

/**
 * Tells what has failed. For `fetch`, only the cause says so. Node.js gives no message, only a code,
 * if a name has several addresses and none of them answers.
 */
export const messageOf = ({ message, code, cause }: NodeJS.ErrnoException): string =>
  cause ? messageOf(cause as Error) : message || String(code);

/** The environment's settings, without the empty ones. */
export const env: Partial<Record<string, string>> = Object.fromEntries(
  Object.entries(process.env).filter(([, value]) => value),
);

/** Returns the port from the settings, or the usual one if none is set. */
export function portFrom(setting: string | undefined, usual: number): number {
  const port = Number(setting ?? usual);
  if (Number.isInteger(port) && port >= 0 && port < 65_536) return port;
  throw new Error(`PORT is no port: ${setting}`);
}

/** Returns a web address from the settings, if it is set. */
export function addressFrom(name: string): string | undefined {
  const address = env[name];
  if (!address || (/^https?:/.test(address) && URL.canParse(address))) return address;
  throw new Error(`${name} is no web address: ${address}`);
}

/**
 * How long a request may take to arrive. If it takes longer, its sender has probably lost the
 * connection or is attacking the service.
 */
export const REQUEST_MS = 60_000;

/** Splits a setting into its items, which are separated by commas or blanks. */
export const listFrom = (setting = ''): string[] => setting.split(/[\s,]+/).filter(Boolean);

/** How long running requests may still take after the service was told to stop. */
export const STOP_GRACE_MS = 5000;

/**
 * Calls `stop` at the first signal only. Closing terminals and npm send a second one, which must
 * not interrupt what the first has begun.
 */
export function onStopSignal(stop: () => void): void {
  let told = false;
  const listen = () => {
    if (!told) stop();
    told = true;
  };
  for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP'] as const) process.on(signal, listen);
}
