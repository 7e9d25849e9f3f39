/** Raise it with every change of the tables. */
export const TABLES_VERSION = 1;

/**
 * Every other table references account, whose primary key is the implied target, and its rows go
 * when the account is deleted, provided the connection enforces foreign keys. Only
 * provider_sign_in allows a null account_id, so a row can exist before an account is tied to it.
 */
export const TABLES = `
CREATE TABLE account (
  id TEXT PRIMARY KEY,
  email TEXT NOT NULL UNIQUE,
  name TEXT NOT NULL,
  created_at TEXT NOT NULL,
  password TEXT,
  is_friend INTEGER NOT NULL DEFAULT 0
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
CREATE TABLE provider_sign_in (
  state TEXT PRIMARY KEY,
  provider TEXT NOT NULL,
  proof_hash TEXT NOT NULL UNIQUE,
  account_id TEXT REFERENCES account ON DELETE CASCADE,
  expires_at TEXT NOT NULL
);
`;
