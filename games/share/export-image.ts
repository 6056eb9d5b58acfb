import * as Sharing from 'expo-sharing';
import type { View } from 'react-native';
import { captureRef, releaseCapture } from 'react-native-view-shot';

/** Pixels, whatever the size at which the poster is shown. */
export const imageSize = (story: boolean) => ({ width: 1080, height: story ? 1920 : 1080 });

/** The picture that was shared last. */
let shared: string | null = null;

/**
 * Hands the poster to whatever the user shares pictures with. Some apps read the file long after
 * they were chosen, so it stays until the next one.
 */
export async function exportShareImage(poster: View, story: boolean): Promise<void> {
  if (!(await Sharing.isAvailableAsync())) throw new Error('unavailable');
  const file = await captureRef(poster, {
    format: 'png',
    quality: 1,
    result: 'tmpfile',
    ...imageSize(story),
  });
  if (shared) releaseCapture(shared);
  shared = file;
  try {
    await Sharing.shareAsync(file, { mimeType: 'image/png', UTI: 'public.png' });
  } catch (error) {
    releaseCapture(file);
    shared = null;
    throw error;
  }
}
