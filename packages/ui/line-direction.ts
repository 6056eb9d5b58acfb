import { createElement, Fragment, type ReactNode } from 'react';

const FROM_THE_RIGHT = '\u200f';
const FROM_THE_LEFT = '\u200e';
const MARK = /([\u2066-\u2069])/;
/** Begins a part that runs from left to right, whatever its letters are. */
const LEFT_TO_RIGHT = '\u2066';
const END = '\u2069';
const ARABIC = /[\u200f\p{Script=Arabic}]/u;

/**
 * Splits a text into what lies outside of marked parts, and, at each second place, such a part after
 * the mark with which it begins.
 */
function splitAtMarks(text: string): string[] {
  const parts = [''];
  let depth = 0;
  for (const piece of text.split(MARK)) {
    if (piece === END) depth -= 1;
    // Marks may lie within others.
    if (MARK.test(piece) && depth === 0) parts.push(piece === END ? '' : piece);
    else parts[parts.length - 1] += piece;
    if (MARK.test(piece) && piece !== END) depth += 1;
  }
  return parts;
}

/** Whether the first letter outside of marked parts is Arabic, from which a phone takes the direction. */
const isFromTheRight = (text: string): boolean =>
  /^[^\p{L}\u200e\u200f]*[\u200f\p{Script=Arabic}]/u.test(
    splitAtMarks(text)
      .filter((_, index) => index % 2 === 0)
      .join(''),
  );

/**
 * Leaves marks only around what runs against the text. Up to Android 15, any others may put the
 * parts of a later line into a wrong order.
 */
function dropNeedlessMarks(text: string, fromTheRight: boolean): string {
  const side = fromTheRight ? FROM_THE_RIGHT : FROM_THE_LEFT;
  return splitAtMarks(text)
    .map((part, index) => {
      if (index % 2 === 0) return part;
      const [begin, inner] = [part[0], part.slice(1)];
      const direction = begin !== LEFT_TO_RIGHT && isFromTheRight(inner);
      const kept = dropNeedlessMarks(inner, direction);
      return direction === fromTheRight ? side + kept + side : begin + kept + END;
    })
    .join('');
}

/**
 * Puts a mark before Arabic lines, as Android takes the direction of a line from its first letter,
 * whatever the style says. A line that begins with a Latin name, or holds only names and numbers,
 * would run from left to right.
 */
export function fixLineDirection(children: ReactNode, direction?: string): ReactNode {
  if (children === '' || children == null) return children;
  const mark = direction === 'rtl' ? FROM_THE_RIGHT : '';
  if (typeof children === 'string') {
    const text = mark + children;
    return MARK.test(text) && ARABIC.test(text)
      ? dropNeedlessMarks(text, isFromTheRight(text))
      : text;
  }
  return mark ? createElement(Fragment, null, mark, children) : children;
}

/**
 * Only needed in a browser: when a phone chooses the direction of a sentence, it skips names that
 * `isolate` or `shownName` has marked.
 */
export const fixSentenceDirection = (_children: ReactNode, _direction?: string) => undefined;
