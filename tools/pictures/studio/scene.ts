import type { Appearance } from '../body/appearance';
import { type BandPlace, heldBand } from '../body/band';
import { personSolids } from '../body/limbs';
import { drawPerson } from '../body/person';
import type { Posture } from '../body/posture';
import { skeleton } from '../body/skeleton';
import type { Vec } from '../body/vector';
import type { View } from '../body/view';
import { createSheetPainter } from '../drawing/painter';
import type { Sheet } from '../drawing/sheet';
import { chairSolids, drawChair } from './chair';
import { drawShadow } from './shadow';

export type Actor = {
  pose: Posture;
  appearance: Appearance;
  /** The rotation toward the viewer's right, in degrees. */
  turn: number;
  onChair: boolean;
  band?: BandPlace;
};

const CENTRE: Vec = [0, 0, 0];

/** Draws a person in the centre of the room, with chair, band and shadow. */
export function drawActor(sheet: Sheet, view: View, actor: Actor): void {
  const { pose, appearance, turn, onChair, band } = actor;
  const body = skeleton(pose, {
    at: CENTRE,
    turn,
    shoulderHalfWidth: appearance.shoulderHalfWidth,
  });
  const chair = onChair ? chairSolids(CENTRE, turn) : [];
  drawShadow(sheet, view, [...chair, ...personSolids(body, appearance)]);
  if (onChair) drawChair(sheet, view, CENTRE, turn);
  const painter = createSheetPainter(sheet);
  drawPerson(painter, view, body, appearance, band && heldBand(painter, view, body, band));
}
