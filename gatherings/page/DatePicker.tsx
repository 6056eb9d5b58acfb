import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent } from 'react';

export type DatePickerProps = {
  mode: 'date' | 'time';
  value: Date;
  label: string;
  /** `value` with another day or another time of day. */
  onPick: (value: Date) => void;
  onClose: () => void;
};

/**
 * The phone's own way to choose a day or a time. It is opened once: a dialog that is told its value
 * again forgets what the user has turned to.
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
