import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { serveStatic } from '@hono/node-server/serve-static';
import type { Context, Hono, MiddlewareHandler } from 'hono';

import { originOf, send } from '@/service/http';

import { withPreview } from './preview';

/**
 * Files with a digest of their content in the name never change, so browsers may keep them for
 * good.
 */
const HASHED_FILE = /[.-][0-9a-f]{32}\./;

function onFound(path: string, context: Context) {
  const forGood = 'public, max-age=31536000, immutable';
  context.header('cache-control', HASHED_FILE.test(path) ? forGood : 'no-cache');
  // By this type, a phone knows that it can install the file.
  if (path.endsWith('.apk')) {
    context.header('content-type', 'application/vnd.android.package-archive');
  }
}

/**
 * Hands out the files of a folder as soon as it exists: the first build may still be running when
 * the service starts.
 */
export function filesIn(root: string): MiddlewareHandler {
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
    // A search engine would list invitations with their guests. A ban in robots.txt would also stop
    // the previews in chats.
    if (context.req.path !== '/') context.header('x-robots-tag', 'noindex');
    return send(context, withPreview(page, originOf(context)), 'text/html; charset=utf-8');
  };
  for (const address of ['/', '/index.html']) service.get(address, showPage);
  service.get('*', filesIn(root));
  // A page from before an update may ask for files that are gone. It must not get the app's page in
  // their place.
  for (const files of ['/_expo/*', '/assets/*', '/.well-known/*'])
    service.get(files, (context) => context.notFound());
  // Answers every other address with the app's page, because links into the app, such as
  // invitations, lead there.
  service.get('*', showPage);
}
