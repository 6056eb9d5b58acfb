import { copyText } from './clipboard';

/** Not every browser can share: there the text waits on the clipboard. */
export async function shareText(message: string): Promise<boolean> {
  if (!('share' in navigator)) {
    await copyText(message);
    return true;
  }
  try {
    await navigator.share({ text: message });
    return true;
  } catch (error) {
    if ((error as Error).name === 'AbortError') return false;
    throw error;
  }
}
