import { database } from '../database';
import { type Database, RECORD_FILE } from '../database/types';

/** Direct access to the application's database, for tests and debugging. */
const file = () => database.open(RECORD_FILE);

export const record: Database = {
  execute: async (text) => (await file()).execute(text),
  run: async (text, params) => (await file()).run(text, params),
  all: async (text, params) => (await file()).all(text, params),
  first: async (text, params) => (await file()).first(text, params),
  batch: async (statements) => (await file()).batch(statements),
};
