type Deletable = { deletedAt: string | null; revision: number };

/** What a person deletes stays in its table, and every reader leaves it out. */
export function softDelete<Row extends Deletable>(row: Row, deletedAt: string): Row {
  return { ...row, deletedAt, revision: row.revision + 1 };
}
