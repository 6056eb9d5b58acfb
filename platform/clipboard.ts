import * as Clipboard from 'expo-clipboard';

import { failure } from '@/contracts/refusals';

/** Throws if the device refuses, so that the caller can tell the user. */
export async function copyText(text: string): Promise<void> {
  const copied = await Clipboard.setStringAsync(text).catch(() => false);
  if (!copied) throw failure('not_shared');
}

export const pastedText = (): Promise<string> => Clipboard.getStringAsync();
