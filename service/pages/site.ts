import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono, MiddlewareHandler } from 'hono';

import { originOf, send } from '@/service/http';

import { withPreview } from './preview';

/** Files whose names carry a digest of what is in them never change. */
const LASTING = /[.-][0-9a-f]{32}\./;

const onFound = (path: string, context: Context) =>
  context.header(
    'cache-control',
    LASTING.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
  );

/** Looks for the folder until it is there: the first build may still be on its way. */
function filesIn(root: string): MiddlewareHandler {
  let handOut: MiddlewareHandler | undefined;
  return async (context, next) => {
    if (!handOut && existsSync(root)) {
      handOut = serveStatic({ root, onFound, precompressed: true });
    }
    return handOut ? handOut(context, next) : next();
  };
}

/** Hands out the app as built for the browser. */
export function serveApp(service: Hono, root: string): void {
  const showPage: MiddlewareHandler = async (context, next) => {
    const page = await readFile(join(root, 'index.html'), 'utf8').catch(() => null);
    if (page === null) return next();
    context.header('cache-control', 'no-cache');
    return send(context, withPreview(page, originOf(context)), 'text/html; charset=utf-8');
  };
  for (const address of ['/', '/index.html']) service.get(address, showPage);
  service.get('*', filesIn(root));
  // A page from before an update asks for files that are gone: it must not get a page instead.
  for (const files of ['/_expo/*', '/assets/*', '/.well-known/*'])
    service.get(files, (context) => context.notFound());
  // Links into the app, such as an invitation's, are addresses of the same page.
  service.get('*', showPage);
}
