const KIND_SCORES = new Map([
  ['snore', 2],
  ['speech', 1],
]);

/** Ranks sounds for clips and highlights: snores before speech before noises, then by confidence. */
export const soundScore = ({ kind, confidence }: { kind: string; confidence: number }): number =>
  (KIND_SCORES.get(kind) ?? 0) + Math.min(1, Math.max(0, confidence));
