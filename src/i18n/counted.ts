import { formatNumber } from './format';
import { nouns } from './he/counted';

export type Counted = keyof typeof nouns;

/**
 * A number with what it counts, as people write it: "יום אחד", "3 ימים". Whatever is counted is
 * written by this, or by `fill` where a sentence goes around it.
 */
export function counted(count: number, what: Counted): string {
  const noun = nouns[what];
  return count === 1 ? noun.one : `${formatNumber(count)} ${noun.many}`;
}
