import type { StatusBarProps } from './types';

/** A web page has no status bar. */
export function StatusBar(_: StatusBarProps) {
  return null;
}
