import type { TableName } from './schema';
import { TABLES } from './schema';

type OwnedRows = {
  table: TableName;
  column: string;
  /** Set if the column refers to a row of another table instead of the owner. */
  parent?: TableName;
};

/** Where an owner's rows are found, for deletion. Child rows come before their parents. */
export const OWNED_ROWS: readonly OwnedRows[] = [
  { table: 'meal_item', column: 'mealId', parent: 'meal' },
  { table: 'session_step', column: 'sessionId', parent: 'workout_session' },
  ...TABLES.filter((table) => 'ownerId' in table.columns).map(({ name }) => ({
    table: name,
    column: 'ownerId',
  })),
  // Events contain the actor's name and picture.
  { table: 'feed_event', column: 'actorId' },
];
