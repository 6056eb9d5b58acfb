import type { Hono } from 'hono';

import type { Publisher } from './pages';

/**
 * Tells Android which app may open links to this service. Without this, a tapped invitation opens
 * in the browser.
 */
export function serveAppLinks(service: Hono, { androidPackage, certificates }: Publisher): void {
  service.get('/.well-known/assetlinks.json', (context) =>
    androidPackage && certificates?.length
      ? context.json([
          {
            relation: ['delegate_permission/common.handle_all_urls'],
            target: {
              namespace: 'android_app',
              package_name: androidPackage,
              sha256_cert_fingerprints: certificates,
            },
          },
        ])
      : context.notFound(),
  );
}
