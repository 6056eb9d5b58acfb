import { type ComponentProps, useLayoutEffect, useRef } from 'react';
import {
  StyleSheet,
  // eslint-disable-next-line no-restricted-syntax
  Text,
} from 'react-native';

/**
 * How much the text shrinks at a time, in percent of the font size. With fractions instead of whole
 * numbers, rounding errors would make it miss its smallest size.
 */
const STEP = 5;

function isCut(text: HTMLElement, fontSize: number): boolean {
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

/**
 * A text that becomes smaller if it has too little space, which browsers don't do by themselves.
 */
export function FitText(props: ComponentProps<typeof Text>) {
  const drawn = useRef<Text>(null);
  const { minimumFontScale: least = 0.5 } = props;
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  useLayoutEffect(() => {
    const element = drawn.current as unknown as HTMLElement;
    const fit = () => {
      let percent = 100;
      const draw = () => (element.style.fontSize = `${(fontSize * percent) / 100}px`);
      // Each change makes the browser lay out the page again, so a text that was never cut off is
      // left alone.
      if (element.style.fontSize) draw();
      while (isCut(element, fontSize) && percent - STEP >= Math.round(least * 100)) {
        percent -= STEP;
        draw();
      }
    };
    fit();
    const resized = new ResizeObserver(fit);
    resized.observe(element.parentElement!);
    return () => resized.disconnect();
  });

  return <Text {...props} ref={drawn} />;
}
