/** Types for the parts of wa-sqlite that browser-sqlite.web.ts uses; the package has none. */

declare module '@browser-sqlite/wa-sqlite.wasm' {
  /** The URL of the WebAssembly file. */
  const address: string;
  export default address;
}

declare module '@browser-sqlite/wa-sqlite' {
  export type Program = { locateFile(): string };
  /** Adds its exports to the object it is given. */
  export default function load(program: Program): Promise<Program>;
}

declare module '@browser-sqlite/AccessHandlePoolVFS' {
  import type { Program } from '@browser-sqlite/wa-sqlite';

  type Call = (...args: unknown[]) => number;
  export type PrivateFiles = {
    jWrite: Call;
    jTruncate: Call;
    jSync: Call;
    close(): Promise<void>;
  };
  export const AccessHandlePoolVFS: {
    /** Opens the folder's files, and fails while another page has them open. */
    create(name: string, program: Program): Promise<PrivateFiles>;
  };
}

declare module '@browser-sqlite/sqlite-api' {
  import type { PrivateFiles } from '@browser-sqlite/AccessHandlePoolVFS';
  import type { Program } from '@browser-sqlite/wa-sqlite';

  type Value = string | number | null;
  export const SQLITE_FULL: number;
  export const SQLITE_ROW: number;
  export const SQLITE_OPEN_READWRITE: number;
  export const SQLITE_OPEN_CREATE: number;

  export function Factory(program: Program): {
    vfs_register(files: PrivateFiles, isDefault: boolean): void;
    open_v2(name: string, flags: number): Promise<number>;
    exec(database: number, text: string): Promise<number>;
    statements(
      database: number,
      text: string,
      options: { unscoped: boolean },
    ): AsyncGenerator<number>;
    reset(statement: number): Promise<number>;
    clear_bindings(statement: number): void;
    bind_null(statement: number, place: number): void;
    bind_text(statement: number, place: number, value: string): void;
    bind_double(statement: number, place: number, value: number): void;
    bind_int64(statement: number, place: number, value: bigint): void;
    step(statement: number): Promise<number>;
    row(statement: number): Value[];
    column_names(statement: number): string[];
    changes(database: number): number;
    finalize(statement: number): Promise<number>;
  };
}
