import { Share } from 'react-native';

/** Whether a text was sent, was only copied to the clipboard, or neither. */
export type Sharing = 'shared' | 'copied' | 'dismissed';

/** Opens the phone's menu for sending a text. */
export async function shareText(message: string): Promise<Sharing> {
  const { action } = await Share.share({ message });
  return action === Share.sharedAction ? 'shared' : 'dismissed';
}
