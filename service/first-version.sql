-- A family's data as the first version kept it.
PRAGMA foreign_keys = OFF;
CREATE TABLE account (
  id INTEGER PRIMARY KEY,
  email TEXT NOT NULL UNIQUE,
  name TEXT,
  avatar INTEGER,
  password TEXT,
  google TEXT UNIQUE,
  created INTEGER NOT NULL
);
INSERT INTO "account" VALUES(1,'lina@example.com','Lina',7,'vG0C9Rc-48PYSxqlwj-sqA.ztbMjdw-6h-9ecek-zwI_rTQvWJq_ceHuJT8bObYr00',NULL,1798028622526);
INSERT INTO "account" VALUES(2,'omar@example.com',NULL,NULL,'gkBRkbgZZ_2yLY2yGZhgbg._-oDYWilffUurMFR2qLTNk1l3l3HTcV_e-KscZ-GwoY',NULL,1798028622863);
CREATE TABLE badge (
  account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
  id TEXT NOT NULL,
  PRIMARY KEY (account, id)
);
CREATE TABLE bot_report (
  id TEXT PRIMARY KEY,
  at INTEGER NOT NULL,
  record TEXT NOT NULL
);
CREATE TABLE bring_claim (
  item TEXT NOT NULL REFERENCES bring_item ON DELETE CASCADE,
  guest TEXT NOT NULL REFERENCES guest ON DELETE CASCADE,
  PRIMARY KEY (item, guest)
);
INSERT INTO "bring_claim" VALUES('485c0411-c029-4031-86cf-c06569a25622','5f62b47c-6e82-4d21-88c1-b799b2d434e8');
CREATE TABLE bring_item (
  id TEXT PRIMARY KEY,
  gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
  added_by TEXT REFERENCES guest ON DELETE SET NULL,
  record TEXT NOT NULL,
  photo TEXT
);
INSERT INTO "bring_item" VALUES('485c0411-c029-4031-86cf-c06569a25622','B4PTVMS7','5f62b47c-6e82-4d21-88c1-b799b2d434e8','{"label":"Tea","mode":"open","icon":"coffee"}',NULL);
CREATE TABLE challenge (
  code TEXT PRIMARY KEY,
  request TEXT NOT NULL UNIQUE,
  expires INTEGER NOT NULL,
  record TEXT NOT NULL
);
CREATE TABLE check_in (
  room TEXT NOT NULL,
  device TEXT NOT NULL,
  account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
  PRIMARY KEY (room, device)
);
CREATE TABLE deed (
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
INSERT INTO "deed" VALUES(1,'game','2011621f-e755-4a22-afc4-98dece3fe5bf',1798028623437,20,0,'xo',0,NULL,NULL);
CREATE TABLE gathering (
  code TEXT PRIMARY KEY,
  account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
  token TEXT NOT NULL,
  plan TEXT NOT NULL
);
INSERT INTO "gathering" VALUES('B4PTVMS7',1,'_Mmy1iRUwGLFpRVLMau56fkCKhw-yYEX1ZempO4IuBI','{"name":"Cards at ours","template":"cards","startsAt":"2030-05-01T18:00:00.000Z","timezone":"Europe/Amsterdam","city":"Delft","locale":"en","placeKind":"home","endsAt":"2030-05-02T00:00:00.000Z","address":null,"closed":false}');
CREATE TABLE guest (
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
INSERT INTO "guest" VALUES('6d8bf4d1-98a2-4d92-9fd4-42e96e64b176','B4PTVMS7',1,1,NULL,'{"name":"Lina","status":"coming","adults":1,"kids":0,"avatarId":7,"color":"fire"}',NULL,NULL);
INSERT INTO "guest" VALUES('5f62b47c-6e82-4d21-88c1-b799b2d434e8','B4PTVMS7',0,2,NULL,'{"name":"Omar","status":"coming","adults":2,"kids":1,"avatarId":3,"color":"mint"}',NULL,NULL);
CREATE TABLE night_game (
  id TEXT PRIMARY KEY,
  gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
  record TEXT NOT NULL
);
CREATE TABLE night_result (
  gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
  id TEXT NOT NULL,
  guest TEXT REFERENCES guest ON DELETE SET NULL,
  record TEXT NOT NULL,
  approved INTEGER NOT NULL DEFAULT 0,
  PRIMARY KEY (gathering, id)
);
CREATE TABLE online_table (
  code TEXT PRIMARY KEY,
  request TEXT NOT NULL UNIQUE,
  gathering TEXT,
  expires INTEGER NOT NULL,
  record TEXT NOT NULL
);
CREATE TABLE player (
  account INTEGER PRIMARY KEY REFERENCES account ON DELETE CASCADE,
  id TEXT NOT NULL,
  hidden INTEGER NOT NULL DEFAULT 0
);
INSERT INTO "player" VALUES(1,'cd6dac5e-b2de-4e1d-b9de-f3479f5b56e5',0);
CREATE TABLE remembered (evenings_until INTEGER NOT NULL);
CREATE TABLE result (
  account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
  id TEXT NOT NULL,
  record TEXT NOT NULL,
  kept INTEGER NOT NULL,
  PRIMARY KEY (account, id)
);
INSERT INTO "result" VALUES(1,'0123456789AB','{"id":"0123456789AB","game":"trix","finishedAt":"2030-04-01T20:00:00.000Z","selfId":"00000000-0000-4000-8000-000000000001","players":[{"id":"00000000-0000-4000-8000-000000000001","name":"Lina","avatarId":3,"score":40}]}',1798028623435);
CREATE TABLE room_event (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  gathering TEXT NOT NULL REFERENCES gathering ON DELETE CASCADE,
  guest TEXT NOT NULL REFERENCES guest ON DELETE CASCADE,
  kind TEXT NOT NULL,
  value TEXT NOT NULL,
  at INTEGER NOT NULL
);
CREATE TABLE room_reactions (
  gathering TEXT PRIMARY KEY REFERENCES gathering ON DELETE CASCADE,
  count INTEGER NOT NULL
);
CREATE TABLE session (
  hash TEXT PRIMARY KEY,
  account INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
  used INTEGER NOT NULL
);
INSERT INTO "session" VALUES('84NyIMhMQ9CaGxTjrGfOETTSj6mjc_Eg-KJhS3NsxnQ',1,1798028622529);
INSERT INTO "session" VALUES('yH5ikdefiyucNC8Nky-HpsbGyFRXxFT82ovTByY8IE4',2,1798028622864);
CREATE TABLE suggestion (
  id TEXT PRIMARY KEY,
  record TEXT NOT NULL,
  sent INTEGER NOT NULL
);
CREATE INDEX deed_id ON deed (kind, id);
CREATE INDEX deed_time ON deed (account, at);
CREATE INDEX guest_account ON guest (account);
CREATE INDEX night_game_gathering ON night_game (gathering);
CREATE INDEX table_expires ON online_table (expires);
CREATE INDEX table_gathering ON online_table (gathering);
CREATE INDEX gathering_account ON gathering (account);
CREATE INDEX gathering_end ON gathering (json_extract(plan, '$.endsAt'));
CREATE INDEX bring_item_gathering ON bring_item (gathering);
CREATE INDEX bring_claim_guest ON bring_claim (guest);
CREATE INDEX room_event_gathering ON room_event (gathering);
CREATE INDEX challenge_expires ON challenge (expires);
