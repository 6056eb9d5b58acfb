import { useLayoutEffect, useRef } from 'react';

import { fonts, palette } from '@/packages/ui/palette';

import { dateInput, withDate, withTime } from './date-input';
import type { DatePickerProps } from './DatePicker';

/**
 * The browser's own date or time field. It stays open while the user types, because each key may
 * already make a whole date.
 */
export function DatePicker({ mode, value, label, onPick, onClose }: DatePickerProps) {
  const input = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    const field = input.current!;
    const opener = document.activeElement as HTMLElement | null;
    field.focus();
    try {
      // On a computer, an open picker would take the keys with which the user types a time.
      if (matchMedia('(pointer: coarse)').matches) field.showPicker();
    } catch {
      // Some browsers open their picker only after a tap on the field itself.
    }
    return () => {
      if (document.activeElement === field) opener?.focus();
    };
  }, []);
  return (
    <input
      aria-label={label}
      defaultValue={dateInput(value)[mode]}
      // Without it, some browsers take years of six digits.
      max={mode === 'date' ? '9999-12-31' : undefined}
      onBlur={onClose}
      onChange={({ target }) => {
        const picked = (mode === 'date' ? withDate : withTime)(value, target.value);
        if (picked) onPick(picked);
      }}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' && event.key !== 'Escape') return;
        // Or Enter would also press the button that gets the focus back, and open this anew.
        event.preventDefault();
        onClose();
      }}
      ref={input}
      style={style}
      type={mode}
    />
  );
}

// Lies over the button that opened it, so that the page does not move under the user's finger when
// it closes.
const style = {
  position: 'absolute',
  inset: 0,
  boxSizing: 'border-box',
  width: '100%',
  padding: '0 14px',
  borderRadius: 12,
  border: `1px solid ${palette.mint}`,
  backgroundColor: palette.night,
  color: palette.cream,
  colorScheme: 'dark',
  fontFamily: fonts.text,
  fontSize: 16,
} as const;
