export type Row = { what: string; ms: number; floor: string; floorMs: number };
