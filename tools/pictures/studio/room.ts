import { path, projectPoints } from '../body/outline';
import type { Vec } from '../body/vector';
import type { View } from '../body/view';
import type { Sheet } from '../drawing/sheet';

/** The wall's z position; the person is at 0. */
export const WALL = -130;

const SKIRTING = 9;

/** A plain wall with the light of a window on it, and a wooden floor. */
export function drawRoom(sheet: Sheet, view: View, window: { x: number; y: number }): void {
  const { width, height } = sheet;
  const cm = view([0, 0, WALL]).scale;
  const floor = view([0, 0, WALL]).y;
  const board = view([0, SKIRTING, WALL]).y;
  const wall = sheet.linear(
    [0, 0, width * 0.9, floor],
    [0, '#F7F3EB'],
    [0.55, '#EEE8DC'],
    [1, '#E0D8C9'],
  );
  sheet.add(`<rect width="${width}" height="${height}" fill="${wall}"/>`);

  const pane = (left: number, top: number): string => {
    const [x, y] = [window.x + left, window.y + top];
    const corners: readonly Vec[] = [
      [x, y, WALL],
      [x + 40, y - 9, WALL],
      [x + 40, y - 79, WALL],
      [x, y - 70, WALL],
    ];
    return path(projectPoints(view, corners));
  };
  const panes = [pane(0, 0), pane(46, -10), pane(0, -76), pane(46, -86)];
  const glow = sheet.linear(
    [0, view([0, window.y, WALL]).y, 0, view([0, window.y - 170, WALL]).y],
    [0, '#FFFDF6', 0.95],
    [1, '#FFF6E2', 0.35],
  );
  sheet.add(
    `<g filter="${sheet.blur(2.2 * cm)}" fill="${glow}">${panes.map((d) => `<path d="${d}"/>`).join('')}</g>`,
  );

  const wood = sheet.linear(
    [0, floor, width * 0.5, height],
    [0, '#D9C7AC'],
    [0.5, '#D3BE9F'],
    [1, '#C4AB89'],
  );
  sheet.add(`<rect y="${floor.toFixed(1)}" width="${width}" height="${height}" fill="${wood}"/>`);
  const boards: string[] = [];
  for (let x = -480; x <= 480; x += 32) {
    const [far, near] = projectPoints(view, [
      [x, 0, WALL],
      [x, 0, 260],
    ]);
    if (far && near)
      boards.push(`M${far.map(Math.round).join(' ')}L${near.map(Math.round).join(' ')}`);
  }
  sheet.add(
    `<path d="${boards.join('')}" stroke="#9C8160" stroke-width="${(0.3 * cm).toFixed(2)}" opacity="0.2"/>`,
    `<rect y="${board.toFixed(1)}" width="${width}" height="${(floor - board).toFixed(1)}" fill="#F4EFE6"/>`,
    `<rect y="${board.toFixed(1)}" width="${width}" height="${(0.5 * cm).toFixed(1)}" fill="#FFFFFF" opacity="0.7"/>`,
    `<rect y="${(floor - 0.6 * cm).toFixed(1)}" width="${width}" height="${(4 * cm).toFixed(1)}" fill="#6B5138" opacity="0.22" filter="${sheet.blur(1.2 * cm)}"/>`,
  );
}
