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

/** Where the words of the page, or of the dialog over it, stand; runs in the page. */
function wordsShown(): Word[] {
  const dialogs = document.querySelectorAll('[role="dialog"]');
  const part = dialogs[dialogs.length - 1] ?? document.body;
  // What can't be used now may stand back, as long as it can't.
  const off = (element: Element) => element.closest('[aria-disabled="true"], :disabled');
  /** What scrolls or is cut off shows only in part. */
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
  /** Under other words, like a seat's figures while the contracts lie over them. */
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
    // On a card in miniature, words are a part of the picture.
    if (size * shrunk < 7 || !isWhole(element, box) || isCovered(element, box)) return;
    const { left, top, right, bottom } = box;
    found.push({ text, size: size / bold, left, top, right, bottom });
  };

  const texts = document.createTreeWalker(part, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const element = node.parentElement!;
    // A watermark is a pattern, not a text.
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

/** What the browser shows. A page has dozens of these taken: the runner's own are far slower. */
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
 * The words that stand out too little from what is drawn behind them: 4.5 to 1 is the least, and
 * 3 to 1 for large letters. Their ground is what remains of the page without its letters.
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
        // What moves says nothing of letters.
        if (!differ(before, ground, at) || differ(before, after, at)) continue;
        const [dark, bright] = [light(before, at), light(ground, at)].sort((a, b) => a - b);
        contrasts.push((bright! + 0.05) / (dark! + 0.05));
      }
    }
    // The edges of letters are mixed with their ground; their strokes are not.
    const contrast = contrasts.sort((a, b) => b - a)[Math.floor(contrasts.length / 20)];
    const least = size >= 24 ? 3 : 4.5;
    // A little less is the screen's rounding, and thin strokes.
    return contrast !== undefined && contrast < least - 0.1
      ? [`${contrast.toFixed(1)} of ${least}: ${text}`]
      : [];
  });
  return [...new Set(faint)];
}

/** Every word that shows can be read, on whatever it is drawn. */
export async function expectContrast(page: Page) {
  const browser = await page.context().newCDPSession(page);
  let faint = await faintWords(page, browser);
  // What comes in, or lies under a passing note, is faint for a moment only.
  for (let look = 1; faint.length > 0 && look < 8; look += 1) {
    await page.waitForTimeout(800);
    const now = await faintWords(page, browser);
    faint = faint.filter((word) => now.includes(word));
  }
  await browser.detach();
  expect.soft(faint).toEqual([]);
}
