/**
 * Holds the English texts of the Tarneeb table and sets the shape that the other languages follow.
 * Words in braces are places for values and must keep their names in each language, since the code
 * that fills them knows only those names. Bids are counted from six tricks up: 1 stands for 1 + 6
 * = 7 tricks, and 7 for all 13.
 */
export const en = {
  bidPrompt: 'How many tricks will you take?',
  bidWaiting: '{name} is bidding',
  pass: 'Pass',
  passed: 'Passed',
  kabout: 'Kabout',
  kaboutHint: 'all 13 · {n} if made',
  bidHint: '1 means 7 tricks; 7 is kabout — all 13',
  dealerMatch: 'You dealt: you may take the bid at the same number',
  highest: 'Highest bid: {n} from {name}',
  noBid: 'No bids yet',
  wonBid: '{name} won the bid at {n}',
  bidPart: 'Bid {n} ({tricks})',
  declaredBy: 'taken by {name}',
  scoring:
    'Make the bid, and each trick your team takes is a point. Miss it, and you lose a point for each trick you bid, while the other team scores the tricks it took. All 13 without bidding kabout: {sweep} points. Kabout brings {kabout} if made and costs {lost} if missed.',

  trumpPrompt: 'Name the trump',
  trumpWaiting: '{name} is naming the trump',
  trumpPart: 'Trump {suit}',
  trumpRule:
    'Follow the suit that was led. If you have none of it, you may play a trump: it beats every other suit, and the highest trump takes the trick.',

  yourTurn: 'Your turn',
  yourLead: 'Your lead',
  follow: 'Your turn — follow {suit}',
  waiting: "{name}'s turn",
  lastTrick: '{name} took the last trick',
  takenLine: 'Tricks: us {us} · them {them}',
  partnerTag: 'Partner',

  tricksNone: 'no tricks',
  tricksOne: '1 trick',
  tricksTwo: '2 tricks',
  tricksFew: '{n} tricks',
  tricksMany: '{n} tricks',

  us: 'Us',
  them: 'Them',
  to: 'to {n}',
  allPassed: 'Everyone passed — deal again.',
  nextHand: 'Deal the next hand',
  tie: 'A tie — both sides got there together',

  hidden: 'We covered your hand when you left the app.',
  show: 'Show my cards',

  rejected: 'That one did not go through — look at the table again.',
  recovered: 'The table moved before you; this is where it is now.',
};

/**
 * The object is not `as const`, so each text has the type `string`: translations must have the
 * same keys but are free in their wording. The type does not notice a place such as {name} that is
 * missing or misspelt.
 */
export type TarneebWords = typeof en;
