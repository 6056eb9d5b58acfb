import type { Locale } from '@/contracts/locales';

import { moveFocus } from './kept-focus';

const NAMES: Partial<Record<Locale, string>> = { ar: 'نوفرة' };

let watch: MutationObserver | undefined;

/**
 * Gives the page the language and the name of the screen that shows. With `focus` the keyboard and
 * the screen reader go on from the top of that screen.
 */
export function namePage(lang: Locale, focus: boolean): void {
  const app = NAMES[lang] ?? 'Lumora';
  document.documentElement.lang = lang;
  document.title = app;
  watch?.disconnect();

  const lead = () => {
    const heading = firstHeading();
    if (!heading) return;
    watch?.disconnect();
    document.title = `${heading.textContent} · ${app}`;
    if (focus && !document.activeElement?.closest('input, textarea, [aria-modal="true"]')) {
      heading.tabIndex = -1;
      // Nothing can be done with it that a ring would point at.
      heading.style.outline = 'none';
      moveFocus(heading);
    }
  };
  // Some screens read what they show first.
  watch = new MutationObserver(lead);
  watch.observe(document.body, { childList: true, subtree: true });
  lead();
}

/** The addresses of scripts that did not come, or were no script, as a login page is none. */
const missing = new Set<string>();

/** Remembers them from now on. */
export function watchScripts(): void {
  const note = ({ target, error, filename }: Partial<ErrorEvent>) => {
    if (target instanceof HTMLScriptElement) missing.add(target.src);
    else if (error instanceof SyntaxError && filename) missing.add(filename);
  };
  window.addEventListener('error', note, true);
}

/**
 * Loads the page again if the service hands out another version of the app by now, or a script that
 * was missing.
 */
export async function reloadIfOutdated(): Promise<boolean> {
  const renewed = (await isOutdated()) || (await isMended());
  if (renewed) window.location.reload();
  return renewed;
}

const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
/** This page came of being loaded anew, and has not shown yet what fails in it. */
let isSecondTry = visit?.type === 'reload';
/** Whatever is missing later is so for another reason, as an update of the service. */
const SECOND_TRY_MS = 10 * 60_000;

/**
 * The same without being asked, where code is missing. If that has not helped, the page says so, and
 * waits for its user to try again.
 */
export async function reloadOnceIfOutdated(): Promise<boolean> {
  if (!isSecondTry || performance.now() > SECOND_TRY_MS) return reloadIfOutdated();
  isSecondTry = false;
  return false;
}

async function isOutdated(): Promise<boolean> {
  const answer = await fetch('/', { cache: 'no-store' }).catch(() => null);
  const page = answer?.ok ? await answer.text() : '';
  // Otherwise something else answers in the service's place.
  if (!page.includes('id="root"')) return false;
  // The head holds what is being fetched at the moment, which no page names.
  const scripts = Array.from(document.body.querySelectorAll<HTMLScriptElement>('script[src]'));
  return !scripts.every(({ src }) => page.includes(new URL(src).pathname));
}

/** Fetches what was missing past the browser's cache, which may have kept the wrong answer. */
async function isMended(): Promise<boolean> {
  const fetched = await Promise.all(
    Array.from(missing, async (src) => {
      const answer = await fetch(src, { cache: 'reload' }).catch(() => null);
      return answer?.ok === true && /script/.test(answer.headers.get('content-type') ?? '');
    }),
  );
  return fetched.includes(true);
}

/** Only some browsers know that their user wants to save data. */
const savesData = () =>
  (navigator as { connection?: { saveData?: boolean } }).connection?.saveData === true;

/** Has the browser fetch pictures while it has nothing else to do, for games without a line. */
export async function fetchPictures(): Promise<void> {
  if (savesData() || document.querySelector('link[rel="prefetch"]')) return;
  const pictures: string[] = await (await fetch('/pictures.json')).json();
  const links = pictures.map((href) =>
    Object.assign(document.createElement('link'), { rel: 'prefetch', as: 'image', href }),
  );
  document.head.append(...links);
}

function firstHeading(): HTMLElement | undefined {
  const headings = document.querySelectorAll<HTMLElement>(
    '#root :is(h1, h2, h3, [role="heading"])',
  );
  return Array.from(headings).find(({ textContent }) => textContent.trim() !== '');
}
