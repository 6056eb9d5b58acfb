import '../../service/connect-timeout.js';

const { env } = process;

/**
 * Asks the running service for the number of the newest build that it announces to phones, and for
 * the app that opens its links, if there is one.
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
  return { build: latest.record.build, app: links.record?.[0]?.target };
}

/**
 * Compares the app that is about to be built with the one that phones have, as far as the running
 * service and the settings of the `last` release tell. Returns as `build` the newest number that
 * the service has announced, and as `doubt` why phones may not be able to use an app that is signed
 * with this certificate, or null.
 */
export async function compareWithPhones(fingerprint, last) {
  let silence = null;
  const { build = 0, app } = await askForApp().catch(({ message, cause }) => {
    silence = `No Lumora service answers at ${env.LUMORA_ORIGIN} (${cause?.code ?? message}).`;
    return {};
  });
  const doubt = app
    ? doubtAbout(app.package_name, app.sha256_cert_fingerprints, fingerprint)
    : doubtAbout(last.LUMORA_PACKAGE, [last.LUMORA_CERTIFICATE], fingerprint);
  return { build, doubt: doubt ?? silence };
}

function doubtAbout(name, certificates, fingerprint) {
  if (!name) return null;
  if (name !== env.LUMORA_PACKAGE) {
    return `Until now, your app was called ${name}: phones will take ${env.LUMORA_PACKAGE} for a second app.`;
  }
  if (!certificates.includes(fingerprint)) {
    return 'Until now, your app was signed with another key: phones that have it will refuse this one, and open invitations in the browser.';
  }
  return null;
}
