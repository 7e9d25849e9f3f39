/**
 * Nobody sees them, and they come along whenever a number or a code is copied out of Hebrew text.
 */
export const withoutDirectionMarks = (text: string) =>
  text.replace(/[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g, '');
