/** Removes invisible direction marks, which are copied along with numbers from Hebrew text. */
export const withoutDirectionMarks = (text: string) =>
  text.replace(/[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g, '');
