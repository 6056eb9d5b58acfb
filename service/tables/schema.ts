export const createTables = `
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

/**
 * Adds to older tables when their evening begins, and which account opened them. Tables that expire
 * at the evening's end now expire at its beginning if a game is running, otherwise twelve hours
 * after its end.
 */
export const linkTablesToEvenings = `
  UPDATE online_table SET
    expires = evening.expires,
    record = json_set(
      record,
      '$.revision', json_extract(record, '$.revision') + 1,
      '$.expiresAt', evening.expires,
      '$.eveningAt', evening.begins,
      '$.keys[0].opener', evening.account
    )
  FROM (
    SELECT code, account, begins, CASE
      WHEN expires = ends AND json_extract(record, '$.phase') = 'playing' THEN begins
      WHEN expires = ends THEN ends + 12 * 3600000
      ELSE expires
    END AS expires
    FROM (
      SELECT
        online_table.code, account, expires, record,
        1000 * strftime('%s', json_extract(plan, '$.startsAt')) AS begins,
        1000 * strftime('%s', json_extract(plan, '$.endsAt')) AS ends
      FROM online_table JOIN gathering ON gathering.code = online_table.gathering
      WHERE json_valid(record)
    )
  ) AS evening
  WHERE online_table.code = evening.code;
`;
