export const first = `
  CREATE TABLE IF NOT EXISTS online_table (
    code TEXT PRIMARY KEY,
    request TEXT NOT NULL UNIQUE,
    gathering TEXT,
    expires INTEGER NOT NULL,
    record TEXT NOT NULL
  );
  CREATE INDEX IF NOT EXISTS table_expires ON online_table (expires);
  CREATE INDEX IF NOT EXISTS table_gathering ON online_table (gathering);
  CREATE TABLE IF NOT EXISTS night_game (
    id TEXT PRIMARY KEY,
    gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
    record TEXT NOT NULL
  );
  CREATE INDEX IF NOT EXISTS night_game_gathering ON night_game (gathering);
  CREATE TABLE IF NOT EXISTS bot_report (
    id TEXT PRIMARY KEY,
    at INTEGER NOT NULL,
    record TEXT NOT NULL
  );
`;
