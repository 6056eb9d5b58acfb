import { serve } from '@hono/node-server';

import { createService } from './app';

const port = Number(process.env.PORT ?? 8787);
const hostname = process.env.HOST ?? 'localhost';

const service = createService({ site: 'dist/web', allowOrigin: process.env.ALLOW_ORIGIN });

serve({ fetch: service.fetch, port, hostname }, () => {
  console.log(`Lumora is at http://${hostname}:${port}`);
});
