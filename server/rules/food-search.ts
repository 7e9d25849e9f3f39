import { foods } from '@server/fixtures/foods';
import type { FoodProduct } from '@/api/food-schemas';

const WITHIN_A_WORD: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };

/** Without the marks and the last letters that people leave out or type in another way. */
export const plain = (text: string) =>
  text
    .toLowerCase()
    .replace(/[׳״'"`.,]/g, '')
    .replace(/[ךםןףץ]/g, (letter) => WITHIN_A_WORD[letter] ?? letter);

/** One letter too many, missing or wrong; in a short word it would be another word. */
const isSlipOf = (typed: string) => (word: string) => {
  if (typed.length <= 3) return false;
  const at = [...typed].findIndex((letter, index) => letter !== word[index]);
  return (
    typed.slice(at + 1) === word.slice(at) ||
    typed.slice(at) === word.slice(at + 1) ||
    typed.slice(at + 1) === word.slice(at + 1)
  );
};

/** Every word of the query has to occur; names that begin with the query come first. */
export function findFoods(query: string): FoodProduct[] {
  const words = plain(query).split(/\s+/).filter(Boolean);
  const textOf = ({ name, brand, categories }: FoodProduct) =>
    plain([name, brand, ...categories].join(' '));
  const written = foods.filter((food) => words.every((word) => textOf(food).includes(word)));
  const meant = () =>
    foods.filter((food) => {
      const known = textOf(food).split(/\s+/);
      return words.every((word) => known.some(isSlipOf(word)) || textOf(food).includes(word));
    });
  const begins = (food: FoodProduct) => Number(plain(food.name).startsWith(words.join(' ')));
  return (written.length > 0 ? written : meant()).sort((a, b) => begins(b) - begins(a));
}
