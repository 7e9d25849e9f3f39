import { fireEvent } from '@testing-library/react';

// The simulated page has the field of the calendar, and nothing to open.
HTMLInputElement.prototype.showPicker = () => undefined;

/** Chooses a day in the calendar that a press has opened. */
export function chooseInCalendar(day: string) {
  const field = document.querySelector('input[type="date"]');
  if (!field) throw new Error('No calendar was opened.');
  fireEvent.change(field, { target: { value: day } });
}
