import { existsSync } from 'node:fs';

import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono, MiddlewareHandler } from 'hono';

/** Files whose names carry a digest of what is in them never change. */
const LASTING = /[.-][0-9a-f]{32}\./;

const onFound = (path: string, context: Context) =>
  context.header(
    'cache-control',
    LASTING.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
  );

/** Looks for the folder until it is there: the first build may still be on its way. */
function filesIn(root: string, path?: string): MiddlewareHandler {
  let handOut: MiddlewareHandler | undefined;
  return async (context, next) => {
    if (!handOut && existsSync(root)) {
      handOut = serveStatic({ root, path, onFound, precompressed: true });
    }
    return handOut ? handOut(context, next) : next();
  };
}

/** Hands out the app as built for the browser. */
export function handOutSite(service: Hono, root: string): void {
  service.get('*', filesIn(root));
  // A page from before an update asks for files that are gone: it must not get a page instead.
  for (const files of ['/_expo/*', '/assets/*', '/.well-known/*'])
    service.get(files, (context) => context.notFound());
  // Links into the app, such as an invitation's, are addresses of the same page.
  service.get('*', filesIn(root, 'index.html'));
}
