/*
 * Hands out the ordinary secrets store itself, so both names share the same entries.
 */
import { secrets } from '../secrets';
import type { VisitSecrets } from './types';

export const visitSecrets: VisitSecrets = secrets;
