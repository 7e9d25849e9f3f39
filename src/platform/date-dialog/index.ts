import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { DateDialog } from './types';

// The calendar counts in the phone's own time zone; at noon every one of its days exists.
const noonOf = (day: string) => new Date(`${day}T12:00`);
const dayOf = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-');

export const dateDialog: DateDialog = {
  open: (day, last, onChoose) =>
    DateTimePickerAndroid.open({
      mode: 'date',
      value: noonOf(day),
      maximumDate: noonOf(last),
      onValueChange: (_event, date) => onChoose(dayOf(date)),
    }),
};
