import type { ReactNode } from 'react';
import { useApp } from './use-app';

/**
 * Whether calories, nutrients and weights are hidden, by a switch on the goals screen. Every
 * component that shows one of them has to check it.
 */
export const useHidesNumbers = (): boolean => useApp().settings.hideNumbers;

type HideableNumbersProps = { children: ReactNode; instead?: ReactNode };

/** Renders its children, or `instead` while numbers are hidden. */
export const HideableNumbers = ({ children, instead = null }: HideableNumbersProps) =>
  useHidesNumbers() ? instead : children;

/** The given numbers, or none while numbers are hidden: for a line that joins several texts. */
export const useHideableNumbers = <Number,>(numbers: readonly Number[]): readonly Number[] =>
  useHidesNumbers() ? [] : numbers;
