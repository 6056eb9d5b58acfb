import { type ComponentProps, useLayoutEffect, useRef } from 'react';
import {
  StyleSheet,
  // eslint-disable-next-line no-restricted-syntax
  Text,
} from 'react-native';

const STEP = 0.05;

function isCut(text: HTMLElement, fontSize: number): boolean {
  const letters = document.createRange();
  letters.selectNodeContents(text);
  // The plain measures are whole pixels, and half a pixel too little cuts off two letters.
  const missing = letters.getBoundingClientRect().width - text.getBoundingClientRect().width;
  // High letters reach a little out of their line: only a whole line more is cut.
  const lines = text.scrollHeight - text.clientHeight > fontSize / 2;
  return missing > 0.01 || text.scrollWidth > text.clientWidth || lines;
}

/** A text that grows smaller where it has too little room. Browsers know nothing of that. */
export function FitText(props: ComponentProps<typeof Text>) {
  const drawn = useRef<Text>(null);
  const { minimumFontScale: least = 0.5 } = props;
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  useLayoutEffect(() => {
    const element = drawn.current as unknown as HTMLElement;
    const fit = () => {
      let scale = 1;
      const draw = () => (element.style.fontSize = `${fontSize * scale}px`);
      // Each change has the page laid out anew, so a text that was never cut stays as it is.
      if (element.style.fontSize) draw();
      while (isCut(element, fontSize) && scale - STEP >= least) {
        scale -= STEP;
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
