import '../../service/slow-connections.js';

const { env } = process;

/**
 * Asks the running service which app opens its links. Returns its name and its certificates, or
 * undefined if the service has no app yet.
 */
async function askForApp() {
  const options = { signal: AbortSignal.timeout(10_000), redirect: 'manual' };
  const [latest, links] = await Promise.all(
    ['/download/lumora-android-test.json', '/.well-known/assetlinks.json'].map(async (path) => {
      const answer = await fetch(new URL(path, env.LUMORA_ORIGIN), options);
      return { status: answer.status, record: await answer.json().catch(() => null) };
    }),
  );
  // Another website, or a proxy whose service is down.
  if (!latest.record?.version) throw new Error(`HTTP ${latest.status}`);
  const app = links.record?.[0]?.target;
  return app && { name: app.package_name, certificates: app.sha256_cert_fingerprints };
}

/**
 * Returns why phones may not be able to use an app that is built with the present settings and
 * signed with this certificate; null if nothing speaks against it. `last` holds the settings of the
 * release before.
 */
export async function findDoubt(fingerprint, last) {
  let silence = null;
  const asked = await askForApp().catch(({ message, cause }) => {
    silence = `No Lumora service answers at ${env.LUMORA_ORIGIN} (${cause?.code ?? message}).`;
  });
  const { name, certificates } = asked ?? {
    name: last.LUMORA_PACKAGE,
    certificates: [last.LUMORA_CERTIFICATE],
  };
  if (!name) return silence;
  if (name !== env.LUMORA_PACKAGE) {
    return `Until now, your app was called ${name}: phones will take ${env.LUMORA_PACKAGE} for a second app.`;
  }
  if (!certificates.includes(fingerprint)) {
    return 'Until now, your app was signed with another key: phones that have it will refuse this one, and open invitations in the browser.';
  }
  return silence;
}
