import type { TableName } from './schema';
import { TABLES } from './schema';

type OwnedRows = {
  table: TableName;
  column: string;
  /** The table whose rows the column names, where it does not name the owner. */
  parent?: TableName;
};

/** Every row that belongs to an owner; rows that hang on another row come before it. */
export const OWNED_ROWS: readonly OwnedRows[] = [
  { table: 'meal_item', column: 'mealId', parent: 'meal' },
  { table: 'session_step', column: 'sessionId', parent: 'workout_session' },
  ...TABLES.filter((table) => 'ownerId' in table.columns).map(({ name }) => ({
    table: name,
    column: 'ownerId',
  })),
  // Events carry the name and the picture of whoever they tell about.
  { table: 'feed_event', column: 'actorId' },
];
