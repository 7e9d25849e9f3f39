const WITHIN_A_WORD: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };

/** Letters that sound alike: whoever writes by ear takes one for the other. */
const SOUNDS_LIKE: Record<string, string> = { ט: 'ת', ק: 'כ', ע: 'א' };

const UNSAID = new Set(['עם', 'של', 'את']);

const replaceAll = (text: string, letters: Record<string, string>) =>
  [...text].map((letter) => letters[letter] ?? letter).join('');

/** Without points, a second yod or vav, and the shape of a last letter. */
export const spelledAlike = (text: string) =>
  replaceAll(text.toLowerCase(), WITHIN_A_WORD)
    .replace(/[\u0591-\u05C7]/g, '')
    .replace(/יי/g, 'י')
    .replace(/וו/g, 'ו');

const wordsOf = (text: string) =>
  spelledAlike(text.replace(/[׳״'"`’”]/g, ''))
    .split(/[^\p{L}\p{N}%]+/u)
    .filter((word) => word !== '' && !UNSAID.has(word));

type Noun = { stem: string; ending: string };

function nounOf(word: string): Noun {
  const ending = /(?<=..)(?:ימ|ות|ה)$|(?<=...)[ית]$/.exec(word)?.[0] ?? '';
  return { stem: word.slice(0, word.length - ending.length), ending };
}

const isOneThing = ({ ending }: Noun) => ['', 'ה', 'ת'].includes(ending);

/** One and many of a thing: בננה, בננות, בננת. But שמן and שמנת are two. */
function isSameThing(typed: Noun, known: Noun): boolean {
  const isOther = isOneThing(typed) && isOneThing(known) && !typed.ending !== !known.ending;
  return typed.stem === known.stem && !isOther;
}

const bySound = (word: string) =>
  replaceAll(word.replace(/(?<=..)א$/, 'ה'), SOUNDS_LIKE).replace(/(.)\1+/g, '$1');

/** Few write the letters that stand for vowels all alike. */
function withoutVowels(word: string): Noun {
  const { stem, ending } = nounOf(bySound(word));
  return { stem: stem.slice(0, 1) + stem.slice(1).replace(/[אהוי]/g, ''), ending };
}

function hasOtherVowels(typed: string, word: string): boolean {
  const { length } = withoutVowels(typed).stem;
  const isLongEnough = length > 3 || (length > 2 && Math.abs(typed.length - word.length) < 2);
  return isLongEnough && isSameThing(withoutVowels(typed), withoutVowels(word));
}

const SHORTEST_WITH_SLIP = 5;

/** One letter too many, missing or wrong, or two that changed places. The first one is right. */
function isSlip(typed: string, word: string): boolean {
  if (Math.min(typed.length, word.length) < SHORTEST_WITH_SLIP) return false;
  const found = [...typed].findIndex((letter, index) => letter !== word[index]);
  const at = found < 0 ? typed.length : found;
  const rest = (text: string, from: number) => text.slice(at + from);
  return (
    at > 0 &&
    (rest(typed, 1) === rest(word, 0) ||
      rest(typed, 0) === rest(word, 1) ||
      rest(typed, 1) === rest(word, 1) ||
      rest(typed, 0) === `${word[at + 1]}${word[at]}${rest(word, 2)}`)
  );
}

/** How a typed word may be meant, the closest first. In a short word a slip would be another word. */
const WAYS: readonly ((typed: string, word: string) => boolean)[] = [
  (typed, word) => typed === word || isSameThing(nounOf(typed), nounOf(word)),
  (typed, word) => word.startsWith(typed) || (typed.length > 2 && word.slice(1).startsWith(typed)),
  (typed, word) => isSameThing(nounOf(bySound(typed)), nounOf(bySound(word))),
  hasOtherVowels,
  (typed, word) => isSlip(typed, word) || isSlip(nounOf(typed).stem, nounOf(word).stem),
];
const BEGUN = 1;

/** Null when a word of the question does not occur. */
function closeness(asked: readonly string[], known: readonly string[]) {
  let way = 0;
  let place = 0;
  for (const typed of asked) {
    const wayOf = WAYS.findIndex((isMeant) => known.some((word) => isMeant(typed, word)));
    if (wayOf < 0) return null;
    way = Math.max(way, wayOf);
    place += known.findIndex((word) => WAYS[wayOf]?.(typed, word));
  }
  const others = known.filter((word) => !asked.includes(word) && !/\d/.test(word));
  return { way, place, others: others.length };
}

/**
 * The rows that somebody means who types a name, in one number or another and with a slip, the closest
 * first. What is only nearly written so is not offered beside what is.
 */
export function findByName<Row>(
  rows: readonly Row[],
  typed: string,
  textOf: (row: Row) => string,
): Row[] {
  const asked = wordsOf(typed);
  if (asked.length === 0) return [];
  const found = rows.flatMap((row) => {
    const close = closeness(asked, wordsOf(textOf(row)));
    return close ? { row, ...close } : [];
  });
  const farthest = Math.max(BEGUN, Math.min(...found.map(({ way }) => way)));
  return found
    .filter(({ way }) => way <= farthest)
    .sort((a, b) => a.way - b.way || a.place - b.place || a.others - b.others)
    .map(({ row }) => row);
}
