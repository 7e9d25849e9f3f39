import { roundTo } from '@/store/rounding';

export type MeasuredHeight = { valueCm: number; measuredAt: string };
export type MeasuredWeight = { valueKg: number; measuredAt: string };

type BmiResult = { value: number; heightMeasuredAt: string; weightMeasuredAt: string };

export function computeBmi(
  height: MeasuredHeight | null,
  weight: MeasuredWeight | null,
): BmiResult | null {
  if (!height || !weight || height.valueCm <= 0 || weight.valueKg <= 0) return null;
  return {
    value: roundTo(weight.valueKg / (height.valueCm / 100) ** 2, 1),
    heightMeasuredAt: height.measuredAt,
    weightMeasuredAt: weight.measuredAt,
  };
}
