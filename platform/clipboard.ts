import * as Clipboard from 'expo-clipboard';

/** Fails when the device refuses; the caller tells the user. */
export async function copyText(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('clipboard_refused');
}

export const pastedText = (): Promise<string> => Clipboard.getStringAsync();
