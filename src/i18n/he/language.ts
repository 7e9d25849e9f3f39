/** What sorting goes by. */
export const LANGUAGE = 'he';

/** From Sunday, as a calendar has them. */
export const weekdays = ['א׳', 'ב׳', 'ג׳', 'ד׳', 'ה׳', 'ו׳', 'ש׳'];
