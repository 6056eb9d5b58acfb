/** Ends a service that cannot start, with one line for whoever runs it. */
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
    case 'EACCES':
    case 'EPERM':
    case 'EROFS':
      return `The user who runs it may not ${path ? `read and write ${path}` : `use port ${port}`}.`;
    default:
      return messageOf(failure);
  }
}

/** Node.js says nothing but the code where a name has several addresses and none of them answers. */
export const messageOf = ({ message, code }: NodeJS.ErrnoException): string =>
  message || String(code);

/** What whoever runs the service has set; a setting without a value is none. */
export const env: Partial<Record<string, string>> = Object.fromEntries(
  Object.entries(process.env).filter(([, value]) => value),
);

/** The port that was set; none is the usual one. */
export function portFrom(setting: string | undefined, usual: number): number {
  const port = Number(setting ?? usual);
  if (Number.isInteger(port) && port >= 0 && port < 65_536) return port;
  throw new Error(`PORT is no port: ${setting}`);
}

/** So long may a request take to arrive; after that, whoever sends it has gone or means harm. */
export const REQUEST_MS = 60_000;

/** What a setting names, whether with commas or without. */
export const listFrom = (setting = ''): string[] => setting.split(/[\s,]+/).filter(Boolean);

/** So long what is on its way may take after a service was told to stop. */
export const STOP_GRACE_MS = 5000;

/** A closing terminal says it twice, and so does npm: the second time must not end what has begun. */
export function onStopSignal(stop: () => void): void {
  let told = false;
  const listen = () => {
    if (!told) stop();
    told = true;
  };
  for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP'] as const) process.on(signal, listen);
}
