import type { FigureJoints, Side } from '../skeleton';
import { between, ellipse, fill, frame, line, merged, type Shape, shifted, xy } from './shapes';
import { volume } from './volume';

/** A bare arm under a short sleeve. */
export function arm(joints: FigureJoints, name: 'L' | 'R'): Shape[] {
  const side: Side = name === 'L' ? -1 : 1;
  const [shoulder, elbow, wrist] = [
    joints[`shoulder${name}`],
    joints[`elbow${name}`],
    joints[`wrist${name}`],
  ];
  const s = 1 + 0.24 * (joints[`armWeight${name}`] - 1);
  // From the side both hands bend up the same way, from the front each toward its own side.
  const bend = joints[`handBend${name}`] * (joints.view === 'side' ? 1 : -side);
  const onHand = frame(wrist, elbow, wrist, s, bend);
  const at = (x: number, y: number) => xy(onHand(x, y));
  const hand =
    `M${at(-0.95, -0.5)}C${at(-1.2, 0.4)} ${at(-1.35, 1.3)} ${at(-1.3, 2.2)}` +
    `C${at(-1.25, 3.4)} ${at(-0.8, 4.2)} ${at(0, 4.2)}C${at(0.7, 4.2)} ${at(1.1, 3.4)} ${at(1.2, 2.2)}` +
    `C${at(1.3, 1.3)} ${at(1.2, 0.4)} ${at(0.95, -0.5)}Z`;
  const thumb = `M${at(0.8 * side, 0.35)}Q${at(2 * side, 1.2)} ${at(1.6 * side, 2.55)}Q${at(1.2 * side, 2.7)} ${at(0.85 * side, 1.9)}Z`;
  const hem = between(shoulder, elbow, 0.46);
  const onSleeve = frame(hem, shoulder, elbow);
  const inner = -side * 2.5 * s;
  return [
    fill('#A97F61', thumb),
    merged(
      'skin',
      volume(shoulder, elbow, 2.5 * s, 1.65 * s, 'skin', 0.05),
      ellipse('skin', elbow, 1.72 * s, 1.72 * s),
      volume(elbow, wrist, 1.85 * s, 1.03 * s, 'skin', 0.08),
      fill('skin', hand),
    ),
    line(
      '#8E6A4F',
      0.16,
      `M${at(-0.4, 2.6)}L${at(-0.4, 3.9)}M${at(0.4, 2.6)}L${at(0.4, 3.9)}`,
      0.6,
    ),
    merged(
      'shirt',
      ellipse('shirt', shoulder, 2.9 * s, 2.9 * s),
      volume(shoulder, hem, 2.9 * s, 2.55 * s, 'shirt', 0),
    ),
    // The hem, and the fold where the sleeve lies against the body.
    line(
      '#121A17',
      0.34,
      `M${xy(onSleeve(-inner, 0.2))}Q${xy(onSleeve(0, 1.9))} ${xy(onSleeve(inner, 0.2))}L${xy(onSleeve(inner * 1.1, -2.6))}`,
      0.55,
    ),
    line(
      '#DDB899',
      0.32,
      `M${xy(shifted(between(elbow, wrist, 0.22), -0.6, 0))}L${xy(shifted(between(elbow, wrist, 0.77), -0.2, 0))}`,
      0.65,
    ),
  ];
}
