import { ANALYTE_IDS, ANALYTES, type AnalyteId } from './analytes';

/** These sound like one of the values, and are another. */
const OTHERS = [
  'non hdl',
  'non hdl cholesterol',
  'vldl cholesterol',
  'ldl hdl',
  'cholesterol hdl ratio',
  'mean corpuscular hemoglobin',
  'estimated average glucose',
  'creatinine clearance',
  'albumin creatinine',
  '1 25 oh vitamin d',
];

const plain = (name: string) =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9א-ת]+/g, ' ')
    .trim();

const NAMES: readonly { name: string; id: AnalyteId | null }[] = [
  ...ANALYTE_IDS.flatMap((id) => {
    const { nameHe, printedNames } = ANALYTES[id];
    return [nameHe, ...printedNames].map((name) => ({ name: plain(name), id }));
  }),
  ...OTHERS.map((name) => ({ name, id: null })),
];

/** Whose name a report prints: "LDL-Cholesterol" names a cholesterol too, but LDL more exactly. */
export function analyteNamed(printed: string): AnalyteId | null {
  const text = ` ${plain(printed)} `;
  const named = NAMES.filter(({ name }) => text.includes(` ${name} `));
  return named.sort((a, b) => b.name.length - a.name.length)[0]?.id ?? null;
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
