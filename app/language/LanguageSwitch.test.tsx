/*
 * Checks that `touchPause` lets quick taps through on the language button, even though its label
 * changes between them.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { LOCALES } from '@/contracts/locales';
import { touchPause } from '@/platform/touch-pause';

import { LanguageSwitch } from './LanguageSwitch';

test('each quick tap counts, although the button then shows another language', async () => {
  const language = { ready: true, busy: false, error: '', setLanguage: async () => true };
  const view = await render(<LanguageSwitch language={{ ...language, lang: 'en' }} />);
  let text = 'EN';
  // Stands for one button that stays in place while its text changes. The getter reads `text` at
  // the moment of the call, so each round reports the new label.
  const currentTarget = {
    getBoundingClientRect: () => ({ x: 0, y: 0, width: 44, height: 44 }),
    get textContent() {
      return text;
    },
  };
  for (const lang of LOCALES.slice(1)) {
    text = lang.toUpperCase();
    await view.rerender(<LanguageSwitch language={{ ...language, lang }} />);
    const nativeEvent = { pageX: 20, pageY: 20, timestamp: performance.now() };
    const event = { nativeEvent, currentTarget } as unknown as GestureResponderEvent;
    // False means that the touch isn't captured on its way down, so it still reaches the button.
    expect(touchPause.onStartShouldSetResponderCapture(event)).toBe(false);
    await fireEvent(screen.getByRole('button'), 'touchStart', event);
    touchPause.onTouchEnd();
  }
});
