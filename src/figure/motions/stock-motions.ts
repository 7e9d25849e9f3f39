import { type Archetype, motionFor } from '../archetypes';
import type { BandPlace } from '../drawing/band';
import type { Motion } from '../motion';
import { fromSide, keeping, onThighs } from './rests';
import { breathe } from './trunk-motions';

export const gentle = (name: Archetype): Motion => motionFor(name, { range: 'gentle' });
export const medium = (name: Archetype): Motion => motionFor(name, { range: 'medium' });
export const full = (name: Archetype): Motion => motionFor(name, { range: 'full' });

export const tiltHead = keeping(onThighs, full('neckTurn'));
export const nod = fromSide(keeping(onThighs, gentle('neckNod')));
export const leanBack = keeping({ torsoLean: -6 }, breathe());
export const lookAtThighs = keeping({ headNod: 18, torsoLean: 8 }, breathe());

export const withBand = (band: BandPlace, motion: Motion): Motion => ({ ...motion, band });
