/** A value in the canonical unit is the value in `from` times `factor`. */
export type UnitConversion = { from: string; factor: number; basis: string };

type Analyte = {
  nameHe: string;
  canonicalUnit: string;
  /** Digits kept after a conversion, and shown. */
  decimals: number;
  /**
   * In the canonical unit. Wide enough for severe illness, so that a value outside has most likely
   * lost its decimal point. Not a range of healthy values.
   */
  plausible: readonly [least: number, most: number];
  conversions: readonly UnitConversion[];
};

const SAME_AMOUNT = 'יחידות שוות ערך';

/** The supported blood values, in display order. Reference ranges come with each report. */
const TABLE = {
  glucose: {
    nameHe: 'גלוקוז',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [20, 1000],
    conversions: [{ from: 'mmol/L', factor: 18.0182, basis: 'משקל מולקולרי גלוקוז 180.156 g/mol' }],
  },
  hba1c: {
    nameHe: 'המוגלובין מסוכרר',
    canonicalUnit: '%',
    decimals: 1,
    plausible: [3, 20],
    conversions: [],
  },
  cholesterolTotal: {
    nameHe: 'כולסטרול כללי',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [40, 900],
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'משקל מולקולרי כולסטרול 386.65 g/mol' }],
  },
  ldl: {
    nameHe: 'כולסטרול LDL',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [10, 800],
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'כולסטרול' }],
  },
  hdl: {
    nameHe: 'כולסטרול HDL',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [8, 200],
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'כולסטרול' }],
  },
  triglycerides: {
    nameHe: 'טריגליצרידים',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    plausible: [15, 6000],
    conversions: [{ from: 'mmol/L', factor: 88.57, basis: 'טריגליצריד ממוצע 885.4 g/mol' }],
  },
  hemoglobin: {
    nameHe: 'המוגלובין',
    canonicalUnit: 'g/dL',
    decimals: 1,
    plausible: [2, 26],
    conversions: [{ from: 'g/L', factor: 0.1, basis: 'המרת יחידות נפח' }],
  },
  ferritin: {
    nameHe: 'פריטין',
    canonicalUnit: 'ng/mL',
    decimals: 0,
    plausible: [1, 20_000],
    conversions: [{ from: 'µg/L', factor: 1, basis: SAME_AMOUNT }],
  },
  vitaminB12: {
    nameHe: 'ויטמין B12',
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
    canonicalUnit: 'mg/dL',
    decimals: 2,
    plausible: [0.1, 25],
    conversions: [
      { from: 'µmol/L', factor: 0.0113, basis: 'משקל מולקולרי קריאטינין 113.12 g/mol' },
    ],
  },
  egfr: {
    nameHe: 'eGFR',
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
