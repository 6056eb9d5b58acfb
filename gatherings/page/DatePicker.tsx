import DateTimePicker from '@react-native-community/datetimepicker';

import type { Locale } from '@/contracts/locales';

export type DatePickerProps = {
  mode: 'date' | 'time';
  value: Date;
  lang: Locale;
  label: string;
  /** `value` with another day or another time of day. */
  onPick: (value: Date) => void;
  onClose: () => void;
};

/** The phone's own way to choose a day or a time. */
export function DatePicker({ mode, value, lang, onPick, onClose }: DatePickerProps) {
  return (
    <DateTimePicker
      is24Hour
      locale={lang}
      mode={mode}
      onDismiss={onClose}
      onValueChange={(_event, picked) => {
        onPick(picked);
        onClose();
      }}
      themeVariant="dark"
      value={value}
    />
  );
}
