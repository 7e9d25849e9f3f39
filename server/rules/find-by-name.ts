const WITHIN_A_WORD: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };

/** Letters that sound alike, and are often confused in spelling. */
const SOUNDS_LIKE: Record<string, string> = { ט: 'ת', ק: 'כ', ע: 'א' };

const replaceAll = (text: string, letters: Record<string, string>) =>
  text.replace(/[א-ת]/g, (letter) => letters[letter] ?? letter);

/** Normalizes spelling: without vowel points, doubled yod or vav, and final letter forms. */
const spelledAlike = (text: string) =>
  text
    .toLowerCase()
    .replace(/[ךםןףץ]/g, (letter) => WITHIN_A_WORD[letter] ?? letter)
    .replace(/[\u0591-\u05C7]/g, '')
    .replace(/יי/g, 'י')
    .replace(/וו/g, 'ו');

const IGNORED_WORDS = new Set(['', ...['עם', 'של', 'את'].map(spelledAlike)]);

// The hyphen of "דל־שומן" counts as a point: names are split before they are spelled alike.
const textsOf = (name: string) =>
  name
    .replace(/[׳״'"`’”]/g, '')
    .split(/[\s.,;:·()[\]/\\+*&!?־–—-]+/)
    .map(spelledAlike)
    .filter((text) => !IGNORED_WORDS.has(text));

type Noun = { stem: string; ending: string };

function nounOf(word: string): Noun {
  const ending = /(?<=..)(?:ימ|ות|ה)$|(?<=...)[ית]$/.exec(word)?.[0] ?? '';
  return { stem: word.slice(0, word.length - ending.length), ending };
}

const isOneThing = ({ ending }: Noun) => ['', 'ה', 'ת'].includes(ending);

/** Matches forms of one noun, such as בננה, בננות and בננת, but not שמן and שמנת. */
function isSameThing(typed: Noun, known: Noun): boolean {
  const isOther = isOneThing(typed) && isOneThing(known) && !typed.ending !== !known.ending;
  return typed.stem === known.stem && !isOther;
}

/** A word with the forms it is compared by. `named` is without the article: חומוס for החומוס. */
type Word = { text: string; noun: Noun; named: Noun; heard: Noun; consonants: Noun };

function readWord(text: string): Word {
  const sound = replaceAll(text.replace(/(?<=..)א$/, 'ה'), SOUNDS_LIKE).replace(/(.)\1+/g, '$1');
  const heard = nounOf(sound);
  const { stem, ending } = heard;
  // The letters that stand for vowels are written inconsistently.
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

const SHORTEST_WITH_TYPO = 5;

/** One letter added, missing or replaced, or two swapped. The first letter has to match. */
function isTypo(typed: string, word: string): boolean {
  if (Math.min(typed.length, word.length) < SHORTEST_WITH_TYPO) return false;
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

/** Ways in which a typed word can match a known one, the closest first. */
const MATCHERS: readonly ((typed: Word, known: Word) => boolean)[] = [
  (typed, known) => typed.text === known.text || isSameThing(typed.noun, known.noun),
  (typed, known) =>
    known.text.startsWith(typed.text) ||
    (typed.text.length > 2 && known.text.startsWith(typed.text, 1)),
  (typed, known) => isSameThing(typed.named, known.noun),
  (typed, known) => isSameThing(typed.heard, known.heard),
  hasOtherVowels,
  (typed, known) => isTypo(typed.text, known.text) || isTypo(typed.noun.stem, known.noun.stem),
];
/** Index of the prefix match. */
const PREFIX = 1;

/** How well a name matches; null unless it has all words of the query. Lower is closer. */
function closeness(query: readonly Word[], known: readonly Word[]) {
  let match = 0;
  let position = 0;
  for (const typed of query) {
    const best = MATCHERS.findIndex((matches) => known.some((word) => matches(typed, word)));
    if (best < 0) return null;
    match = Math.max(match, best);
    position += known.findIndex((word) => MATCHERS[best]?.(typed, word));
  }
  const isOther = ({ text }: Word) =>
    !/\d/.test(text) && query.every((typed) => typed.text !== text);
  return { match, position, others: known.filter(isOther).length };
}

/**
 * Searches rows by a typed name, tolerant of singular and plural, spelling variants and typos. The
 * closest match comes first; looser ones are left out if there are exact or prefix matches.
 */
export function findByName<Row>(
  rows: readonly Row[],
  typed: string,
  textOf: (row: Row) => string,
): Row[] {
  const query = textsOf(typed).map(readWord);
  if (query.length === 0) return [];
  // Cached, since names share many words.
  const words = new Map<string, Word>();
  const wordOf = (text: string) => {
    const word = words.get(text) ?? readWord(text);
    words.set(text, word);
    return word;
  };
  const found = rows.flatMap((row) => {
    const close = closeness(query, textsOf(textOf(row)).map(wordOf));
    return close ? { row, ...close } : [];
  });
  const farthest = Math.max(PREFIX, Math.min(...found.map(({ match }) => match)));
  return found
    .filter(({ match }) => match <= farthest)
    .sort((a, b) => a.match - b.match || a.position - b.position || a.others - b.others)
    .map(({ row }) => row);
}
