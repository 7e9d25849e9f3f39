import { ANALYTE_IDS, ANALYTES, type AnalyteId } from './analytes';

/** Beside any name: no blood was measured, or one value was divided by another. */
const NOT_OF_BLOOD = [
  ...['urine', 'urinary', 'ur', 'u', 'csf', 'stool', 'fluid', 'ratio'],
  ...['שתן', 'בשתן', 'צואה', 'בצואה', 'יחס'],
];

const plain = (name: string) =>
  name
    .toLowerCase()
    .replace(/\/\s*(?=hdl|creat)/g, ' ratio ')
    .replace(/[^a-z0-9א-ת]+/g, ' ')
    .trim();

const NAMES = ANALYTE_IDS.flatMap((id) => {
  const { nameHe, printedNames } = ANALYTES[id];
  return [nameHe, ...printedNames].map((name) => ({ name: plain(name), id }));
});

/**
 * Whose name a report prints: "LDL-Cholesterol" names a cholesterol too, but LDL more exactly. Null
 * for all others, also for those that only sound like one, such as the glucose in urine.
 */
export function analyteNamed(printed: string): AnalyteId | null {
  const text = ` ${plain(printed)} `;
  const named = NAMES.filter(({ name }) => text.includes(` ${name} `));
  const [exact] = named.sort((a, b) => b.name.length - a.name.length);
  if (!exact) return null;
  const others = [...NOT_OF_BLOOD, ...(ANALYTES[exact.id].notWith ?? [])];
  const rest = text.replace(` ${exact.name} `, ' ').split(' ');
  return rest.some((word) => others.includes(word)) ? null : exact.id;
}

/** What somebody may be looking for, from a few letters or from the whole name on the report. */
export function findAnalytes(typed: string): AnalyteId[] {
  const text = plain(typed);
  const begun = ANALYTE_IDS.filter((id) =>
    NAMES.some((known) => known.id === id && known.name.includes(text)),
  );
  if (begun.length > 0) return begun;
  const named = analyteNamed(typed);
  return named ? [named] : [];
}
