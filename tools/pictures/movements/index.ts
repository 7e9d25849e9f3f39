import { bandMovements } from './bands';
import { chairMovements } from './chair';
import type { Movement } from './movement';
import { taiChiMovements } from './tai-chi';

/** The movements of the seated workouts' clips, by "<workout id>#<step index>". */
export const seatedMovements: Readonly<Record<string, Movement>> = {
  ...chairMovements,
  ...taiChiMovements,
  ...bandMovements,
};
