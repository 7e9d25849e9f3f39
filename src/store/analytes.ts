/** A value in the canonical unit is the value in `from` times `factor`. */
export type UnitConversion = { from: string; factor: number; basis: string };

type Analyte = {
  nameHe: string;
  /** What reports call it beside that. Capital letters and signs make no difference. */
  printedNames: readonly string[];
  /** Words beside the name that make it the name of another value. */
  notWith?: readonly string[];
  canonicalUnit: string;
  /** Digits kept after a conversion, and shown. */
  decimals: number;
  /**
   * In the canonical unit, and wide enough for very ill people: what lies outside has most likely
   * lost its decimal point. It is no range of healthy values.
   */
  plausible: readonly [least: number, most: number];
  conversions: readonly UnitConversion[];
};

const SAME_AMOUNT = 'יחידות שוות ערך';

/**
 * The blood values the application understands, in the order in which lists show them. A new one is
 * one more row. Reference ranges come with each report.
 */
const TABLE = {
  glucose: {
    nameHe: 'גלוקוז',
    printedNames: ['glucose', 'fasting glucose', 'סוכר'],
    notWith: [
      ...['average', 'mean', 'estimated', 'ממוצע', 'ממוצעת'],
      ...['1h', '2h', '3h', '1hr', '2hr', '3hr', 'hr', 'hrs', 'hour', 'hours', '60', '120', '180'],
      ...['post', 'postprandial', 'pp', 'tolerance', 'gtt', 'ogtt', 'gct', 'challenge', 'load'],
      ...['לאחר', 'אחרי', 'שעה', 'שעתיים', 'שעות', 'העמסה', 'העמסת'],
    ],
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [20, 1000],
    conversions: [{ from: 'mmol/L', factor: 18.0182, basis: 'משקל מולקולרי גלוקוז 180.156 g/mol' }],
  },
  hba1c: {
    nameHe: 'המוגלובין מסוכרר',
    printedNames: ['hba1c', 'a1c', 'hemoglobin a1c', 'glycated hemoglobin'],
    canonicalUnit: '%',
    decimals: 1,
    plausible: [3, 20],
    conversions: [],
  },
  cholesterolTotal: {
    nameHe: 'כולסטרול כללי',
    printedNames: ['cholesterol', 'total cholesterol', 'כולסטרול'],
    notWith: ['non', 'vldl', 'idl', 'remnant'],
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [40, 900],
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'משקל מולקולרי כולסטרול 386.65 g/mol' }],
  },
  ldl: {
    nameHe: 'כולסטרול LDL',
    printedNames: ['ldl', 'ldl c', 'ldl cholesterol', 'cholesterol ldl'],
    notWith: ['oxidized', 'particle', 'particles'],
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [10, 800],
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'כולסטרול' }],
  },
  hdl: {
    nameHe: 'כולסטרול HDL',
    printedNames: ['hdl', 'hdl c', 'hdl cholesterol', 'cholesterol hdl'],
    notWith: ['non'],
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [8, 200],
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'כולסטרול' }],
  },
  triglycerides: {
    nameHe: 'טריגליצרידים',
    printedNames: ['triglycerides', 'triglyceride'],
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [15, 6000],
    conversions: [{ from: 'mmol/L', factor: 88.57, basis: 'טריגליצריד ממוצע 885.4 g/mol' }],
  },
  hemoglobin: {
    nameHe: 'המוגלובין',
    printedNames: ['hemoglobin', 'haemoglobin', 'hgb', 'hb'],
    notWith: [
      ...['mean', 'corpuscular', 'cell', 'cellular', 'mch', 'mchc', 'reticulocyte'],
      ...['a2', 'f', 's', 'fetal', 'free', 'electrophoresis'],
    ],
    canonicalUnit: 'g/dL',
    decimals: 1,
    plausible: [2, 26],
    conversions: [{ from: 'g/L', factor: 0.1, basis: 'המרת יחידות נפח' }],
  },
  ferritin: {
    nameHe: 'פריטין',
    printedNames: ['ferritin'],
    canonicalUnit: 'ng/mL',
    decimals: 0,
    plausible: [1, 20_000],
    conversions: [{ from: 'µg/L', factor: 1, basis: SAME_AMOUNT }],
  },
  vitaminB12: {
    nameHe: 'ויטמין B12',
    printedNames: ['vitamin b12', 'vitaminb12', 'vitamin b 12', 'b12', 'b 12', 'cobalamin'],
    notWith: ['active', 'binding'],
    canonicalUnit: 'pg/mL',
    decimals: 0,
    plausible: [30, 10_000],
    conversions: [
      { from: 'pmol/L', factor: 1.355, basis: 'משקל מולקולרי ציאנוקובלמין 1355 g/mol' },
      { from: 'ng/L', factor: 1, basis: SAME_AMOUNT },
    ],
  },
  vitaminD25oh: {
    nameHe: 'ויטמין D (25-OH)',
    printedNames: [
      ...['vitamin d', 'vitamind', 'vitamin d3'],
      ...['vitamin d 25 oh', '25 oh vitamin d', '25 oh d'],
    ],
    notWith: ['1', 'dihydroxy'],
    canonicalUnit: 'ng/mL',
    decimals: 1,
    plausible: [2, 250],
    conversions: [
      { from: 'nmol/L', factor: 0.4006, basis: 'משקל מולקולרי 25-OH-D 400.6 g/mol' },
      { from: 'µg/L', factor: 1, basis: SAME_AMOUNT },
    ],
  },
  creatinine: {
    nameHe: 'קריאטינין',
    printedNames: ['creatinine'],
    notWith: ['clearance', 'albumin', 'microalbumin', 'protein'],
    canonicalUnit: 'mg/dL',
    decimals: 2,
    plausible: [0.1, 25],
    conversions: [
      { from: 'µmol/L', factor: 0.0113, basis: 'משקל מולקולרי קריאטינין 113.12 g/mol' },
    ],
  },
  egfr: {
    nameHe: 'eGFR',
    printedNames: ['egfr', 'gfr'],
    canonicalUnit: 'mL/min/1.73m²',
    decimals: 0,
    plausible: [1, 200],
    conversions: [],
  },
} satisfies Record<string, Analyte>;

export type AnalyteId = keyof typeof TABLE;

export const ANALYTES: Readonly<Record<AnalyteId, Analyte>> = TABLE;

export const ANALYTE_IDS = Object.keys(TABLE) as AnalyteId[];

export const isAnalyteId = (id: string): id is AnalyteId => Object.hasOwn(TABLE, id);
