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

/**
 * Keeps for each phone, named by the hash of its id, which questions of a list it was asked and
 * when. Begins with those of the tables that are kept, so that an update in the middle of an evening
 * brings no known questions.
 */
export const keepAskedQuestions = `
  CREATE TABLE asked_questions (
    phone TEXT NOT NULL,
    list TEXT NOT NULL,
    latest INTEGER NOT NULL,
    questions TEXT NOT NULL,
    PRIMARY KEY (phone, list)
  );
  CREATE INDEX asked_questions_latest ON asked_questions (latest);
  WITH
    kept AS MATERIALIZED (
      SELECT
        record ->> '$.game' AS game,
        record ->> '$.locale' AS locale,
        coalesce(record ->> '$.begunAt', 1000 * strftime('%s', 'now')) AS at,
        record -> '$.keys' AS keys,
        record -> '$.asked' AS asked
      FROM online_table WHERE CASE WHEN json_valid(record) THEN record ->> '$.state' END IS NOT NULL
    ),
    asked AS (
      SELECT
        seat.value ->> '$.device' AS phone,
        CASE WHEN game IN ('proverb', 'speed') THEN 'proverb ' || locale ELSE game END AS list,
        CAST(question.value AS TEXT) AS question,
        max(at) AS at
      FROM kept JOIN json_each(keys) AS seat JOIN json_each(asked) AS question
      WHERE seat.value ->> '$.gone' IS NULL
      GROUP BY phone, list, question
    )
  INSERT INTO asked_questions
  SELECT phone, list, max(at), json_group_object(question, at)
  FROM asked WHERE phone IS NOT NULL
  GROUP BY phone, list;
`;
