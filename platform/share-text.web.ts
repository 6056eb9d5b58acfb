import { failure } from '@/contracts/refusals';

import { copyText } from './clipboard';
import type { Sharing } from './share-text';

/** Copies the text to the clipboard if the browser cannot share. */
export async function shareText(message: string): Promise<Sharing> {
  if (!('share' in navigator)) {
    await copyText(message);
    return 'copied';
  }
  try {
    await navigator.share({ text: message });
    return 'shared';
  } catch (error) {
    if ((error as Error).name === 'AbortError') return undefined;
    throw failure('not_shared');
  }
}
