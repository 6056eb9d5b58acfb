import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent } from 'react';

export type DatePickerProps = {
  mode: 'date' | 'time';
  value: Date;
  label: string;
  /** Called with `value` moved to the chosen day or time of day. */
  onPick: (value: Date) => void;
  onClose: () => void;
};

/**
 * Opens the phone's own dialog for a day or a time. This is done only once: if the dialog got its
 * value again, it would forget what the user has already turned to.
 */
export function DatePicker({ mode, value, onPick, onClose }: DatePickerProps) {
  const pick = useEffectEvent((picked: Date) => {
    onPick(picked);
    onClose();
  });
  const close = useEffectEvent(onClose);
  const open = useEffectEvent(() =>
    DateTimePickerAndroid.open({
      is24Hour: true,
      mode,
      onDismiss: () => close(),
      onValueChange: (_event, picked) => pick(picked),
      value,
    }),
  );
  useEffect(() => {
    open();
    return () => void DateTimePickerAndroid.dismiss(mode);
  }, [mode]);
  return null;
}
