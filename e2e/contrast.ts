import { type CDPSession, expect, type Page } from '@playwright/test';
import sharp from 'sharp';

type Word = {
  text: string;
  size: number;
  left: number;
  top: number;
  right: number;
  bottom: number;
};

/**
 * Returns the visible words that have to be readable, with their positions: those of the page, or
 * of the dialog on top of it. Runs in the page.
 */
function wordsShown(): Word[] {
  const dialogs = document.querySelectorAll('[role="dialog"]');
  const part = dialogs[dialogs.length - 1] ?? document.body;
  // Controls may be faint while they are disabled.
  const off = (element: Element) => element.closest('[aria-disabled="true"], :disabled');
  /** Whether the text can be seen in all containers that scroll or clip it. */
  const isWhole = (element: Element, { top, bottom, left, right }: DOMRect) => {
    const middle = (top + bottom) / 2;
    for (let box = element.parentElement; box; box = box.parentElement) {
      if (getComputedStyle(box).overflowX === 'visible') continue;
      const edge = box.getBoundingClientRect();
      if (middle < edge.top + 8 || middle > edge.bottom - 8) return false;
      if (left < edge.left || right > edge.right) return false;
    }
    return true;
  };
  /** Whether other text lies above this one, as the contracts may lie above a seat's numbers. */
  const isCovered = (element: Element, { top, bottom, left, right }: DOMRect) => {
    let over = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
    if (!over || over.contains(element) || element.contains(over)) return false;
    while (!over.parentElement!.contains(element)) over = over.parentElement!;
    let own = element;
    while (own.parentElement !== over.parentElement) own = own.parentElement!;
    const [above, below] = [over, own].map((box) => Number(getComputedStyle(box).zIndex) || 0);
    const isLater = own.compareDocumentPosition(over) & Node.DOCUMENT_POSITION_FOLLOWING;
    return over.textContent !== '' && (above === below ? isLater > 0 : above > below);
  };
  const found: Word[] = [];
  const keep = (text: string, element: Element, box: DOMRect) => {
    const { fontSize, fontFamily } = getComputedStyle(element);
    const size = parseFloat(fontSize);
    const bold = /bold/i.test(fontFamily) ? 14 / 18 : 1;
    const shrunk = element.getBoundingClientRect().width / (element as HTMLElement).offsetWidth;
    // On a miniature card, words are part of the picture and need not be readable.
    if (size * shrunk < 7 || !isWhole(element, box) || isCovered(element, box)) return;
    const { left, top, right, bottom } = box;
    found.push({ text, size: size / bold, left, top, right, bottom });
  };

  const texts = document.createTreeWalker(part, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const element = node.parentElement!;
    // A watermark is a pattern that need not be readable.
    if (off(element) || element.closest('style, script, [data-testid="watermark"]')) continue;
    for (const word of node.data.matchAll(/[\p{L}\p{N}][^\s]*/gu)) {
      const letters = document.createRange();
      letters.setStart(node, word.index);
      letters.setEnd(node, word.index + word[0].length);
      for (const box of Array.from(letters.getClientRects())) keep(word[0], element, box);
    }
  }
  for (const field of Array.from(part.querySelectorAll('input, textarea'))) {
    const { value, placeholder } = field as HTMLInputElement;
    const text = value || placeholder;
    if (text && !off(field)) keep(text, field, field.getBoundingClientRect());
  }
  return found;
}

const WITHOUT_LETTERS = `*, *::placeholder {
  color: transparent !important; -webkit-text-fill-color: transparent !important;
  caret-color: transparent !important; transition: none !important;
}`;

/**
 * Takes a screenshot. Some tests need dozens of them, and Playwright's own function is far slower.
 */
async function picture(browser: CDPSession) {
  const { data: png } = await browser.send('Page.captureScreenshot', { optimizeForSpeed: true });
  const pixels = sharp(Buffer.from(png, 'base64')).removeAlpha().raw();
  const { data, info } = await pixels.toBuffer({ resolveWithObject: true });
  return { data, ...info };
}

const linear = Array.from({ length: 256 }, (_, value) => {
  const share = value / 255;
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
});

/**
 * Returns the words with too little contrast to what is drawn behind them: less than 4.5 to 1, or 3
 * to 1 for large letters. The background is measured on the page with its letters made transparent.
 */
async function faintWords(page: Page, browser: CDPSession): Promise<string[]> {
  const words = await page.evaluate(wordsShown);
  const before = await picture(browser);
  const style = await page.addStyleTag({ content: WITHOUT_LETTERS });
  const ground = await picture(browser);
  await style.evaluate((element) => element.parentNode!.removeChild(element));
  const after = await picture(browser);
  const scale = before.width / page.viewportSize()!.width;

  const light = ({ data }: typeof before, at: number) =>
    0.2126 * linear[data[at]!]! + 0.7152 * linear[data[at + 1]!]! + 0.0722 * linear[data[at + 2]!]!;
  const differ = (one: typeof before, other: typeof before, at: number) =>
    [0, 1, 2].some((part) => Math.abs(one.data[at + part]! - other.data[at + part]!) > 2);

  const faint = words.flatMap(({ text, size, left, top, right, bottom }) => {
    const contrasts: number[] = [];
    for (let y = Math.ceil(top * scale); y < Math.floor(bottom * scale); y += 1) {
      for (let x = Math.ceil(left * scale); x < Math.floor(right * scale); x += 1) {
        const at = (y * before.width + x) * 3;
        // Skips pixels without letters, and those that change because something on the page moves.
        if (!differ(before, ground, at) || differ(before, after, at)) continue;
        const [dark, bright] = [light(before, at), light(ground, at)].sort((a, b) => a - b);
        contrasts.push((bright! + 0.05) / (dark! + 0.05));
      }
    }
    // Takes one of the highest contrasts: at the edges of letters, their colour is mixed with the
    // background.
    const contrast = contrasts.sort((a, b) => b - a)[Math.floor(contrasts.length / 20)];
    const least = size >= 24 ? 3 : 4.5;
    // Slightly less is allowed, for rounded colours and thin strokes.
    return contrast !== undefined && contrast < least - 0.1
      ? [`${contrast.toFixed(1)} of ${least}: ${text}`]
      : [];
  });
  return [...new Set(faint)];
}

/** Expects the visible words to be readable on what is drawn behind them. */
export async function expectContrast(page: Page) {
  const browser = await page.context().newCDPSession(page);
  let faint = await faintWords(page, browser);
  // Looks again for a few seconds: text that is fading in, or lies under a message that soon
  // disappears, is faint only for a moment.
  for (let look = 1; faint.length > 0 && look < 8; look += 1) {
    await page.waitForTimeout(800);
    const now = await faintWords(page, browser);
    faint = faint.filter((word) => now.includes(word));
  }
  await browser.detach();
  expect.soft(faint).toEqual([]);
}
