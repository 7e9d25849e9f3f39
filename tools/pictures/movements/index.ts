import { bandMovements } from './bands';
import { chairMovements } from './chair';
import type { Movement } from './movement';
import { taiChiMovements } from './tai-chi';

/** What the instructor shows on the chair, by "<workout id>#<step index>". */
export const seatedMovements: Readonly<Record<string, Movement>> = {
  ...chairMovements,
  ...taiChiMovements,
  ...bandMovements,
};
