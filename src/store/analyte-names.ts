import { ANALYTE_IDS, ANALYTES, type AnalyteId } from './analytes';

/** What reports call each value, beside its name in this application. */
const PRINTED: Readonly<Record<AnalyteId, readonly string[]>> = {
  glucose: ['glucose', 'fasting glucose', 'סוכר'],
  hba1c: ['hba1c', 'a1c', 'hemoglobin a1c', 'glycated hemoglobin'],
  cholesterolTotal: ['cholesterol', 'total cholesterol', 'כולסטרול'],
  ldl: ['ldl', 'ldl c', 'ldl cholesterol', 'cholesterol ldl'],
  hdl: ['hdl', 'hdl c', 'hdl cholesterol', 'cholesterol hdl'],
  triglycerides: ['triglycerides', 'triglyceride'],
  hemoglobin: ['hemoglobin', 'haemoglobin', 'hgb', 'hb'],
  ferritin: ['ferritin'],
  vitaminB12: ['vitamin b12', 'vitaminb12', 'vitamin b 12', 'b12', 'b 12', 'cobalamin'],
  vitaminD25oh: [
    'vitamin d',
    'vitamind',
    'vitamin d3',
    'vitamin d 25 oh',
    '25 oh vitamin d',
    '25 oh d',
  ],
  creatinine: ['creatinine'],
  egfr: ['egfr', 'gfr'],
};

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
  ...OTHERS.map((name) => ({ name, id: null })),
  ...ANALYTE_IDS.flatMap((id) =>
    [ANALYTES[id].nameHe, ...PRINTED[id]].map((name) => ({ name: plain(name), id })),
  ),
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
