import type { EvidenceBucket } from '../evidence/evidence-buckets';
import { type CurvePath, curvePaths } from './curve';

export const movementY = (movement: number, top: number, bottom: number) =>
  bottom - Math.min(1, Math.max(0, movement)) * (bottom - top);

/** The curve has a gap at each bucket that was not measured completely. */
export function nightMotionCurvePaths(
  buckets: readonly Pick<EvidenceBucket, 'coverage' | 'movement'>[],
  width: number,
  top: number,
  bottom: number,
): CurvePath[] {
  const isDrawn = width > 0 && Number.isFinite(width) && Number.isFinite(bottom - top);
  if (!isDrawn || bottom <= top) return [];
  const parts = buckets.map(({ coverage, movement }, index) => ({
    from: index,
    to: index + 1,
    y: coverage === 1 && Number.isFinite(movement) ? movementY(movement, top, bottom) : null,
  }));
  return curvePaths(parts, { total: buckets.length, width, baseY: bottom, bend: 0.4 });
}
