import { Share } from 'react-native';

import { failure } from '@/contracts/refusals';

/** What has happened to a text; undefined if it was not sent, or if the phone does not tell. */
export type Sharing = 'shared' | 'copied' | undefined;

/**
 * Opens the phone's menu for sending a text. Android reports "shared" as soon as the menu opens, so
 * whether the user has sent the text stays unknown.
 */
export async function shareText(message: string): Promise<Sharing> {
  await Share.share({ message }).catch(() => {
    throw failure('not_shared');
  });
  return undefined;
}
