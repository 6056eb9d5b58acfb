/*
 * Lets the user set one point in time with two buttons, one for the day and one for the hour.
 * `mode` says which `DatePicker` is open, and both start from the same `chosen` date, so changing
 * one part keeps the other.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { intlTag, type Locale } from '@/contracts/locales';
import { Action, Paragraph } from '@/packages/ui/kit';

import { DatePicker } from './DatePicker';
import { journeyCopy } from '../copy/journey';

type DateFieldProps = {
  /** What the phone's own clock shows at the chosen time, or nothing yet. */
  value: string;
  onChange: (value: string) => void;
  label: string;
  lang: Locale;
  disabled: boolean;
};

/**
 * Counts hours from 00 to 23, so five past midnight reads 00:05, in line with the picker's 24-hour
 * dial.
 */
const CLOCK = { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;

export function DateField({ value, onChange, label, lang, disabled }: DateFieldProps) {
  const [mode, setMode] = useState<'date' | 'time' | null>(null);
  // Kept from the first render, so the time shown does not run on while `value` is empty. It is
  // only a proposal: `onChange` is not called until something is picked.
  const [opened] = useState(() => new Date());
  const words = journeyCopy[lang];
  const chosen = value ? new Date(value) : opened;
  const texts = {
    date: `${words.chooseDate} · ${chosen.toLocaleDateString(intlTag(lang))}`,
    time: `${words.chooseTime} · ${chosen.toLocaleTimeString(intlTag(lang), CLOCK)}`,
  };
  const open = (next: 'date' | 'time', icon: string) => (
    <Action disabled={disabled} icon={icon} lang={lang} onPress={() => setMode(next)} secondary>
      {texts[next]}
    </Action>
  );
  return (
    <View style={{ gap: 10 }}>
      <Paragraph lang={lang}>{label}</Paragraph>
      {open('date', 'ui-calendar')}
      {open('time', 'ui-timer')}
      {mode && (
        <DatePicker
          key={mode}
          label={texts[mode]}
          mode={mode}
          onClose={() => setMode(null)}
          onPick={(picked) => onChange(picked.toISOString())}
          value={chosen}
        />
      )}
    </View>
  );
}
