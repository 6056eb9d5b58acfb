import { Share } from 'react-native';

/** Offers the phone's ways to send a text; tells whether the user took one. */
export async function shareText(message: string): Promise<boolean> {
  const { action } = await Share.share({ message });
  return action === Share.sharedAction;
}
