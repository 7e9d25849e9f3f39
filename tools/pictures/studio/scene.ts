import { personSolids } from '../body/limbs';
import type { Look } from '../body/looks';
import { drawPerson } from '../body/person';
import type { Pose } from '../body/pose';
import { skeleton } from '../body/skeleton';
import type { Sheet } from '../drawing/sheet';
import type { Vec } from '../drawing/vector';
import type { View } from '../drawing/view';
import { type BandPlace, heldBand } from './band';
import { chairSolids, drawChair } from './chair';
import { drawShadow } from './shadow';

export type Actor = {
  pose: Pose;
  look: Look;
  /** How far to turn from the viewer, in degrees toward the viewer's right. */
  turn: number;
  onChair: boolean;
  band?: BandPlace;
};

const HERE: Vec = [0, 0, 0];

/** Somebody in the middle of the room, with their chair, their band and their shadow. */
export function drawActor(sheet: Sheet, view: View, actor: Actor): void {
  const { pose, look, turn, onChair, band } = actor;
  const body = skeleton(pose, { at: HERE, turn, shoulderHalfWidth: look.shoulderHalfWidth });
  const chair = onChair ? chairSolids(HERE, turn) : [];
  drawShadow(sheet, view, [...chair, ...personSolids(body, look)]);
  if (onChair) drawChair(sheet, view, HERE, turn);
  drawPerson(sheet, view, body, look, band && heldBand(sheet, view, body, band));
}
