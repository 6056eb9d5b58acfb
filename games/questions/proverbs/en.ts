/** A proverb with a gap, the answer, and three wrong endings. */
export type ProverbRow = readonly [
  prompt: string,
  answer: string,
  wrong: string,
  wrong: string,
  wrong: string,
];

/**
 * `read` takes the first text as the prompt and the next as the answer, and keeps all four endings
 * as choices: the first row gives the answer "broth" among "broth", "kitchen", "barbecue" and
 * "group chat". That the answer stands first gives nothing away, since `dealProverbs` shuffles the
 * endings for display. An ending that repeats the answer would keep its proverb from being dealt.
 * All 15 answers have at most six letters.
 */
export const en: readonly ProverbRow[] = [
  ['Too many cooks spoil the ____', 'broth', 'kitchen', 'barbecue', 'group chat'],
  ['The early bird catches the ____', 'worm', 'bus', 'flu', 'last croissant'],
  ['When the cat’s away, the mice will ____', 'play', 'nap', 'order pizza', 'work from home'],
  ['A watched pot never ____', 'boils', 'burns', 'complains', 'texts back'],
  ['Curiosity killed the ____', 'cat', 'mood', 'battery', 'surprise party'],
  ['Don’t put all your eggs in one ____', 'basket', 'omelette', 'suitcase', 'pocket'],
  ['Don’t count your chickens before they ____', 'hatch', 'wake up', 'sit still', 'cross the road'],
  ['The grass is always greener on the other ____', 'side', 'phone', 'football pitch', 'balcony'],
  ['Don’t judge a book by its ____', 'cover', 'film', 'price', 'weight'],
  ['Where there’s smoke, there’s ____', 'fire', 'toast', 'a barbecue', 'no dinner'],
  ['You can’t teach an old dog new ____', 'tricks', 'dances', 'passwords', 'emojis'],
  ['Better late than ____', 'never', 'early', 'hungry', 'on a Monday'],
  ['Rome wasn’t built in a ____', 'day', 'hurry', 'lunch break', 'spreadsheet'],
  ['Actions speak louder than ____', 'words', 'neighbours', 'capital letters', 'karaoke'],
  ['Every cloud has a silver ____', 'lining', 'spoon', 'umbrella', 'car'],
];
