/*
 * Lets the share menu fail once and the clipboard twice, and expects the same error, `not_shared`,
 * each time.
 */
import { Share } from 'react-native';

import { shareText } from './share-text';

const { copyText } = jest.requireActual('./clipboard');
// One copy resolves to false and the next rejects, which is why `copyText` is in the loop twice.
jest.mock('expo-clipboard', () => ({
  setStringAsync: jest
    .fn()
    .mockResolvedValueOnce(false)
    .mockRejectedValueOnce(new Error('The text is too long.')),
}));

test('whatever the phone refuses to copy or share, the app knows that this has failed', async () => {
  jest.spyOn(Share, 'share').mockRejectedValueOnce(new Error('No activity'));
  for (const send of [shareText, copyText, copyText]) {
    await expect(send('https://lumora.test/s/ABCDEFGH')).rejects.toThrow('not_shared');
  }
});
