import { formatNumber } from './format';
import { nouns } from './he/counted';

export type Counted = keyof typeof nouns;

/** A count with its noun: "יום אחד", "3 ימים". For counts inside a sentence, use `fill`. */
export function counted(count: number, what: Counted): string {
  const noun = nouns[what];
  return count === 1 ? noun.one : `${formatNumber(count)} ${noun.many}`;
}
