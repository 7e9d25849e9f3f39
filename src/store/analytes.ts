/** A value in the canonical unit is the value in `from` times `factor`. */
export type UnitConversion = { from: string; factor: number; basis: string };

type Analyte = {
  id: string;
  nameHe: string;
  canonicalUnit: string;
  /** Digits kept after a conversion, and shown. */
  decimals: number;
  conversions: readonly UnitConversion[];
};

/** The supported blood values, in display order. Reference ranges come with each report. */
const TABLE = {
  glucose: {
    id: 'glucose',
    nameHe: 'גלוקוז',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    conversions: [{ from: 'mmol/L', factor: 18.0182, basis: 'משקל מולקולרי גלוקוז 180.156 g/mol' }],
  },
  hba1c: {
    id: 'hba1c',
    nameHe: 'המוגלובין מסוכרר',
    canonicalUnit: '%',
    decimals: 1,
    conversions: [],
  },
  cholesterolTotal: {
    id: 'cholesterolTotal',
    nameHe: 'כולסטרול כללי',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'משקל מולקולרי כולסטרול 386.65 g/mol' }],
  },
  ldl: {
    id: 'ldl',
    nameHe: 'כולסטרול LDL',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'כולסטרול' }],
  },
  hdl: {
    id: 'hdl',
    nameHe: 'כולסטרול HDL',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    conversions: [{ from: 'mmol/L', factor: 38.67, basis: 'כולסטרול' }],
  },
  triglycerides: {
    id: 'triglycerides',
    nameHe: 'טריגליצרידים',
    canonicalUnit: 'mg/dL',
    decimals: 0,
    conversions: [{ from: 'mmol/L', factor: 88.57, basis: 'טריגליצריד ממוצע 885.4 g/mol' }],
  },
  hemoglobin: {
    id: 'hemoglobin',
    nameHe: 'המוגלובין',
    canonicalUnit: 'g/dL',
    decimals: 1,
    conversions: [{ from: 'g/L', factor: 0.1, basis: 'המרת יחידות נפח' }],
  },
  ferritin: {
    id: 'ferritin',
    nameHe: 'פריטין',
    canonicalUnit: 'ng/mL',
    decimals: 0,
    conversions: [{ from: 'µg/L', factor: 1, basis: 'יחידות שוות ערך' }],
  },
  vitaminB12: {
    id: 'vitaminB12',
    nameHe: 'ויטמין B12',
    canonicalUnit: 'pg/mL',
    decimals: 0,
    conversions: [
      { from: 'pmol/L', factor: 1.355, basis: 'משקל מולקולרי ציאנוקובלמין 1355 g/mol' },
    ],
  },
  vitaminD25oh: {
    id: 'vitaminD25oh',
    nameHe: 'ויטמין D (25-OH)',
    canonicalUnit: 'ng/mL',
    decimals: 1,
    conversions: [{ from: 'nmol/L', factor: 0.4006, basis: 'משקל מולקולרי 25-OH-D 400.6 g/mol' }],
  },
  creatinine: {
    id: 'creatinine',
    nameHe: 'קריאטינין',
    canonicalUnit: 'mg/dL',
    decimals: 2,
    conversions: [
      { from: 'µmol/L', factor: 0.0113, basis: 'משקל מולקולרי קריאטינין 113.12 g/mol' },
    ],
  },
  egfr: {
    id: 'egfr',
    nameHe: 'eGFR',
    canonicalUnit: 'mL/min/1.73m²',
    decimals: 0,
    conversions: [],
  },
} satisfies Record<string, Analyte>;

export type AnalyteId = keyof typeof TABLE;

export const ANALYTES: Readonly<Record<AnalyteId, Analyte>> = TABLE;

export const ANALYTE_IDS = Object.keys(TABLE) as AnalyteId[];

export const isAnalyteId = (id: string): id is AnalyteId => Object.hasOwn(TABLE, id);
