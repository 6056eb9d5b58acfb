/*
 * Checks a round from its deal to its end, by building a state, sending it one action at a time
 * and comparing parts of the state and the event that come back. Deals come from
 * `createColorRound` with numbered seeds, so they repeat exactly, while most other tests lay out a
 * table by card faces with `roundWith`. Moves go through `applyColorAction`, or through `lay` when
 * a card is laid, and the state returned by one move is passed to the next. Several tests send
 * different moves to the same earlier state, which works because a move returns a new state.
 */
import { CardCoreError } from '@/cards/kernel';

import { applyColorAction } from './apply';
import { colorCardById, shuffleColorCardDeck } from './deck';
import { canPlayColorCard, topCard } from './legal';
import { type ColorRoundSetup, createColorRound, takeCards } from './round';
import { decodeColorRoundState } from './round-snapshot';
import { COLOR_CLASSIC_RULES, COLOR_DEFAULT_RULES } from './rules';
import { faceOf, handOf, lay, roundWith, seedHex } from './test-rounds';

/**
 * Takes a function rather than a result, so that the error is thrown inside `expect` and can be
 * caught there.
 */
const fails = (code: CardCoreError['code'], act: () => unknown) =>
  expect(act).toThrow(new CardCoreError(code));

/**
 * A setup that is accepted as it stands, so a test that changes one field shows the effect of that
 * field alone. With dealer 0 and two players, seat 1 begins.
 */
const setup: ColorRoundSetup = {
  roundId: 'r.1',
  mode: 'individual',
  playerCount: 2,
  dealer: 0,
  seedHex: seedHex(1),
  rules: COLOR_DEFAULT_RULES,
};

/** Returns the first deal whose open card is of the given kind. */
function opening(kind: string, changes: Partial<ColorRoundSetup> = {}) {
  // The loop has no upper limit. A kind without a colour would keep it running forever, since the
  // deal never opens with such a card. `changes` is spread last, so a `seedHex` in it would also
  // fix the deal and stop the search from moving on.
  for (let seed = 1; ; seed += 1) {
    const round = createColorRound({ ...setup, seedHex: seedHex(seed), ...changes });
    if (topCard(round).kind === kind) return round;
  }
}

describe('the deal', () => {
  test('begins with the seat after the dealer, and skips wild cards for the first open card', () => {
    for (let seed = 1; seed < 40; seed += 1) {
      const round = createColorRound({ ...setup, seedHex: seedHex(seed) });
      // Must match the nonce that `createColorRound` builds from the round id, or this shuffle
      // gives another deck.
      const nonce = 'colors:r.1:deal';
      const deck = shuffleColorCardDeck({ seedHex: seedHex(seed), nonce }).deck;
      const ids = deck.map((card) => card.id);
      // Cards are dealt one at a time from the seat after dealer 0, so seat 1 gets places 0, 2, 4
      // and so on, and seat 0 gets the odd ones. The two hands use up places 0 to 13.
      expect(round.hands[1].slice(0, 7)).toEqual([0, 2, 4, 6, 8, 10, 12].map((at) => ids[at]));
      expect(round.hands[0].slice(0, 7)).toEqual([1, 3, 5, 7, 9, 11, 13].map((at) => ids[at]));
      // The place of the first coloured card equals the number of wild cards before it. If it is
      // 2, cards 14 and 15 go to the bottom, card 16 opens, and the draw pile runs from card 17 to
      // the end, followed by 14 and 15.
      const wilds = deck.slice(14).findIndex((card) => card.color !== null);
      expect(round.discard).toEqual([ids[14 + wilds]]);
      expect(round.drawPile).toEqual([...ids.slice(15 + wilds), ...ids.slice(14, 14 + wilds)]);
    }
    // The round id is part of the nonce, so the same seed deals other hands in another round.
    expect(createColorRound({ ...setup, roundId: 'r.2' }).hands).not.toEqual(
      createColorRound(setup).hands,
    );
  });

  test('the first open card takes effect', () => {
    expect(opening('number')).toMatchObject({ turn: 1, direction: 1, pendingDraw: null });
    expect(opening('reverse')).toMatchObject({ turn: 0, direction: -1 });
    expect(opening('skip')).toMatchObject({ turn: 0, direction: 1 });
    // With stacking, the two cards stay pending and seat 1 keeps the turn, so it may answer with a
    // draw card. Its hand is still the seven cards dealt.
    const stacked = opening('draw-two');
    expect(stacked).toMatchObject({ turn: 1, pendingDraw: { count: 2, kind: 'draw-two' } });
    expect(stacked.hands[1]).toHaveLength(7);
    // Without stacking, seat 1 takes the two cards during the deal, 7 + 2 = 9, and loses its turn.
    // Three players make the next seat, 2, differ from the dealer.
    const taken = opening('draw-two', { rules: COLOR_CLASSIC_RULES, playerCount: 3 });
    expect(taken).toMatchObject({ turn: 2, pendingDraw: null });
    expect(taken.hands[1]).toHaveLength(9);
  });

  // Each case breaks one rule: a space in the id, an id over 64 characters, a dealer beyond seat
  // 1, capital letters in the seed, pairs with only two players, and an unknown field.
  test.each([
    { roundId: 'a b' },
    { roundId: 'x'.repeat(65) },
    { dealer: 2 },
    { seedHex: 'F'.repeat(64) },
    { mode: 'pairs' as const },
    { extra: 1 },
  ])('a setup with %j is refused', (changes) => {
    fails('invalid_input', () => createColorRound({ ...setup, ...changes }));
  });

  test('the discard pile is shuffled and drawn, too, before the cards run out', () => {
    const hands = ['red 1', 'red 2'];
    // The spread makes a copy whose fields `takeCards` can reassign.
    const round = { ...roundWith({ hands, discard: 'red 3', pile: 'red 4' }) };
    const buried = round.discard.length - 1;
    // The one card in the pile is taken first, then all the cards under the top card are shuffled
    // into a new pile and taken as well. The top card stays, so fewer than 500 are moved.
    expect(takeCards(round, 0, 500)).toBe(1 + buried);
    expect(round).toMatchObject({ recycleCount: 1, drawPile: [] });
    expect(round.discard.map((id) => faceOf(colorCardById(id)))).toEqual(['red 3']);
    // With one card left in the discard pile there is nothing to shuffle. The call must stop at
    // once, however large the count, and leave `recycleCount` as it was, because that number is
    // part of the next shuffle's nonce.
    expect(takeCards(round, 0, 2 ** 53 - 1)).toBe(0);
    expect(round.recycleCount).toBe(1);
  });
});

describe('which card may be laid', () => {
  const faces = 'blue 5, green skip, wild, wild-draw-four, blue draw-two, red 3';
  const legal = (discard: string, changes: object = {}) => {
    const round = roundWith({ hands: [faces, 'red 9, red 9'], discard, ...changes });
    // Pairs each face with the card id at the same place, so `handOf` must keep the order of the
    // hand.
    return handOf(round, 0).filter((_, at) => canPlayColorCard(round, 0, round.hands[0][at]));
  };

  test('by colour, number or symbol, and by the kind of a pending draw', () => {
    expect(legal('green 5')).toEqual(['blue 5', 'green skip', 'wild', 'wild-draw-four']);
    expect(legal('red skip')).toEqual(['green skip', 'wild', 'wild-draw-four', 'red 3']);
    // A pending draw overrides colour: red 3 and the plain wild card would fit a red card
    // otherwise, but only a draw card may answer. A wild draw four may go on a draw two.
    expect(legal('red draw-two', { pendingDraw: { count: 2, kind: 'draw-two' } })).toEqual([
      'wild-draw-four',
      'blue draw-two',
    ]);
    // The reverse does not hold: the blue draw two is refused on a wild draw four, even though
    // blue is the colour to follow.
    const four = { pendingDraw: { count: 4, kind: 'wild-draw-four' }, color: 'blue' };
    expect(legal('wild-draw-four', four)).toEqual(['wild-draw-four']);
  });

  test('after a draw, only the card just drawn', () => {
    const round = roundWith({ hands: ['red 1, blue 2', 'red 9, red 9'], discard: 'red 5' });
    const { state, event } = applyColorAction(round, 0, { type: 'draw' });
    expect(event.draws).toEqual([{ seat: 0, count: 1 }]);
    expect(state).toMatchObject({ phase: 'after-draw', turn: 0 });
    // Red 1 matches the colour of red 5 and could have been laid before the draw.
    fails('invalid_input', () => lay(state, 0, 'red 1'));
    fails('invalid_phase', () => applyColorAction(state, 0, { type: 'draw' }));
    // `takeCards` adds to the end of the hand, so the drawn card is at place 2, after the two
    // cards held before.
    expect(lay(state, 0, handOf(state, 0)[2]).state.turn).toBe(1);
  });

  test('out of turn, only a card identical to the top card', () => {
    const hands = ['red 1, red 2', 'blue 7, red 2', 'red 1, red 3', 'red 7, blue 1, blue 2'];
    const table = { hands, discard: 'red 7', turn: 1 };
    fails('out_of_turn', () => lay(roundWith(table), 3, 'red 7'));
    // It is seat 1's turn, and only seat 3 holds a second red 7. Blue 1 fails because it is not
    // identical, and seat 0 fails because it does not hold the card it names.
    const round = roundWith({ ...table, rules: { jumpIn: true } });
    fails('invalid_input', () => lay(round, 3, 'blue 1'));
    fails('invalid_input', () => lay(round, 0, 'red 7'));
    const { state, event } = lay(round, 3, 'red 7');
    // Play goes on from the seat that jumped in, so the turn passes from 3 to 0 and seats 1 and 2
    // are passed over.
    expect(state.turn).toBe(0);
    expect(event).toMatchObject({ jumpIn: true, seat: 3 });
  });
});

describe('wild cards', () => {
  const hands = ['red 3, wild, blue 2', 'red 9, red 9'];
  test('need a choice of colour, which other cards must not come with', () => {
    const round = roundWith({ hands, discard: 'red 5' });
    fails('invalid_input', () => lay(round, 0, 'wild'));
    fails('invalid_input', () => lay(round, 0, 'red 3', { color: 'red' }));
    expect(lay(round, 0, 'wild', { color: 'blue' }).event).toMatchObject({ color: 'blue' });
  });

  // Seat 0 lays a wild draw four on red 5 and seat 1 answers, so red is the colour that decides
  // the challenge. Until the answer comes, seat 1 may not lay a card and seat 2 may not challenge.
  // The outcome is still null at this point, even if seat 0 has no cards left.
  const challenged = (faces: string, answer: string) => {
    const rules = COLOR_CLASSIC_RULES;
    const round = roundWith({ hands: [faces, 'red 9, red 9', 'red 8'], discard: 'red 5', rules });
    const { state } = lay(round, 0, 'wild-draw-four', { color: 'green' });
    expect(state).toMatchObject({ phase: 'challenge', turn: 1, outcome: null });
    fails('invalid_phase', () => lay(state, 1, 'red 9'));
    fails('out_of_turn', () => applyColorAction(state, 2, { type: 'challenge' }));
    return applyColorAction(state, 1, { type: answer });
  };

  // Holding red 1 makes the offender guilty: seat 0 draws 4 and seat 1 keeps its turn. Without a
  // red card the challenge fails, so seat 1 draws 4 + 2 = 6 and the turn goes to seat 2. If seat 1
  // just draws, it takes 4 and the result stays null, although red 1 was held.
  test.each([
    ['red 1, blue 1, wild-draw-four', 'challenge', 'guilty', { seat: 0, count: 4 }, 1],
    ['blue 2, blue 1, wild-draw-four', 'challenge', 'clear', { seat: 1, count: 6 }, 2],
    ['red 1, blue 1, wild-draw-four', 'draw', null, { seat: 1, count: 4 }, 2],
  ])(
    'a wild draw four laid from "%s" and answered with "%s" has the challenge result %j',
    (faces, answer, challengeResult, draw, turn) => {
      const { state, event } = challenged(faces, answer);
      expect(event).toMatchObject({ challengeResult, draws: [draw], color: 'green' });
      expect(state).toMatchObject({ phase: 'playing', turn, challenge: null, pendingDraw: null });
    },
  );

  test('a wild draw four as the last card ends the round once it is answered', () => {
    // An empty hand holds no red card, so the challenge must fail. Seat 1 ends with 2 + 6 = 8
    // cards, which shows that the penalty is dealt before the round is closed.
    const { state, event } = challenged('wild-draw-four', 'challenge');
    expect(event).toMatchObject({ challengeResult: 'clear', draws: [{ seat: 1, count: 6 }] });
    expect(state).toMatchObject({ phase: 'finished', turn: 0, outcome: { finisher: 0 } });
    expect(state.hands[1]).toHaveLength(8);
    fails('invalid_phase', () => applyColorAction(state, 0, { type: 'draw' }));
  });
});

describe('draw cards', () => {
  test('stack up until a player takes all the cards', () => {
    const hands = [
      'red draw-two, red 1, red 2',
      'blue draw-two, red 1, red 3',
      'wild-draw-four, red 8, red 3',
    ];
    let round = lay(roundWith({ hands, discard: 'red 5' }), 0, 'red draw-two').state;
    round = lay(round, 1, 'blue draw-two').state;
    // The default rules have no challenge, so this card joins the stack directly: 2 + 2 + 4 = 8.
    // The stack takes the kind of the card laid last.
    round = lay(round, 2, 'wild-draw-four', { color: 'green' }).state;
    expect(round).toMatchObject({ turn: 0, pendingDraw: { count: 8, kind: 'wild-draw-four' } });
    const { state, event } = applyColorAction(round, 0, { type: 'draw' });
    expect(event.draws).toEqual([{ seat: 0, count: 8 }]);
    expect(state).toMatchObject({ turn: 1, phase: 'playing', pendingDraw: null });
  });

  test('laid as the last card make the next seat take the whole stack at once', () => {
    const round = roundWith({
      hands: ['blue draw-two', 'red 1'],
      discard: 'red draw-two',
      pendingDraw: { count: 2, kind: 'draw-two' },
    });
    // The stack grows to 2 + 2 = 4. It cannot stay pending as usual, because a finished round
    // takes no more moves.
    const { state, event } = lay(round, 0, 'blue draw-two');
    expect(event).toMatchObject({ draws: [{ seat: 1, count: 4 }], outcome: { finisher: 0 } });
    expect(state.phase).toBe('finished');
  });

  test('cannot stack past the largest whole number', () => {
    // Two more would make 2 ** 53, one above the largest whole number that can be counted exactly.
    // The move is refused, so the count never loses precision.
    const count = 2 ** 53 - 2;
    const pendingDraw = { count, kind: 'draw-two' as const };
    const hands = ['blue draw-two, red 1', 'red 1'];
    const round = roundWith({ hands, discard: 'red draw-two', pendingDraw });
    fails('invalid_input', () => lay(round, 0, 'blue draw-two'));
    // Drawing is still possible and gives what there is: 104 cards, which is all of them but the
    // three in the hands and the top card.
    expect(applyColorAction(round, 0, { type: 'draw' }).event.draws[0].count).toBe(104);
  });

  test('with two players a reverse, a skip and a draw two all give another turn', () => {
    const hands = ['red reverse, red skip, red draw-two, red 1, red 2', 'red 1'];
    // Stacking is off, so seat 1 takes the two cards at once and loses its turn, as with a skip.
    // Every face is laid from the same starting round.
    const round = roundWith({ hands, discard: 'red 5', rules: { stacking: false } });
    for (const face of ['red reverse', 'red skip', 'red draw-two']) {
      expect(lay(round, 0, face).state.turn).toBe(0);
    }
  });
});

describe('the last card', () => {
  const hands = [
    'red 1, red 2',
    'red 9, red 9, red 8',
    'blue 1, blue 2, blue 3',
    'green 1, green 2',
  ];
  const discard = 'red 5';

  test('cannot be caught if the player called it while laying the card before', () => {
    const { state, event } = lay(roundWith({ hands, discard }), 0, 'red 1', { declareOne: true });
    expect(event.declared).toBe(true);
    expect(state).toMatchObject({ uncalledSeat: null, announced: [true, false, false, false] });
    fails('invalid_phase', () => applyColorAction(state, 1, { type: 'catch', target: 0 }));
  });

  test('can be caught by opponents until the next move if the player has not called it', () => {
    // In pairs, seat 2 is the partner of seat 0 and so may not catch it, and no seat can catch
    // itself.
    const { state } = lay(roundWith({ hands, discard, mode: 'pairs' }), 0, 'red 1');
    expect(state.uncalledSeat).toBe(0);
    fails('invalid_phase', () => applyColorAction(state, 2, { type: 'catch', target: 0 }));
    fails('invalid_phase', () => applyColorAction(state, 0, { type: 'catch', target: 0 }));
    // Seat 3 may catch although it is seat 1's turn, and the turn does not move.
    const caught = applyColorAction(state, 3, { type: 'catch', target: 0 });
    expect(caught.event.draws).toEqual([{ seat: 0, count: 2 }]);
    expect(caught.state).toMatchObject({ turn: 1, uncalledSeat: null });

    // Back to the state before the catch: a late call closes the chance, and so does a draw by the
    // next seat.
    const late = applyColorAction(state, 0, { type: 'declare' }).state;
    expect(late).toMatchObject({ uncalledSeat: null, announced: [true, false, false, false] });
    const drawn = applyColorAction(state, 1, { type: 'draw' }).state;
    fails('invalid_phase', () => applyColorAction(drawn, 3, { type: 'catch', target: 0 }));
  });

  test('may not be called with three cards in hand, nor when the rule is off', () => {
    const called = { declareOne: true };
    // Laying one of three cards leaves two, so there is no last card to call.
    fails('invalid_input', () => lay(roundWith({ hands, discard, turn: 1 }), 1, 'red 9', called));
    const silent = roundWith({ hands, discard, rules: { lastCardCall: false } });
    fails('invalid_input', () => lay(silent, 0, 'red 1', called));
    fails('invalid_phase', () => applyColorAction(silent, 0, { type: 'declare' }));
  });
});

describe('sevens and zeros', () => {
  const rules = { sevenZero: true };
  const hands = ['red 7, blue 1, blue 2', 'red 0, green 1', 'red 2, red 3, red 4, red 5'];

  test('a seven swaps hands with the chosen seat', () => {
    const round = roundWith({ hands, discard: 'red 9', rules });
    // Refused are a missing choice, the player's own seat, a seat beyond the three at the table, a
    // negative one and one too large to be exact.
    for (const swapWith of [undefined, 0, 3, -1, 2 ** 60]) {
      const choice = swapWith === undefined ? {} : { swapWith };
      fails('invalid_input', () => lay(round, 0, 'red 7', choice));
    }
    const { state, event } = lay(round, 0, 'red 7', { swapWith: 2 });
    expect(event.swap).toEqual({ seat: 0, with: 2 });
    // The seven leaves the hand before the swap, so seat 2 receives two cards and seat 0 receives
    // four.
    expect(handOf(state, 2)).toEqual(['blue 1', 'blue 2']);
    expect(state.hands[0]).toHaveLength(4);
  });

  test('a zero passes every hand on, and clears all calls', () => {
    const round = roundWith({ hands, discard: 'red 9', rules, turn: 1, direction: -1 });
    const { state, event } = lay(round, 1, 'red 0', { declareOne: true });
    expect(event).toMatchObject({ rotated: true, declared: true });
    // After the zero is laid the hands hold 3, 1 and 4 cards. Play runs backwards, so each hand
    // goes to the seat below: seat 0 gets 1, seat 1 gets 4 and seat 2 gets 3. The call was
    // accepted, but it no longer fits the seat that made it, so it is cleared.
    expect(state.hands.map((hand) => hand.length)).toEqual([1, 4, 3]);
    expect(state).toMatchObject({ announced: [false, false, false], uncalledSeat: null, turn: 0 });
  });

  test('only end the round when laid as the last card', () => {
    const round = roundWith({ hands: ['red 7', 'red 1'], discard: 'red 9', rules });
    // The last card has no hand left to swap, so even a valid seat is refused as a choice.
    fails('invalid_input', () => lay(round, 0, 'red 7', { swapWith: 1 }));
    expect(lay(round, 0, 'red 7').event).toMatchObject({ swap: null, outcome: { finisher: 0 } });
  });
});

describe('drawing', () => {
  test('may go on until a playable card comes', () => {
    const round = roundWith({
      hands: ['blue 1', 'blue 2'],
      discard: 'red 5',
      pile: 'green 1, green 2, red 4, red 3',
      rules: { drawUntilPlayable: true },
    });
    const { state, event } = applyColorAction(round, 0, { type: 'draw' });
    // Green 1 and green 2 do not fit red 5, so drawing stops at red 4 and leaves red 3 in the
    // pile.
    expect(event.draws).toEqual([{ seat: 0, count: 3 }]);
    expect(faceOf(colorCardById(state.drawnCardId))).toBe('red 4');
  });

  test('a round stalls when all players pass in a row with no card left to draw', () => {
    const rules = { drawUntilPlayable: true };
    const start = roundWith({ hands: ['blue 1', 'blue 2'], discard: 'red 5', rules });
    // Seat 1 holds all the other cards but one, which cannot be laid.
    let round = decodeColorRoundState({
      ...start,
      hands: [start.hands[0], [...start.hands[1], ...start.drawPile.slice(0, -1)]],
      drawPile: start.drawPile.slice(-1),
      discard: start.discard,
      turn: 1,
    });
    round = applyColorAction(round, 1, { type: 'draw' }).state;
    // Seat 1 has just drawn the last card, so its first pass does not count. Seat 0 and then seat
    // 1 find nothing to draw and pass, and only that second empty pass ends the round.
    for (const action of ['pass', 'draw', 'pass', 'draw', 'pass']) {
      expect(round.outcome).toBeNull();
      round = applyColorAction(round, round.turn, { type: action }).state;
    }
    expect(round).toMatchObject({
      phase: 'finished',
      outcome: { reason: 'stalled', finisher: null, winnerSeats: [], award: 0 },
    });
    expect(decodeColorRoundState(round)).toEqual(round);
  });
});

// A number that is not a seat at this table is refused before the turn is looked at. Names such as
// `toString` and `__proto__` must not be found as inherited properties. `JSON.parse` is used
// because it creates an own field called `__proto__`, whereas an object literal would set the
// prototype.
test.each([
  [4, { type: 'draw' }, 'unauthorized'],
  [-1, { type: 'draw' }, 'unauthorized'],
  [0.5, { type: 'draw' }, 'unauthorized'],
  [1, { type: 'draw' }, 'out_of_turn'],
  [0, { type: 'pass' }, 'invalid_phase'],
  [0, { type: 'challenge' }, 'invalid_phase'],
  [0, { type: 'draw', count: 9 }, 'invalid_input'],
  [0, { type: 'toString' }, 'invalid_input'],
  [0, { type: 'catch', target: 1e300 }, 'invalid_input'],
  [0, { type: 'play', cardId: '__proto__' }, 'invalid_input'],
  [0, { type: 'play', cardId: '\ud800' }, 'invalid_input'],
  [0, JSON.parse('{"type": "play", "cardId": "x", "__proto__": 1}'), 'invalid_input'],
  [0, { type: 'play', cardId: 'colors:red:number:1:1', color: undefined }, 'invalid_input'],
  [0, 'draw', 'invalid_input'],
  [0, null, 'invalid_input'],
] as const)('seat %d may not send %j: %s', (seat, action, code) => {
  const round = roundWith({ hands: ['red 1, red 2', 'red 9'], discard: 'red 5' });
  fails(code, () => applyColorAction(round, seat, action));
});
