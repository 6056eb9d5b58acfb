import * as Sharing from 'expo-sharing';
import type { View } from 'react-native';
import { captureRef, releaseCapture } from 'react-native-view-shot';

/**
 * Returns the size of the shared picture, which does not depend on the size of the poster on the
 * screen.
 */
export const imageSize = (story: boolean) => ({ width: 1080, height: story ? 1920 : 1080 });

/** The file of the picture that was shared last. */
let shared: string | null = null;

/** Only a browser needs this. */
export async function prepareShareImage(_poster: View, _story: boolean): Promise<void> {}

/**
 * Shares the poster as a picture with an app that the user chooses, and returns whether it was
 * shared. Android does not tell if the user has closed its menu instead, so that counts as shared.
 * Some apps read the file much later, so it is kept until the next picture is made.
 */
export async function exportShareImage(poster: View, story: boolean): Promise<boolean> {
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
    return true;
  } catch (error) {
    releaseCapture(file);
    shared = null;
    throw error;
  }
}
