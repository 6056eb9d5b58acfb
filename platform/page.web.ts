import type { Locale } from '@/contracts/locales';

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
      heading.focus({ preventScroll: true });
    }
  };
  // Some screens read what they show first.
  watch = new MutationObserver(lead);
  watch.observe(document.body, { childList: true, subtree: true });
  lead();
}

/** Loads the page again if the service hands out another version of the app by now. */
export async function renewPage(): Promise<boolean> {
  const answer = await fetch('/', { cache: 'no-store' }).catch(() => null);
  if (!answer?.ok) return false;
  const page = await answer.text();
  // The head holds what is being fetched at the moment, which no page names.
  const scripts = Array.from(document.body.querySelectorAll<HTMLScriptElement>('script[src]'));
  if (scripts.every(({ src }) => page.includes(new URL(src).pathname))) return false;
  window.location.reload();
  return true;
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
