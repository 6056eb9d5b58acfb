import { Share } from 'react-native';

/**
 * The result of sharing a text. Android reports "shared" even if the user has closed the menu
 * without sending it.
 */
export type Sharing = 'shared' | 'copied' | 'dismissed';

/** Opens the phone's menu for sending a text. */
export async function shareText(message: string): Promise<Sharing> {
  const { action } = await Share.share({ message });
  return action === Share.sharedAction ? 'shared' : 'dismissed';
}
