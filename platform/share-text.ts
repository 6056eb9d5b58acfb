import { Share } from 'react-native';

/** What became of a text: sent to somebody, left on the clipboard, or neither. */
export type Sharing = 'shared' | 'copied' | 'dismissed';

/** Offers the phone's ways to send a text. */
export async function shareText(message: string): Promise<Sharing> {
  const { action } = await Share.share({ message });
  return action === Share.sharedAction ? 'shared' : 'dismissed';
}
