/*
 * Feeds series of table views to a PublicAudioTracker and compares the keys of the sounds it
 * reports. A view is written as its difference from a table in hand 3 with five cards played, so a
 * count of 6 means one more card. The tracker compares a view with the last one it kept, hence the
 * order of the views matters.
 */
import { type AudioView, PublicAudioTracker } from './table-sounds';

const lobby: AudioView = {
  table: 'trix:AB',
  hand: 0,
  phase: 'lobby',
  publicPlayedCount: 0,
  lobbyPlayers: ['b'],
  trick: null,
  contract: null,
  doubled: [],
  outcome: null,
};
const playing: AudioView = { ...lobby, hand: 3, phase: 'playing', publicPlayedCount: 5 };

const sounds = (...views: Partial<AudioView>[]) => {
  const tracker = new PublicAudioTracker();
  return views.map((view) => tracker.observe({ ...playing, ...view }).map(({ key }) => key));
};

// A row holds a name, the view before, the view after, and the expected keys without the table's
// prefix.
test.each<[string, Partial<AudioView>, Partial<AudioView>, string[]]>([
  ['a player sits down', lobby, { ...lobby, lobbyPlayers: ['b', 'a'] }, ['0:join:a,b']],
  ['a player leaves the lobby, without a sound', lobby, { ...lobby, lobbyPlayers: [] }, []],
  [
    'the first hand is dealt',
    lobby,
    { ...lobby, phase: 'double', contract: 'king' },
    ['0:deal:deal', '0:contract:king'],
  ],
  ['a card is played', {}, { publicPlayedCount: 6 }, ['3:play:6']],
  [
    'the last card of a trick',
    { trick: 'a:7H' },
    { publicPlayedCount: 6, trick: 'b:QS' },
    ['3:play:6', '3:trick:b:QS'],
  ],
  ['two cards at once make no sound', {}, { publicPlayedCount: 7, trick: 'b:QS' }, []],
  [
    'the next hand, with the same contract',
    { contract: 'king' },
    { hand: 4, publicPlayedCount: 0, contract: 'king' },
    ['4:deal:deal', '4:contract:king'],
  ],
  [
    'a contract is only announced once it is played',
    {},
    { hand: 4, publicPlayedCount: 0, contract: 'king', phase: 'calling' },
    ['4:deal:deal'],
  ],
  ['a new hand that has already begun makes no sound', {}, { hand: 4, publicPlayedCount: 1 }, []],
  ['a hand after a missed one makes no sound', {}, { hand: 5, publicPlayedCount: 0 }, []],
  [
    'the first view of another table makes no sound',
    {},
    { table: 'trix:CD', publicPlayedCount: 6 },
    [],
  ],
  ['a card is doubled', { doubled: ['QS'] }, { doubled: ['QS', 'KH'] }, ['3:double:KH,QS']],
  ['the game is won', { outcome: null }, { outcome: 'win', phase: 'finished' }, ['3:win:result']],
  [
    'a result that was shown before makes no sound',
    { outcome: 'win' },
    { outcome: 'win', phase: 'finished' },
    [],
  ],
])('sounds at a card table: %s', (_, before, after, keys) => {
  // The first view has nothing to be compared with, so it must make no sound whatever it shows.
  expect(sounds(before, after)).toEqual([[], keys.map((key) => `trix:AB:${key}`)]);
});

test('an outdated view is ignored, and after a gap the next card is heard again', () => {
  // The view of hand 4 is dropped without being kept, so the third is compared with hand 5 at five
  // cards: one new card.
  expect(
    sounds({ hand: 5 }, { hand: 4, publicPlayedCount: 9 }, { hand: 5, publicPlayedCount: 6 }),
  ).toEqual([[], [], ['trix:AB:5:play:6']]);
  // From 5 to 8 is too far for a sound, but that view is kept, so 9 is again one card more.
  expect(sounds({}, { publicPlayedCount: 8 }, { publicPlayedCount: 9 })).toEqual([
    [],
    [],
    ['trix:AB:3:play:9'],
  ]);
});
