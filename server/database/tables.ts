/** Increase with every change of the tables. */
export const TABLES_VERSION = 2;

/**
 * Run by openDatabase on a file without these tables, so plain CREATE TABLE is enough. Data from
 * another version isn't converted; it stays behind in the renamed file. Times are ISO text in UTC,
 * so that comparing expires_at as text compares moments. The columns sharing, meal_photos and
 * entry hold JSON. Deleting an account or a group takes the rows that refer to it along, but
 * email_code knows only an email and needs its own DELETE. The paired primary keys allow one row
 * per account and method, group and account, or account and date, which the upserts rely on.
 */
export const TABLES = `
CREATE TABLE account (
  id TEXT PRIMARY KEY,
  email TEXT NOT NULL UNIQUE,
  name TEXT NOT NULL,
  created_at TEXT NOT NULL,
  password TEXT,
  shows_meal_photos INTEGER NOT NULL DEFAULT 0
);
CREATE TABLE login_method (
  account_id TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
  method TEXT NOT NULL,
  created_at TEXT NOT NULL,
  last_used_at TEXT NOT NULL,
  PRIMARY KEY (account_id, method)
);
CREATE TABLE session (
  id TEXT PRIMARY KEY,
  account_id TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
  token_hash TEXT NOT NULL UNIQUE,
  platform TEXT NOT NULL,
  device_name TEXT,
  created_at TEXT NOT NULL,
  last_seen_at TEXT NOT NULL,
  expires_at TEXT NOT NULL
);
-- A sign-in in progress. The account is set once it has been chosen.
CREATE TABLE pending_sign_in (
  state TEXT PRIMARY KEY,
  method TEXT NOT NULL,
  proof_hash TEXT NOT NULL UNIQUE,
  account_id TEXT REFERENCES account ON DELETE CASCADE,
  expires_at TEXT NOT NULL
);
CREATE TABLE email_code (
  email TEXT PRIMARY KEY,
  code TEXT NOT NULL,
  attempts_left INTEGER NOT NULL,
  expires_at TEXT NOT NULL
);
-- Name and picture for the members of an account's groups.
CREATE TABLE display_profile (
  account_id TEXT PRIMARY KEY REFERENCES account ON DELETE CASCADE,
  display_name TEXT NOT NULL,
  avatar TEXT,
  thumbnail TEXT,
  visible INTEGER NOT NULL DEFAULT 0
);
CREATE TABLE friend_group (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  created_at TEXT NOT NULL
);
CREATE TABLE membership (
  group_id TEXT NOT NULL REFERENCES friend_group ON DELETE CASCADE,
  account_id TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
  role TEXT NOT NULL,
  joined_at TEXT NOT NULL,
  sharing TEXT,
  meal_photos TEXT,
  PRIMARY KEY (group_id, account_id)
);
CREATE TABLE invite (
  code TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES friend_group ON DELETE CASCADE,
  expires_at TEXT NOT NULL,
  uses_left INTEGER NOT NULL
);
CREATE TABLE progress (
  account_id TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
  date TEXT NOT NULL,
  entry TEXT NOT NULL,
  PRIMARY KEY (account_id, date)
);
`;
