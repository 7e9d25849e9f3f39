import type { StatusBarProps } from './types';

export function StatusBar(_: StatusBarProps) {
  return null;
}
