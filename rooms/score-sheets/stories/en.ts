/**
 * Holds the English phrases for the stories and the shape that every language has to fill. Pools
 * are read by position, from a start that moves with the seat and the round, so the order of
 * phrases decides who is told what. Four entries give each seat its own phrase when all seats have
 * the same kind.
 */
type Pool = readonly [string, string, string, string];

export type StoryWords = {
  title: string;
  points: string;
  /**
   * Used where a number belongs to two seats: seats 0 and 2 read the first score, 1 and 3 the
   * second.
   */
  pairPoints: string;
  place: string;
  bids: string;
  firsts: string;
  tricks: string;
  bidTricks: string;
  /** For the late hands of a long game; "{n}" is the number of the hand. */
  handResult: Pool;
  /**
   * Read directly by seat, without wrapping, so seat 3 gets the fourth phrase of its kind.
   */
  gameResult: Record<'none' | 'most' | 'some' | 'generic', Pool>;
  /** No phrase may appear twice here, or two players could be told the same. */
  lines: Record<
    'none' | 'most' | 'some' | 'first' | 'placed' | 'bid' | 'positive' | 'negative' | 'zero',
    Pool
  > & { generic: readonly string[] };
};

/**
 * The 24 general phrases match the rules that use them. In tarneeb, hands 5 to 28 walk through
 * them once for each seat. In trix, a seat can have heard 20 phrases by the end of the game and
 * the other seats can take three more, which still leaves one; a shorter list could run out.
 */
export const en: StoryWords = {
  title: 'Table stories',
  points: 'Points',
  pairPoints: 'Pair points',
  place: 'Place',
  bids: 'Bids',
  firsts: 'First finishes',
  tricks: 'Tricks',
  bidTricks: 'Bid in tricks',
  handResult: [
    'Hand {n} tally',
    'Hand {n} on the sheet',
    'What hand {n} brought',
    'Hand {n} in one line',
  ],
  gameResult: {
    none: [
      'Let the others bid',
      'Quiet in the auction',
      'Played without a bid',
      'Cards did the talking',
    ],
    most: [
      'Auction front row',
      'The voice of the auction',
      'Always up for a bid',
      'Set the price all game',
    ],
    some: ['Joined the auction', 'Picked the moments', 'A bid here and there', 'Had a say in it'],
    generic: [
      'The game in one number',
      'The final count',
      'What the pair brought home',
      'The last line of the sheet',
    ],
  },
  lines: {
    none: ['None of these', 'Kept clear of it', 'Empty pockets', 'Left it to the others'],
    most: ['Biggest share', 'Top of the pile', 'Nobody took more', 'The fullest hands'],
    some: ['A part of it', 'A slice of the cake', 'In the mix', 'Took home a little'],
    first: ['First one out', 'Out before everyone', 'The fastest finish', 'Opened the door'],
    placed: ['Out in turn', 'A place in the row', 'Followed the leader', 'Through the door too'],
    bid: ['Won the bid', 'Named the trump', 'Gave the word', 'This hand had a caller'],
    positive: ['On the plus side', 'The sheet smiles', 'Up a step', 'Points in the bag'],
    negative: ['On the minus side', 'An expensive one', 'Down a step', 'The sheet frowns'],
    zero: ['A round zero', 'Nothing moved', 'No change here', 'As quiet as before'],
    generic: [
      'The points story',
      'One more line on the sheet',
      'Seen from this chair',
      'Counted and noted',
      'How it added up',
      'Written in ink',
      'A number to remember',
      'Straight from the sheet',
      'The short version',
      'In plain numbers',
      'The count has spoken',
      'A note in the margin',
      'Fresh from the table',
      "From this chair's diary",
      'Down in the book',
      'One for the archive',
      'The cards decided',
      'As the table saw it',
      'A chapter of the game',
      'The sum of it',
      'The news from this side',
      'Told in one number',
      'A page of the evening',
      'So says the sheet',
    ],
  },
};
