/**
 * SQL that keeps one row per challenge code and request; running it again changes nothing.
 */
export const createTables = `
  CREATE TABLE IF NOT EXISTS challenge (
    code TEXT PRIMARY KEY,
    request TEXT NOT NULL UNIQUE,
    expires INTEGER NOT NULL,
    record TEXT NOT NULL
  );
  CREATE INDEX IF NOT EXISTS challenge_expires ON challenge (expires);
`;
