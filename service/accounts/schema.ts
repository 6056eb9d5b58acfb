/**
 * Holds the SQL for accounts, their sessions and results. Sessions and results refer to an account
 * with ON DELETE CASCADE, so where foreign keys are enforced they go with it. The second script
 * needs the tables of the first and runs once, since its index cannot be created twice. It copies
 * the ids unchanged, so existing references still fit.
 */
export const createTables = `
  CREATE TABLE IF NOT EXISTS account (
    id INTEGER PRIMARY KEY,
    email TEXT NOT NULL UNIQUE,
    name TEXT,
    avatar INTEGER,
    password TEXT,
    google TEXT UNIQUE,
    created INTEGER NOT NULL
  );
  CREATE TABLE IF NOT EXISTS session (
    hash TEXT PRIMARY KEY,
    account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    used INTEGER NOT NULL
  );
  CREATE TABLE IF NOT EXISTS result (
    account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    id TEXT NOT NULL,
    record TEXT NOT NULL,
    kept INTEGER NOT NULL,
    PRIMARY KEY (account, id)
  );
`;

/**
 * Keeps the id of a deleted account from being used again: the new account would inherit its seats
 * at online tables.
 */
export const neverReuseAccountIds = `
  CREATE TABLE numbered_account (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    email TEXT NOT NULL UNIQUE,
    name TEXT,
    avatar INTEGER,
    password TEXT,
    google TEXT UNIQUE,
    created INTEGER NOT NULL
  );
  INSERT INTO numbered_account SELECT id, email, name, avatar, password, google, created FROM account;
  DROP TABLE account;
  ALTER TABLE numbered_account RENAME TO account;
  CREATE INDEX session_account ON session (account);
`;
