import { type ComponentProps, useLayoutEffect, useRef } from 'react';
import {
  StyleSheet,
  // eslint-disable-next-line no-restricted-syntax
  Text,
  useWindowDimensions,
} from 'react-native';

/**
 * How much a text shrinks at a time, in percent of the font size. With fractions instead of whole
 * numbers, rounding errors would make it miss its smallest size.
 */
const STEP = 5;

/** A text on the page, and what its space was like when it was last fitted. */
type Fitted = {
  element: HTMLElement;
  fontSize: number;
  /** The smallest size that the text may have, in percent of its font size. */
  least: number;
  /** The size of the view around the text. */
  space: string;
  /** The number of `changes` at that time. */
  changes: number;
};

const texts = new Set<Fitted>();
/** The texts that React has just drawn. */
const drawn = new Set<Fitted>();

/** Counts the changes on the page: each of them may have given a text more space, or less. */
let changes = 0;
const page = new MutationObserver((records) => (changes += records.length));
page.observe(document, { attributes: true, characterData: true, childList: true, subtree: true });

// Letters become wider or narrower when the app's fonts arrive, which an iPhone does not wait for.
document.fonts.addEventListener('loadingdone', () => fit([...texts]));
// When the window changes its size, the texts are fitted only after React has drawn them again:
// before that, the views around them still have their old widths.
window.addEventListener('resize', () => (changes += 1));

function isCut({ element: text, fontSize }: Fitted): boolean {
  const letters = document.createRange();
  letters.selectNodeContents(text);
  const { width, paddingLeft, paddingRight } = getComputedStyle(text);
  const padding = parseFloat(paddingLeft) + parseFloat(paddingRight);
  // Compares shares of the text's width, because a dialog may still be growing on the screen. The
  // simpler measures are rounded to whole pixels, and half a pixel too little already cuts off two
  // letters.
  const filled = letters.getBoundingClientRect().width / text.getBoundingClientRect().width;
  const wide = filled > 1.0001 - padding / parseFloat(width);
  // High letters reach a little out of their line, so only a whole further line counts as cut off.
  const lines = text.scrollHeight - text.clientHeight > fontSize / 2;
  return wide || text.scrollWidth > text.clientWidth || lines;
}

function scale({ element, fontSize }: Fitted, percent: number): void {
  element.style.fontSize = `${(fontSize * percent) / 100}px`;
}

function measureSpace({ element }: Fitted): string {
  const { width, height } = getComputedStyle(element.parentElement!);
  return `${width} × ${height}`;
}

const hasNewSpace = (text: Fitted): boolean => text.space !== measureSpace(text);

/**
 * Fits texts to their space. They shrink together, so that the browser lays out the page once for
 * each step, and not once for each text.
 */
function fit(group: readonly Fitted[]): void {
  // A text that was never cut off is left alone, because each change costs a layout.
  for (const text of group) if (text.element.style.fontSize) scale(text, 100);
  let cut = group;
  for (let percent = 100 - STEP; cut.length > 0; percent -= STEP) {
    cut = cut.filter((text) => percent >= text.least && isCut(text));
    for (const text of cut) scale(text, percent);
  }
  for (const text of group) text.space = measureSpace(text);

  // If others have more or less space now, all are fitted together. Otherwise, two texts could push
  // each other for ever.
  const pushed = [...texts].filter(hasNewSpace);
  if (pushed.length > 0) return fit([...group, ...pushed]);
  // What was changed here does not count.
  page.takeRecords();
  for (const text of group) text.changes = changes;
}

function fitDrawn(): void {
  changes += page.takeRecords().length;
  const changed = [...drawn].filter((text) => text.changes !== changes);
  drawn.clear();
  if (changed.length > 0) fit(changed);
}

/**
 * A text that becomes smaller if it has too little space, which browsers don't do by themselves.
 */
export function FitText(props: ComponentProps<typeof Text>) {
  const shown = useRef<Text>(null);
  const fitted = useRef<Fitted>(null);
  // Draws the text again whenever the window changes its size. The observer below does not notice
  // more space if the view around the text is only as wide as the text itself.
  useWindowDimensions();
  const { minimumFontScale = 0.5 } = props;
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  useLayoutEffect(() => {
    const element = shown.current as unknown as HTMLElement;
    const text = { element, fontSize: 0, least: 0, space: '', changes: -1 };
    fitted.current = text;
    texts.add(text);
    const resized = new ResizeObserver(() => {
      // Each text is told separately, but the first one has all of them fitted.
      if (hasNewSpace(text)) fit([...texts].filter(hasNewSpace));
    });
    resized.observe(element.parentElement!);
    return () => {
      resized.disconnect();
      texts.delete(text);
      drawn.delete(text);
    };
  }, []);

  useLayoutEffect(() => {
    const text = fitted.current!;
    text.fontSize = fontSize;
    text.least = Math.round(minimumFontScale * 100);
    // This runs once React has drawn all texts, but before the browser shows them.
    if (drawn.size === 0) queueMicrotask(fitDrawn);
    drawn.add(text);
  });

  return <Text {...props} ref={shown} />;
}
