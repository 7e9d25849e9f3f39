const WITHIN_A_WORD: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };

/** Letters that sound alike: whoever writes by ear takes one for the other. */
const SOUNDS_LIKE: Record<string, string> = { ט: 'ת', ק: 'כ', ע: 'א' };

const replaceAll = (text: string, letters: Record<string, string>) =>
  text.replace(/[א-ת]/g, (letter) => letters[letter] ?? letter);

/** Without points, a second yod or vav, and the shape of a last letter. */
export const spelledAlike = (text: string) =>
  text
    .toLowerCase()
    .replace(/[ךםןףץ]/g, (letter) => WITHIN_A_WORD[letter] ?? letter)
    .replace(/[\u0591-\u05C7]/g, '')
    .replace(/יי/g, 'י')
    .replace(/וו/g, 'ו');

const UNSAID = new Set(['', ...['עם', 'של', 'את'].map(spelledAlike)]);

// The hyphen of "דל־שומן" counts as a point: names are split before they are spelled alike.
const textsOf = (name: string) =>
  name
    .replace(/[׳״'"`’”]/g, '')
    .split(/[\s.,;:·()[\]/\\+*&!?־–—-]+/)
    .map(spelledAlike)
    .filter((text) => !UNSAID.has(text));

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

/** A word with what it is compared by. `named` is without the article: החומוס asks for חומוס. */
type Word = { text: string; noun: Noun; named: Noun; heard: Noun; consonants: Noun };

function readWord(text: string): Word {
  const sound = replaceAll(text.replace(/(?<=..)א$/, 'ה'), SOUNDS_LIKE).replace(/(.)\1+/g, '$1');
  const heard = nounOf(sound);
  const { stem, ending } = heard;
  // Few write the letters that stand for vowels all alike.
  const consonants = stem.slice(0, 1) + stem.slice(1).replace(/[אהוי]/g, '');
  return {
    text,
    noun: nounOf(text),
    named: nounOf(text.replace(/^ה(?=..)/, '')),
    heard,
    consonants: { stem: consonants, ending },
  };
}

function hasOtherVowels(typed: Word, known: Word): boolean {
  const { length } = typed.consonants.stem;
  const difference = Math.abs(typed.text.length - known.text.length);
  const isLongEnough = length > 3 || (length > 2 && difference < 2);
  return isLongEnough && isSameThing(typed.consonants, known.consonants);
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
const WAYS: readonly ((typed: Word, known: Word) => boolean)[] = [
  (typed, known) => typed.text === known.text || isSameThing(typed.noun, known.noun),
  (typed, known) =>
    known.text.startsWith(typed.text) ||
    (typed.text.length > 2 && known.text.startsWith(typed.text, 1)),
  (typed, known) => isSameThing(typed.named, known.noun),
  (typed, known) => isSameThing(typed.heard, known.heard),
  hasOtherVowels,
  (typed, known) => isSlip(typed.text, known.text) || isSlip(typed.noun.stem, known.noun.stem),
];
const BEGUN = 1;

/** Null when a word of the question does not occur. */
function closeness(asked: readonly Word[], known: readonly Word[]) {
  let way = 0;
  let place = 0;
  for (const typed of asked) {
    const wayOf = WAYS.findIndex((isMeant) => known.some((word) => isMeant(typed, word)));
    if (wayOf < 0) return null;
    way = Math.max(way, wayOf);
    place += known.findIndex((word) => WAYS[wayOf]?.(typed, word));
  }
  const isOther = ({ text }: Word) =>
    !/\d/.test(text) && asked.every((typed) => typed.text !== text);
  return { way, place, others: known.filter(isOther).length };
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
  const asked = textsOf(typed).map(readWord);
  if (asked.length === 0) return [];
  // The same words come again and again.
  const words = new Map<string, Word>();
  const wordOf = (text: string) => {
    const word = words.get(text) ?? readWord(text);
    words.set(text, word);
    return word;
  };
  const found = rows.flatMap((row) => {
    const close = closeness(asked, textsOf(textOf(row)).map(wordOf));
    return close ? { row, ...close } : [];
  });
  const farthest = Math.max(BEGUN, Math.min(...found.map(({ way }) => way)));
  return found
    .filter(({ way }) => way <= farthest)
    .sort((a, b) => a.way - b.way || a.place - b.place || a.others - b.others)
    .map(({ row }) => row);
}
