import { ReadexPro_400Regular } from '@expo-google-fonts/readex-pro/400Regular';
import { ReadexPro_600SemiBold } from '@expo-google-fonts/readex-pro/600SemiBold';
import { useFonts } from 'expo-font';

/** Google's Changa, slightly changed: see tools/art/font.ts. */
const Changa_700Bold: number = require('@/assets/Changa_700Bold.ttf');

/**
 * Returns true once the app's fonts are loaded or have failed to load. After a failure, text uses
 * the system's font.
 */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts({ Changa_700Bold, ReadexPro_400Regular, ReadexPro_600SemiBold });
  return loaded || error !== null;
}
