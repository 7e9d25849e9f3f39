import type { Secrets } from '../secrets/types';

/**
 * Secrets of one visit. A phone has one visitor, so there they are kept like any other; in a
 * browser they belong to their tab and go with it.
 */
export type VisitSecrets = Secrets;
