import type { Locale } from '@/contracts/locales';

import { moveFocus } from './kept-focus';
import type { NewestPage } from './page';

const NAMES: Partial<Record<Locale, string>> = { ar: 'نوفرة' };

let watch: MutationObserver | undefined;

/**
 * Gives the page the language and the title of the current screen. With `focus`, the keyboard and
 * the screen reader continue at the top of that screen, unless they are in a text field or a
 * dialog.
 */
export function namePage(lang: Locale, focus: boolean): void {
  const app = NAMES[lang] ?? 'Lumora';
  document.documentElement.lang = lang;
  document.title = app;
  document.querySelector('meta[name="apple-mobile-web-app-title"]')?.setAttribute('content', app);
  watch?.disconnect();

  const lead = () => {
    const heading = firstHeading();
    if (!heading) return;
    watch?.disconnect();
    document.title = `${heading.textContent} · ${app}`;
    if (focus && !document.activeElement?.closest('input, textarea, [aria-modal="true"]')) {
      heading.tabIndex = -1;
      moveFocus(heading);
    }
  };
  // Some screens load data before they show their heading.
  watch = new MutationObserver(lead);
  watch.observe(document.body, { childList: true, subtree: true });
  lead();
}

/**
 * The addresses of scripts that could not be loaded, or whose answer was not a script but, for
 * example, a login page.
 */
const missing = new Set<string>();

/** Starts to record missing scripts. */
export function watchScripts(): void {
  const note = ({ target, error, filename }: Partial<ErrorEvent>) => {
    if (target instanceof HTMLScriptElement) missing.add(target.src);
    else if (error instanceof SyntaxError && filename) missing.add(filename);
  };
  window.addEventListener('error', note, true);
}

/**
 * Loads the page again if the service now has another version of the app, or if a missing script
 * can be loaded now. Returns whether it does.
 */
async function reloadIfOutdated(): Promise<boolean> {
  const renewed = (await fetchNewestPage())?.isOther || (await isMended());
  if (renewed) window.location.reload();
  return renewed;
}

const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
/** Whether the page has been reloaded, and no missing code has been found in it yet. */
let isSecondTry = visit?.type === 'reload';
/**
 * How long after a reload missing code counts as the same problem. Later it probably has another
 * cause, such as an update of the service.
 */
const SECOND_TRY_MS = 10 * 60_000;

/**
 * Like `reloadIfOutdated`, for a page that finds code missing. If a recent reload has not helped,
 * it returns false once: the page then shows the problem and waits for the user to try again.
 */
export async function reloadOnceIfOutdated(): Promise<boolean> {
  if (!isSecondTry || performance.now() > SECOND_TRY_MS) return reloadIfOutdated();
  isSecondTry = false;
  return false;
}

/** Returns what `npm start` has written into a page about its build. */
const releaseIn = (page: Document): unknown =>
  JSON.parse(page.getElementById('release')?.textContent ?? 'null');

/** Returns how the page that the browser shows announces itself; null during development. */
export const loadedRelease = (): unknown => releaseIn(document);

/** Begins the address of each script of the app, but not of those that belong to others. */
const OWN_SCRIPTS = '/_expo/';

/** Asks the service for its page. Returns null if it does not answer. */
export async function fetchNewestPage(signal?: AbortSignal): Promise<NewestPage | null> {
  const page = await fetch('/', { cache: 'no-store', signal })
    .then((answer) => (answer.ok ? answer.text() : ''))
    .catch(() => '');
  // Without this, something else has answered in place of the service, such as a login page.
  if (!page.includes(OWN_SCRIPTS)) return null;
  // Leaves out what a browser's extension has added. Only looks at scripts in the body: the head
  // also holds those that are being loaded, which no page lists.
  const own = `script[src^="${OWN_SCRIPTS}"]`;
  const scripts = Array.from(document.body.querySelectorAll<HTMLScriptElement>(own));
  return {
    isOther: !scripts.every(({ src }) => page.includes(new URL(src).pathname)),
    release: releaseIn(new DOMParser().parseFromString(page, 'text/html')),
  };
}

/**
 * Loads the missing scripts again without the browser's cache, which may have stored the wrong
 * answer.
 */
async function isMended(): Promise<boolean> {
  const fetched = await Promise.all(
    Array.from(missing, async (src) => {
      const answer = await fetch(src, { cache: 'reload' }).catch(() => null);
      return answer?.ok === true && /script/.test(answer.headers.get('content-type') ?? '');
    }),
  );
  return fetched.includes(true);
}

/** Only some browsers tell whether their user wants to save data. */
const savesData = () =>
  (navigator as { connection?: { saveData?: boolean } }).connection?.saveData === true;

/** Leaves the processor and the connection to the first taps. */
const PICTURES_WAIT_MS = 5000;
/** With no time between the pictures, a slow phone stands still for half a second. */
const BETWEEN_PICTURES_MS = 20;

let picturesAsked = false;

/**
 * Lets the browser load all pictures after a while, so that games also work without a connection.
 * They are loaded only once. Returns a function that calls it off if they have not been asked for
 * yet.
 */
export function prefetchPictures(): () => void {
  const timer = setTimeout(async () => {
    if (picturesAsked || savesData()) return;
    picturesAsked = true;
    const online = nextOnline();
    try {
      const pictures: string[] = await (await fetch('/pictures.json')).json();
      pictures.forEach((address, index) =>
        setTimeout(() => loadPicture(address), index * BETWEEN_PICTURES_MS),
      );
    } catch {
      picturesAsked = false;
      void online.then(prefetchPictures);
    }
  }, PICTURES_WAIT_MS);
  return () => clearTimeout(timer);
}

function loadPicture(address: string) {
  // Safari ignores `<link rel="prefetch">`.
  const picture = new Image();
  // Lets what the user is looking at load first.
  picture.fetchPriority = 'low';
  const online = nextOnline();
  picture.onerror = () => online.then(() => loadPicture(address));
  picture.src = address;
}

/**
 * Resolves when the browser is next told that it has a connection again. Called before a request,
 * because the request may fail only after that.
 */
const nextOnline = () =>
  new Promise((resolve) => window.addEventListener('online', resolve, { once: true }));

function firstHeading(): HTMLElement | undefined {
  const headings = document.querySelectorAll<HTMLElement>(
    '#root :is(h1, h2, h3, [role="heading"])',
  );
  return Array.from(headings).find(({ textContent }) => textContent.trim() !== '');
}
