/*
 * Holds the English texts of the challenge and, through their type, sets the keys that the other
 * languages must supply. A key added here therefore breaks the build until each translation has it
 * too.
 */
import { tryAgain } from '@/words/try-again';

/**
 * Some keys are looked up by value: ChallengeScreen uses the game's trouble as an index, so
 * expired, full, taken, storage, invalid, pending and error must keep the names that
 * challenge-game.ts maps failures to. For example, room_full becomes full and shows “Both seats
 * are taken.” The five proverbs, 24 hours and 12 characters are plain text here, so a change to
 * those rules has to be made by hand in each language.
 */
export const en = {
  title: 'Proverb challenge',
  tag: 'You and me, in our own time',
  rules:
    'Five proverbs. One point per correct answer. Play and send the link to a friend; you do not need to be online together. Answers and scores appear after both finish. The link lasts 24 hours.',
  local: 'One phone on the table',
  remote: 'Challenge a friend by link',
  name: 'Your name',
  face: 'Choose your avatar',
  create: 'Create a challenge',
  join: 'Accept challenge',
  code: 'Challenge link or code',
  invalid: 'Enter a Lumora challenge link or a 12-character code.',
  copy: 'Copy challenge link',
  copied: 'Link copied',
  invite: 'Five proverbs, you and me. Open the challenge and play in your own time:',
  turn: 'Proverb',
  submit: 'Confirm answer',
  done: 'Your answers are in!',
  waiting: 'Waiting for your friend. Return to this challenge later on the same device.',
  waitingUnsaved:
    'Waiting for your friend. Leave this page open: this browser will not remember the challenge.',
  alone: 'Send the link to a friend. The first person to join becomes your opponent.',
  progress: 'Answers saved',
  hidden: 'Answers and scores stay hidden until you both finish.',
  refresh: 'Refresh challenge',
  retry: tryAgain.en,
  restore: 'Resume saved challenge',
  new: 'New challenge',
  result: 'Challenge result',
  review: 'Review the answers',
  correct: 'Correct answer',
  close: 'Close challenge',
  closeAsk: 'Closing stops both players from finishing. Close it?',
  cancel: 'Keep it open',
  closed: 'Challenge closed',
  error: 'Could not connect. Your progress is saved; try again.',
  expired: 'This challenge has expired or does not exist.',
  full: 'Both seats are taken. Ask for a new link.',
  taken:
    'That name is taken. Your own challenge? Play on in the app or browser you started in. If not, add a nickname.',
  storage: 'Could not save progress on this device. Allow storage and try again.',
  back: 'Back to games',
  loading: 'Preparing your challenge…',
  privacy:
    'The link is only an invitation. Your way back into this challenge is kept on this device, so keep its data until the challenge ends. Your name and answers are kept with the challenge so your friend can play against them.',
  privacyUnsaved:
    'The link is only an invitation. This browser does not remember the challenge: once you close the app, you cannot come back to it. Your name and answers are kept with the challenge so your friend can play against them.',
  saved: 'Result saved in this device’s hall of fame.',
  saveResult: 'Save result',
  pending: 'A previous request is not confirmed. Retry before answering again.',
  points: 'points',
  empty: 'Your friend',
  expires: 'Available until',
};

/**
 * Derived without “as const”, so the texts written out above count as string, not as their exact
 * wording. With it, a translation would have to repeat the English to compile.
 */
export type ChallengeWords = typeof en;
