/**
 * `photo` is the last column, so that SQLite can read the other ones without loading the photos
 * from the disk. Ids of room events are never used again, because phones ask for the events after
 * the last id that they know.
 */
export const createTables = `
  CREATE TABLE IF NOT EXISTS gathering (
    code TEXT PRIMARY KEY,
    account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    token TEXT NOT NULL,
    plan TEXT NOT NULL
  );
  CREATE INDEX IF NOT EXISTS gathering_account ON gathering (account);
  CREATE INDEX IF NOT EXISTS gathering_end ON gathering (json_extract(plan, '$.endsAt'));
  CREATE TABLE IF NOT EXISTS guest (
    id TEXT PRIMARY KEY,
    gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
    host INTEGER NOT NULL,
    account INTEGER REFERENCES account ON DELETE CASCADE,
    device TEXT,
    record TEXT NOT NULL,
    seen INTEGER,
    zone TEXT,
    UNIQUE (gathering, account),
    UNIQUE (gathering, device)
  );
  CREATE INDEX IF NOT EXISTS guest_account ON guest (account);
  CREATE TABLE IF NOT EXISTS bring_item (
    id TEXT PRIMARY KEY,
    gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
    added_by TEXT REFERENCES guest ON DELETE SET NULL,
    record TEXT NOT NULL,
    photo TEXT
  );
  CREATE INDEX IF NOT EXISTS bring_item_gathering ON bring_item (gathering);
  CREATE TABLE IF NOT EXISTS bring_claim (
    item TEXT NOT NULL REFERENCES bring_item ON DELETE CASCADE,
    guest TEXT NOT NULL REFERENCES guest ON DELETE CASCADE,
    PRIMARY KEY (item, guest)
  );
  CREATE INDEX IF NOT EXISTS bring_claim_guest ON bring_claim (guest);
  CREATE TABLE IF NOT EXISTS room_event (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
    guest TEXT NOT NULL REFERENCES guest ON DELETE CASCADE,
    kind TEXT NOT NULL,
    value TEXT NOT NULL,
    at INTEGER NOT NULL
  );
  CREATE INDEX IF NOT EXISTS room_event_gathering ON room_event (gathering);
  CREATE TABLE IF NOT EXISTS room_reactions (
    gathering TEXT PRIMARY KEY REFERENCES gathering ON DELETE CASCADE,
    count INTEGER NOT NULL
  );
  CREATE TABLE IF NOT EXISTS night_result (
    gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
    id TEXT NOT NULL,
    guest TEXT REFERENCES guest ON DELETE SET NULL,
    record TEXT NOT NULL,
    approved INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (gathering, id)
  );
`;

/**
 * Stores which request created a gathering. A plan that is sent again, because its answer was lost,
 * must not create a second one.
 */
export const addPlanRequests = `
  ALTER TABLE gathering ADD COLUMN request TEXT;
  CREATE UNIQUE INDEX gathering_request ON gathering (account, request);
`;

/**
 * Deletes the photos that deleted guests have added, now and in future. The items themselves stay,
 * because other guests may have promised to bring them.
 */
export const removeStrayPhotos = `
  UPDATE bring_item SET photo = NULL WHERE added_by IS NULL;
  CREATE INDEX bring_item_added_by ON bring_item (added_by);
  CREATE INDEX room_event_guest ON room_event (guest);
  CREATE INDEX night_result_guest ON night_result (guest);
  CREATE TRIGGER photo_leaves BEFORE DELETE ON guest BEGIN
    UPDATE bring_item SET photo = NULL WHERE added_by = OLD.id;
  END;
`;

/**
 * Gives evenings that are not over yet their new length: they used to last six hours. Leaves out
 * the end of the year 9999, because SQLite cannot write later times.
 */
export const lengthenEvenings = `
  UPDATE gathering SET plan = json_set(
    plan,
    '$.endsAt',
    strftime('%Y-%m-%dT%H:%M:%fZ', json_extract(plan, '$.endsAt'), '+6 hours')
  )
  WHERE json_extract(plan, '$.endsAt')
    BETWEEN strftime('%Y-%m-%dT%H:%M:%fZ', 'now') AND '9999-12-31';
`;

/**
 * Adds when guests last played at the evening's tables. The results of games tell it for evenings
 * before this step.
 */
export const notePlayers = `
  ALTER TABLE guest ADD COLUMN played INTEGER;
  UPDATE guest SET played = game.at FROM (
    SELECT value AS guest, max(1000 * strftime('%s', record ->> '$.at')) AS at
    FROM night_game
      JOIN json_each(CASE WHEN json_valid(record) THEN record ELSE '{}' END, '$.guests')
    WHERE value IS NOT NULL GROUP BY value
  ) AS game
  WHERE guest.id = game.guest;
`;

/**
 * Adds the order of the answers to a gathering, and who has said that an earlier reply from their
 * phone is another person's. Older services did not store that: it may be true of every guest with
 * an account. Hosts are never asked.
 */
export const orderAnswers = `
  ALTER TABLE guest ADD COLUMN answered INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE guest ADD COLUMN separate INTEGER NOT NULL DEFAULT 0;
  UPDATE guest SET separate = 1 WHERE account IS NOT NULL AND NOT host;
`;

/** Finds all replies from one device without reading those of everybody else. */
export const indexDevices = `
  CREATE INDEX guest_device ON guest (device) WHERE device IS NOT NULL;
`;

/**
 * Phones cannot read a list if the address of a photo has capitals in it. Of two ids that differ
 * only in capitals, the first one stays.
 */
export const lowercaseItemIds = `
  DELETE FROM bring_item
    WHERE rowid NOT IN (SELECT min(rowid) FROM bring_item GROUP BY lower(id));
  DELETE FROM bring_claim WHERE item NOT IN (SELECT id FROM bring_item);
  UPDATE bring_item SET id = lower(id) WHERE id <> lower(id);
  UPDATE bring_claim SET item = lower(item) WHERE item <> lower(item);
`;
