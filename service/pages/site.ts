import { join, resolve } from 'node:path';

import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono } from 'hono';

/** Files whose names carry a digest of what is in them never change. */
const LASTING = /[.-][0-9a-f]{32}\./;

const onFound = (path: string, context: Context) =>
  context.header(
    'cache-control',
    LASTING.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
  );

/** Hands out the app as built for the browser. */
export function handOutSite(service: Hono, root: string): void {
  const options = { onFound, precompressed: true };
  // Given as its root, a folder would have to be there already: the first build may still be on its way.
  const rewriteRequestPath = (path: string) => resolve(root) + path;
  service.get('*', serveStatic({ ...options, root: '/', rewriteRequestPath }));
  // A page from before an update asks for files that are gone: it must not get a page instead.
  for (const files of ['/_expo/*', '/assets/*', '/.well-known/*'])
    service.get(files, (context) => context.notFound());
  // Links into the app, such as an invitation's, are addresses of the same page.
  service.get('*', serveStatic({ ...options, path: join(root, 'index.html') }));
}
