/*
 * Draws two buttons, one for the day and one for the time of day, that edit a single string
 * together. Pressing one sets the mode, which mounts a DatePicker inside that button's box; a pick
 * goes through fromPicker to onChange, and closing sets the mode back to null. As both buttons
 * share the mode, at most one picker is mounted. The parent owns the value, and the field keeps
 * only the mode and a time to fall back on.
 */
import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatDate } from '@/contracts/date-format';
import type { Locale } from '@/contracts/locales';
import { journeyCopy } from '@/gatherings/copy/journey';
import { fromPicker, inZone, toPicker } from '@/gatherings/rules/time';
import { ArtIcon, FieldError, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import type { IconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TypingContext } from '@/packages/ui/typing';
import { useInvalidField } from '@/packages/ui/validated-form';

import { DatePicker } from './DatePicker';

type DateFieldProps = {
  /** The chosen time as forms hold it (`inZone`); empty if none is chosen yet. */
  value: string;
  onChange: (value: string) => void;
  label: string;
  lang: Locale;
  disabled: boolean;
  /** The error message below the field; empty shows none. */
  wrong?: string;
};

const CLOCK = { hour: '2-digit', minute: '2-digit', hourCycle: 'h23', timeZone: 'UTC' } as const;

export function DateField(props: DateFieldProps) {
  const { value, onChange, label, lang, disabled, wrong = '' } = props;
  const [mode, setMode] = useState<'date' | 'time' | null>(null);
  // Taken once when the field is mounted, so that the time shown for an empty value does not move
  // with each draw. The parent does not hear of it until the user picks something.
  const [opened] = useState(() => fromPicker(new Date().toISOString()));
  const [focused, field] = useInvalidField<View>(wrong !== '');
  const noteTyping = useContext(TypingContext);
  const words = journeyCopy[lang];
  const chosen = value || opened;
  // Read as UTC here and formatted as UTC in both texts, so the hours of the form's value appear
  // unchanged in whatever zone the device is.
  const shown = inZone(chosen, 'UTC');
  const texts = {
    date: `${words.chooseDate} · ${formatDate(shown, lang, { timeZone: 'UTC' })}`,
    time: `${words.chooseTime} · ${formatDate(shown, lang, CLOCK)}`,
  };
  // Called as a function, not used as a component: a component defined in here would be a new type
  // on each draw, and its open picker would be mounted anew.
  const open = (next: 'date' | 'time', icon: IconName) => (
    <View>
      <Press
        disabled={disabled}
        onPress={() => setMode(next)}
        ref={next === 'date' ? focused : undefined}
        role="button"
        style={({ pressed }) => [
          ui.input,
          ui.row,
          lineStyle(lang),
          styles.button,
          wrong !== '' && styles.wrong,
          (pressed || disabled) && styles.dimmed,
        ]}
      >
        <ArtIcon name={icon} size={28} />
        <Text style={[styles.text, textStyle(lang)]}>{texts[next]}</Text>
      </Press>
      {mode === next && (
        <DatePicker
          label={texts[next]}
          mode={next}
          onClose={() => setMode(null)}
          onPick={(picked) => {
            noteTyping();
            onChange(fromPicker(picked.toISOString()));
          }}
          value={new Date(toPicker(chosen))}
        />
      )}
    </View>
  );
  return (
    <View collapsable={false} ref={field} style={{ gap: 10 }}>
      <Paragraph lang={lang}>{label}</Paragraph>
      {open('date', 'ui-calendar')}
      {open('time', 'ui-timer')}
      <FieldError lang={lang} wrong={wrong} />
    </View>
  );
}

const styles = StyleSheet.create({
  button: { paddingVertical: 8 },
  wrong: { borderColor: palette.error },
  dimmed: { opacity: 0.55 },
  text: { flex: 1, fontFamily: fonts.label, fontSize: 15, lineHeight: 24, color: palette.cream },
});
