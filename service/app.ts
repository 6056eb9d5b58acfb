import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { cors } from 'hono/cors';

type ServiceOptions = {
  /** The folder of the app as built for the browser; the service hands it out. */
  site: string;
  /** Another address whose pages may ask this service: the app's own while it is developed. */
  allowOrigin?: string;
};

export function createService({ site, allowOrigin }: ServiceOptions): Hono {
  const service = new Hono();

  if (allowOrigin) service.use('/api/*', cors({ origin: allowOrigin }));

  service.all('/api/*', (context) => context.json({ error: 'not_found' }, 404));

  service.use(
    serveStatic({
      root: site,
      onFound: (path, context) => {
        // Built files carry a digest in their names; the page that names them must stay fresh.
        const lasting = path.includes('/_expo/') || path.includes('/assets/');
        context.header(
          'cache-control',
          lasting ? 'public, max-age=31536000, immutable' : 'no-cache',
        );
      },
    }),
  );
  // Links into the app, such as an invitation's, are addresses of the same page.
  service.get('*', serveStatic({ root: site, path: 'index.html' }));

  return service;
}
