import { expect, type Locator, type Page } from '@playwright/test';

type Edge = 'left' | 'right' | 'top' | 'bottom';

/** Returns a description of each flaw in a part of the page. Runs in the page. */
function flaws(root: Element): string[] {
  const found: string[] = [];
  const shown = (element: Element) =>
    element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) &&
    !element.closest('[aria-hidden="true"]');
  const named = (element: Element) =>
    (element.getAttribute('aria-label') || element.textContent || '').trim();

  const turned = (element: Element | null): boolean =>
    element !== null &&
    (!['none', 'matrix(1, 0, 0, 1, 0, 0)'].includes(getComputedStyle(element).transform) ||
      turned(element.parentElement));

  const texts = Array.from(root.querySelectorAll<HTMLElement>('*')).filter((element) => {
    const own = Array.from(element.childNodes).some(
      (node) => node.nodeType === Node.TEXT_NODE && node.textContent!.trim() !== '',
    );
    return own && shown(element) && !element.closest('svg');
  });

  /**
   * Whether the line is in the visible part of every container that scrolls. Lines that are
   * scrolled out of view are not checked: they are neither cut off nor above other text.
   */
  const inView = ({ element, ...line }: { element: Element } & Record<Edge, number>) => {
    for (let box = element.parentElement; box; box = box.parentElement) {
      const { overflowX, overflowY } = getComputedStyle(box);
      const view = box.getBoundingClientRect();
      const moves = (overflow: string) => /auto|scroll/.test(overflow);
      if (moves(overflowY) && (line.top < view.top || line.bottom > view.bottom)) return false;
      if (moves(overflowX) && (line.left < view.left || line.right > view.right)) return false;
    }
    return true;
  };

  /** The area that the letters of each line take up: the line's own box is much taller. */
  const allLines = texts.flatMap((element) => {
    const { fontSize, overflowX } = getComputedStyle(element);
    const box = element.getBoundingClientRect();
    const letters = document.createRange();
    letters.selectNodeContents(element);
    return Array.from(letters.getClientRects()).map((line) => {
      const middle = (line.top + line.bottom) / 2;
      const half = parseFloat(fontSize) * 0.4;
      const clipped = overflowX !== 'visible';
      return {
        element,
        left: clipped ? Math.max(line.left, box.left) : line.left,
        right: clipped ? Math.min(line.right, box.right) : line.right,
        top: middle - half,
        bottom: middle + half,
      };
    });
  });

  const lines = allLines.filter(inView);

  // A phone cuts off the parts of letters that reach out of a text's box, such as the dots under a
  // final ي.
  const pen = document.createElement('canvas').getContext('2d')!;
  for (const text of texts) {
    let box = text;
    while (getComputedStyle(box).display === 'inline') box = box.parentElement!;
    const { fontStyle, fontWeight, fontSize, fontFamily } = getComputedStyle(text);
    pen.font = `${fontStyle} ${fontWeight} ${fontSize} ${fontFamily}`;
    const ink = pen.measureText(text.textContent!);
    const letters = document.createRange();
    letters.selectNodeContents(text);
    const last = Array.from(letters.getClientRects()).at(-1)!;
    const deepest = last.top + ink.fontBoundingBoxAscent + ink.actualBoundingBoxDescent;
    // The box of a rotated text has no lower edge to compare with.
    if (deepest > box.getBoundingClientRect().bottom + 0.5 && !turned(box)) {
      found.push(`ink cut off below: ${named(text)}`);
    }
  }
  for (const field of Array.from(root.querySelectorAll('input, textarea'))) {
    const { fontSize, lineHeight } = getComputedStyle(field);
    // Without a line height, the value is "normal" and becomes NaN. This is reported, too, as it is
    // too low.
    if (shown(field) && !(parseFloat(lineHeight) >= 1.75 * parseFloat(fontSize))) {
      found.push(`a line too low for Arabic letters: ${named(field)}`);
    }
  }

  for (const text of texts) {
    const { textOverflow, webkitLineClamp, overflowX } = getComputedStyle(text);
    const marked = textOverflow === 'ellipsis' || webkitLineClamp !== 'none';
    if (overflowX !== 'visible' && !marked && text.scrollWidth > text.clientWidth + 1) {
      found.push(`cut without a mark: ${named(text)}`);
    }
  }
  for (const line of lines) {
    if (line.left < -1 || line.right > innerWidth + 1) {
      found.push(`outside the window: ${named(line.element)}`);
    }
    for (let box = line.element.parentElement; box && box !== root; box = box.parentElement) {
      if (getComputedStyle(box).overflowX !== 'hidden') continue;
      const edge = box.getBoundingClientRect();
      if (
        line.left < edge.left - 1 ||
        line.right > edge.right + 1 ||
        line.top < edge.top - 1 ||
        line.bottom > edge.bottom + 1
      ) {
        found.push(`cut by what it stands in: ${named(line.element)}`);
      }
    }
  }
  lines.forEach((one, index) => {
    for (const other of lines.slice(index + 1)) {
      if (one.element.contains(other.element) || other.element.contains(one.element)) continue;
      const across = Math.min(one.right, other.right) - Math.max(one.left, other.left);
      const down = Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top);
      if (across > 1 && down > 1) {
        found.push(`over each other: ${named(one.element)} | ${named(other.element)}`);
      }
    }
  });

  const controls = root.querySelectorAll('[tabindex="0"], input, textarea, [role="button"]');
  for (const control of Array.from(controls)) {
    if (!shown(control)) continue;
    const { width, height } = control.getBoundingClientRect();
    const what = named(control) || control.outerHTML.slice(0, 120);
    if (!named(control)) found.push(`no name: ${what}`);
    if (!control.matches('[role], input, textarea, button, a')) found.push(`no role: ${what}`);
    if (Math.min(width, height) < 43.5) {
      found.push(`too small to touch, ${Math.round(width)} × ${Math.round(height)}: ${what}`);
    }
  }
  return [...new Set(found)];
}

/**
 * Expects texts to fit or to end in "…", and controls to have a role, a name and room for a finger.
 */
export async function expectNoFlaws(part: Locator) {
  // Polls, because the page may not have been redrawn yet after the window was resized.
  await expect.poll(() => part.evaluate(flaws)).toEqual([]);
}

/** Returns each text that has been cut off, and each word that goes on in the next line. */
function brokenTexts(root: Element): string[] {
  const found: string[] = [];
  const range = document.createRange();
  const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    const { scrollWidth, clientWidth, scrollHeight, clientHeight } = text.parentElement!;
    // High letters reach a little out of their line.
    if (scrollWidth > clientWidth || scrollHeight > clientHeight + 8) found.push(text.data);
    for (const { 0: word, index } of text.data.matchAll(/[\p{L}\p{M}]+/gu)) {
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const tops = Array.from(range.getClientRects()).map(({ top }) => top);
      if (Math.max(...tops) - Math.min(...tops) > 8) found.push(word);
    }
  }
  return found;
}

/** Expects each text to be there to its end, and each word to stand on one line. */
export async function expectWholeTexts(part: Locator) {
  await expect.poll(() => part.evaluate(brokenTexts)).toEqual([]);
}

/**
 * Whether the Tab key stops at this control. In a group of choices it stops at only one, and the
 * arrow keys lead to the others.
 */
const isStop = (control: Locator) =>
  control.evaluate((element) => {
    const group = element.closest('[role="radiogroup"], [role="toolbar"], [role="tablist"]');
    const chosen = group?.querySelector(
      '[aria-checked="true"], [aria-pressed="true"], [aria-selected="true"]',
    );
    return !group || element === (chosen ?? group.querySelector('[tabindex="0"], button'));
  });

/** Fields have an outline, and other controls a ring above their content. */
const hasFocusRing = (control: Locator) =>
  control.evaluate(
    (element) =>
      getComputedStyle(element).outlineStyle === 'solid' ||
      getComputedStyle(element, '::after').borderStyle === 'solid',
  );

/**
 * Expects the Tab key to reach each control at which it should stop, and each of these to show that
 * it has the focus.
 */
export async function expectVisibleFocus(page: Page, part: Locator) {
  const controls = part.locator('[tabindex="0"], input:enabled, textarea:enabled');
  // Starts again if necessary: a dialog takes the focus once more when it has faded in, perhaps
  // during the loop.
  await expect(async () => {
    // Browsers show the focus on a button only while the user works with the keyboard.
    await page.keyboard.press('Tab');
    await controls.first().focus();
    for (const control of await controls.all()) {
      if (!(await isStop(control))) continue;
      await expect(control).toBeFocused({ timeout: 1000 });
      expect(await hasFocusRing(control)).toBe(true);
      await page.keyboard.press('Tab');
    }
  }).toPass();
}
