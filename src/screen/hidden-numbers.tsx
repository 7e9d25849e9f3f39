import type { ReactNode } from 'react';
import { useApp } from './use-app';

/**
 * Whether calories, the nutrients they come from, and weights are hidden, which people choose among
 * their goals. Whatever shows one of them asks here.
 */
export const useHidesNumbers = (): boolean => useApp().settings.hideNumbers;

type HideableNumbersProps = { children: ReactNode; instead?: ReactNode };

export const HideableNumbers = ({ children, instead = null }: HideableNumbersProps) =>
  useHidesNumbers() ? instead : children;

/** For a line of several texts: the numbers among them, or none. */
export const useHideableNumbers = <Number,>(numbers: readonly Number[]): readonly Number[] =>
  useHidesNumbers() ? [] : numbers;
