/*
 * Checks that texts stored on phones can still be read and give the same totals. Each text goes
 * through decodeSheet, which checks its shape, replays its rounds and tries its half entered
 * round; the totals and the choices of house rules are then worked out from the sheet that comes
 * back. STORED is a Record over SheetGame, so the type check asks for a text for each game. A
 * change to the schema, the replay or the scoring that breaks open games shows up here.
 */
import type { SheetGame } from '@/contracts/results';
import { seatTotals, teamTotals } from '@/scorebook/engine/progress/progress';
import { ruleChoice, visibleRules } from '@/scorebook/engine/rule-choices';

import { decodeSheet } from './sheet-text';

/**
 * Open games with their totals, as phones hold them while the app learns a new house rule. These
 * texts must never change: the new rule's field is optional instead.
 */
const STORED: Record<SheetGame, [totals: number[], text: string]> = {
  trix: [
    [270, -75],
    '{"kind":"lumora-score-sheet","schemaVersion":1,"id":"0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d","createdAt":"2026-05-01T20:00:00.000Z","updatedAt":"2026-05-01T20:00:00.000Z","game":"trix","mode":"teams","players":[{"id":"p0","name":"Amal","face":0},{"id":"p1","name":"Basel","face":1},{"id":"p2","name":"Carla","face":2},{"id":"p3","name":"Dana","face":3}],"teams":[{"name":null,"seats":[0,2]},{"name":null,"seats":[1,3]}],"start":2,"rules":{"game":"trix","king":-75,"queen":-25,"diamond":-10,"trick":-15,"ladder":[200,150,100,50],"doubling":true,"teamScoring":"worstLoses"},"rounds":[{"id":"twos","at":"2026-05-01T20:00:00.000Z","kind":"redeal","dealer":2,"reason":"trixTwos"},{"id":"r1","at":"2026-05-01T20:00:00.000Z","kind":"trix","king":2,"facts":{"contract":"king","takenBy":1,"doubled":{"holder":1,"ledBy":0}}},{"id":"r2","at":"2026-05-01T20:00:00.000Z","kind":"trix","king":2,"facts":{"contract":"queens","queens":{"spades":{"takenBy":0,"doubled":null},"hearts":{"takenBy":1,"doubled":{"holder":2,"ledBy":null}},"diamonds":{"takenBy":2,"doubled":null},"clubs":{"takenBy":3,"doubled":null}}}},{"id":"r3","at":"2026-05-01T20:00:00.000Z","kind":"trix","king":2,"facts":{"contract":"ladder","order":[2,0,1,3]}},{"id":"r4","at":"2026-05-01T20:00:00.000Z","kind":"trix-typed","king":2,"contract":"diamonds","points":[-130,0,0,0]}],"pending":null,"draft":{"step":"counts","facts":{"kind":"trix","contract":"tricks","typed":false,"takenBy":null,"holder":null,"ledBy":null,"perQueen":false,"queens":{"spades":{"takenBy":null,"holder":null,"ledBy":null},"hearts":{"takenBy":null,"holder":null,"ledBy":null},"diamonds":{"takenBy":null,"holder":null,"ledBy":null},"clubs":{"takenBy":null,"holder":null,"ledBy":null}},"counts":[4,null,null,null],"auto":null,"order":[],"points":[null,null,null,null]}},"status":"playing","endedEarly":false,"endedAt":null,"confirmedAt":null,"origin":"games","nextKing":null}',
  ],
  tarneeb: [
    [0, 9],
    '{"kind":"lumora-score-sheet","schemaVersion":1,"id":"0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d","createdAt":"2026-05-01T20:00:00.000Z","updatedAt":"2026-05-01T20:00:00.000Z","game":"tarneeb","mode":"teams","players":[{"id":"p0","name":"Amal","face":0},{"id":"p1","name":"Basel","face":1},{"id":"p2","name":"Carla","face":2},{"id":"p3","name":"Dana","face":3}],"teams":[{"name":null,"seats":[0,2]},{"name":null,"seats":[1,3]}],"start":0,"rules":{"game":"tarneeb","target":41,"scoreBidNotTricks":false,"defendersScoreOnMade":false,"kaboutFailedDefendersDouble":true,"allowNoTrump":true},"rounds":[{"id":"r0","at":"2026-05-01T20:00:00.000Z","kind":"tarneeb","dealer":0,"facts":{"bidder":1,"bid":8,"trump":"none","bidderTeamTricks":9}}],"pending":null,"draft":{"step":"trump","facts":{"kind":"tarneeb","bidder":2,"bid":9,"trump":null,"tricks":null}},"status":"playing","endedEarly":false,"endedAt":null,"confirmedAt":null,"origin":"games","nextKing":null}',
  ],
  fortyone: [
    [6, 5],
    '{"kind":"lumora-score-sheet","schemaVersion":1,"id":"0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d","createdAt":"2026-05-01T20:00:00.000Z","updatedAt":"2026-05-01T20:00:00.000Z","game":"fortyone","mode":"teams","players":[{"id":"p0","name":"Amal","face":0},{"id":"p1","name":"Basel","face":1},{"id":"p2","name":"Carla","face":2},{"id":"p3","name":"Dana","face":3}],"teams":[{"name":null,"seats":[0,2]},{"name":null,"seats":[1,3]}],"start":3,"rules":{"game":"fortyone","target":41,"minimumBid":1,"minimumTotalValue":11,"doubleFromSeven":true,"exactBid":false},"rounds":[{"id":"r0","at":"2026-05-01T20:00:00.000Z","kind":"fortyone","dealer":3,"facts":{"bids":[2,3,4,2],"taken":[3,3,4,3]}}],"pending":{"dealer":0,"bids":[3,3,4,2]},"draft":{"step":"taken","facts":{"kind":"fortyone","phase":"taken","bids":[3,3,4,2],"taken":[null,4,null,null],"auto":null}},"status":"playing","endedEarly":false,"endedAt":null,"confirmedAt":null,"origin":"games","nextKing":null}',
  ],
  baloot: [
    [26, 0],
    '{"kind":"lumora-score-sheet","schemaVersion":1,"id":"0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d","createdAt":"2026-05-01T20:00:00.000Z","updatedAt":"2026-05-01T20:00:00.000Z","game":"baloot","mode":"teams","players":[{"id":"p0","name":"Amal","face":0},{"id":"p1","name":"Basel","face":1},{"id":"p2","name":"Carla","face":2},{"id":"p3","name":"Dana","face":3}],"teams":[{"name":null,"seats":[0,2]},{"name":null,"seats":[1,3]}],"start":0,"rules":{"game":"baloot","target":152},"rounds":[{"id":"r0","at":"2026-05-01T20:00:00.000Z","kind":"free","facts":{"points":[26,0]}}],"pending":null,"draft":{"step":"review","facts":{"kind":"free","wentOut":null,"points":[null,16]}},"status":"playing","endedEarly":false,"endedAt":null,"confirmedAt":null,"origin":"games","nextKing":null}',
  ],
  uno: [
    [0, 45, 0],
    '{"kind":"lumora-score-sheet","schemaVersion":1,"id":"0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d","createdAt":"2026-05-01T20:00:00.000Z","updatedAt":"2026-05-01T20:00:00.000Z","game":"uno","mode":"solo","players":[{"id":"p0","name":"Amal","face":0},{"id":"p1","name":"Basel","face":1},{"id":"p2","name":"Carla","face":2}],"teams":null,"start":0,"rules":{"game":"uno","target":500,"scoring":"winnerCollects"},"rounds":[{"id":"r0","at":"2026-05-01T20:00:00.000Z","kind":"free","facts":{"points":[0,45,0],"wentOut":1}}],"pending":null,"draft":null,"status":"playing","endedEarly":false,"endedAt":null,"confirmedAt":null,"origin":"games","nextKing":null}',
  ],
  other: [
    [30, 12],
    '{"kind":"lumora-score-sheet","schemaVersion":1,"id":"0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d","createdAt":"2026-05-01T20:00:00.000Z","updatedAt":"2026-05-01T20:00:00.000Z","game":"other","mode":"solo","players":[{"id":"p0","name":"Amal","face":0},{"id":"p1","name":"Basel","face":1}],"teams":null,"start":0,"rules":{"game":"other","target":100,"lowerWins":false},"rounds":[{"id":"r0","at":"2026-05-01T20:00:00.000Z","kind":"free","facts":{"points":[30,12]}}],"pending":null,"draft":null,"status":"ended","endedEarly":true,"endedAt":"2026-05-01T20:00:00.000Z","confirmedAt":null,"origin":"games","nextKing":null}',
  ],
};

// Each game runs as a test of its own, named by its key. For trix, the totals come from four
// scored rounds. The first team gets 75 for leading to the doubled king, loses 25 on the queens,
// gets 200 + 150 on the ladder and loses the typed 130, which makes 270. The second team loses 150
// on the king and 75 on the queens, and gets 100 + 50 on the ladder, which makes -75. The redeal
// adds nothing.
test.each(Object.entries(STORED))(
  '%s: a game that an older version has stored goes on',
  (_, [totals, text]) => {
    // The rules in these texts go through validRules on this call, so a new rule field that is
    // required there would make the sheet storage_corrupt.
    const read = decodeSheet(text);
    // Throwing puts the reason for the refusal into the test's failure, and it also narrows the
    // type, so that sheet and droppedDraft can be taken out below.
    if (!read.ok) throw new Error(read.error);
    const { sheet, droppedDraft } = read;
    // Games without teams have no team totals, so the totals by seat are compared instead: three
    // numbers for uno, two for other. In tarneeb, seat 1 bids 8 and its team takes 9 tricks; the
    // tricks count, not the bid, and the defenders get nothing, so the totals are [0, 9]. In
    // fortyone, each seat makes its bid and scores it: 2 + 4 and 3 + 2 give [6, 5]. False for
    // droppedDraft means that the half entered rounds in four of the texts still fit their sheets;
    // the other two texts have none.
    expect([teamTotals(sheet) ?? seatTotals(sheet), droppedDraft]).toEqual([totals, false]);
    // Where the field of a newer rule is missing, the players still see by which choice they play.
    const choices = visibleRules(sheet.game, sheet.mode).map((rule) =>
      ruleChoice(sheet.rules, rule),
    );
    // A null here would be a visible rule for which no choice matches the stored rules. A new rule
    // therefore needs a choice that also matches when its field is absent.
    expect(choices).not.toContain(null);
  },
);
