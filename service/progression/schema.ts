/**
 * `deed` does not refer to gatherings, so that players keep their evenings when a gathering is
 * deleted.
 */
export const createTables = `
  CREATE TABLE IF NOT EXISTS player (
    account INTEGER PRIMARY KEY REFERENCES account ON DELETE CASCADE,
    id TEXT NOT NULL,
    hidden INTEGER NOT NULL DEFAULT 0
  );
  CREATE TABLE IF NOT EXISTS deed (
    account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    kind TEXT NOT NULL,
    id TEXT NOT NULL,
    at INTEGER NOT NULL,
    amount INTEGER NOT NULL,
    capped INTEGER NOT NULL,
    game TEXT,
    won INTEGER NOT NULL,
    partner INTEGER,
    evening TEXT,
    PRIMARY KEY (account, kind, id)
  );
  CREATE TABLE IF NOT EXISTS badge (
    account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    id TEXT NOT NULL,
    PRIMARY KEY (account, id)
  );
  CREATE INDEX IF NOT EXISTS deed_id ON deed (kind, id);
  CREATE INDEX IF NOT EXISTS deed_time ON deed (account, at);
  CREATE TABLE IF NOT EXISTS remembered (evenings_until INTEGER NOT NULL);
  CREATE TABLE IF NOT EXISTS check_in (
    room TEXT NOT NULL,
    device TEXT NOT NULL,
    account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    PRIMARY KEY (room, device)
  );
`;

/**
 * Deletes the check-ins of tables that are gone, now and in future: nothing more can be earned
 * there.
 */
export const removeStaleCheckIns = `
  DELETE FROM check_in WHERE room NOT IN (SELECT code FROM online_table);
  CREATE INDEX check_in_account ON check_in (account);
  CREATE TRIGGER table_closes AFTER DELETE ON online_table BEGIN
    DELETE FROM check_in WHERE room = OLD.code;
  END;
`;
