/** The locale for sorting. */
export const LANGUAGE = 'he';

/** Short weekday names, from Sunday. */
export const weekdays = ['א׳', 'ב׳', 'ג׳', 'ד׳', 'ה׳', 'ו׳', 'ש׳'];
