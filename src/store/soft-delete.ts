type Deletable = { deletedAt: string | null; revision: number };

/** Marks a row as deleted. It stays in its table, so readers have to filter by `deletedAt`. */
export function softDelete<Row extends Deletable>(row: Row, deletedAt: string): Row {
  return { ...row, deletedAt, revision: row.revision + 1 };
}
