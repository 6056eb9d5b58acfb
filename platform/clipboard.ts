import * as Clipboard from 'expo-clipboard';

/** Throws if the device refuses, so that the caller can tell the user. */
export async function copyText(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('clipboard_refused');
}

export const pastedText = (): Promise<string> => Clipboard.getStringAsync();
